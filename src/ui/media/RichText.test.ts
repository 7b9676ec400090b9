// @vitest-environment jsdom
import { expect, test } from 'vitest'
import { createApp } from 'vue'
import RichText from './RichText.vue'

function drawn(html: string) {
  const box = document.createElement('div')
  createApp(RichText, { html }).mount(box)
  return box.firstElementChild!.innerHTML
}

test.each([
  ['a comment hides no placing', '<b style="/**/position:fixed;inset:0;color:red">甲</b>', '<b style="color: red;">甲</b>'],
  ['nothing is pulled over its neighbours', '<p style="margin-top:-900px;transform:scale(99)">甲</p>', '<p>甲</p>'],
  ['nothing is fetched', '<p style="background-image:url(https://a.cn/x);list-style-image:url(https://a.cn/y)">甲</p>', '<p>甲</p>'],
  ['nothing runs', '<p onclick="x()">甲<script>x()</script></p>', '<p>甲</p>'],
])('%s', (_, html, clean) => expect(drawn(html)).toBe(clean))
