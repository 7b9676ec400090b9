// @vitest-environment jsdom
import { expect, test, vi } from 'vitest'
import { createApp } from 'vue'
import { config } from '@/config'
import RichText from './RichText.vue'

/**
 * Hoisted, because vi.mock is moved above the imports and its factory needs this array.
 */
const asked = vi.hoisted(() => [] as string[])
// Only openFileNew is replaced, to note the file instead of opening it; the module's other exports
// stay real.
vi.mock('@/phone/files', async original => ({ ...(await original<object>()), openFileNew: (file: string) => asked.push('file ' + file) }))

/**
 * Mounting draws synchronously, so the markup inside the component's root can be read at once.
 */
function drawn(html: string) {
  const box = document.createElement('div')
  createApp(RichText, { html }).mount(box)
  return box.firstElementChild!.innerHTML
}

// The whole markup is compared, so a style attribute with nothing left in it must go too. What
// stays comes back in the DOM's spelling: `color:red` as `color: red;`.
test.each([
  ['a comment hides no placing', '<b style="/**/position:fixed;inset:0;color:red">甲</b>', '<b style="color: red;">甲</b>'],
  ['nothing is pulled over its neighbours', '<p style="margin-top:-900px;transform:scale(99)">甲</p>', '<p>甲</p>'],
  ['nothing is fetched', '<p style="background-image:url(https://a.cn/x);list-style-image:url(https://a.cn/y)">甲</p>', '<p>甲</p>'],
  ['nothing runs', '<p onclick="x()">甲<script>x()</script></p>', '<p>甲</p>'],
])('%s', (_, html, clean) => expect(drawn(html)).toBe(clean))

const { ROOT_PATH, ROOT_PATH_MANAGE, FILE_PATH, clientStaticPath } = config
const CANCEL = 'qvpaas/comp/app/order/buyer/cancel.htm?ORDER_BILLCODE=1&type=2'

// The last column is the src that must remain, empty where the picture may not be asked for. URL
// parsing resolves `../` but leaves `..%2f` as it stands, hence a case for each.
test.each([
  ['an operation', ROOT_PATH + CANCEL, ''],
  ['one of the other server', ROOT_PATH_MANAGE + CANCEL, ''],
  ['one at another port', ROOT_PATH.replace(/:\d+/, ':81') + CANCEL, ''],
  ['one without its host', 'http:' + new URL(ROOT_PATH).pathname + CANCEL, ''],
  ['one beside the files', `${FILE_PATH}../client/${CANCEL}`, ''],
  ['one that only the server finds', `${FILE_PATH}..%2fclient/${CANCEL}`, ''],
  ['one as a path', `../client/${CANCEL}`, ''],
  ['a stored file', FILE_PATH + 'upload/a.png', FILE_PATH + 'upload/a.png'],
  ['its path', '/upload/a.png', FILE_PATH + 'upload/a.png'],
  ['a fixed picture', clientStaticPath + '/images/a.png', clientStaticPath + '/images/a.png'],
  ["another site's picture", 'https://a.cn/files/a.png', 'https://a.cn/files/a.png'],
])('a picture in a text: %s', (_, source, shown) => {
  const box = document.createElement('div')
  box.innerHTML = drawn(`<img src="${source}">`)
  const picture = box.querySelector('img')!
  expect(picture.getAttribute('src')).toBe(shown)
  // Another site could redirect to an operation.
  expect(picture.crossOrigin).toBe(shown.startsWith('https://a.cn') ? 'anonymous' : null)
})

// The last two columns are the href left on the link, undefined for none, and what a click opens:
// `file` is noted by the replaced openFileNew, `page` by the open prop.
test.each([
  ['an operation does nothing', ROOT_PATH + CANCEL, undefined, []],
  ['an uploaded page opens as a file, never as a page of the app', FILE_PATH + 'a.html', '#', ['file ' + FILE_PATH + 'a.html']],
  ['a page of the platform is no file', ROOT_PATH + 'portal/news.jsp;jsessionid=7.node1?id=7', undefined, []],
  ['a document beside the files opens', ROOT_PATH + 'upload/a.docx', '#', ['file ' + ROOT_PATH + 'upload/a.docx']],
  ['another site opens', 'https://a.cn/', 'https://a.cn/', ['page https://a.cn/']],
])('a link in a text: %s', (_, address, href, opened) => {
  const box = document.createElement('div')
  createApp(RichText, { html: `<a href="${address}">甲</a>`, open: (page: string) => asked.push('page ' + page) }).mount(box)
  const link = box.querySelector('a')!
  // What the browser would open by itself, in a new tab.
  expect(link.getAttribute('href') ?? undefined).toBe(href)
  // Emptied in place, since both recorders push to this same array and earlier cases may have
  // filled it.
  asked.length = 0
  link.click()
  expect(asked).toEqual(opened)
})
