/** The widget library with its style, and ours after it. Screens import widgets from here, so that the order of the styles holds. */
import 'vant/lib/index.css'
import './tokens.css'
import './page/page.css'
import './record/record.css'
import './list/list.css'
import './form/form.css'
import './sheets/sheets.css'
import './media/media.css'
export {
  Calendar,
  DatePicker,
  ImagePreview,
  List as PagedRows,
  Picker,
  PickerGroup,
  Popup,
  PullRefresh,
  SwipeCell,
  Swipe,
  SwipeItem,
  Switch,
  Tabs,
  TimePicker,
} from 'vant'
export { default as Stepper } from './form/Stepper.vue'
export { default as Tab } from './page/Tab.vue'
