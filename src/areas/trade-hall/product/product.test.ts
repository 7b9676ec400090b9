/*
 * Checks which descriptions htmlOf escapes as plain text and which it returns untouched.
 */
import { expect, test } from 'vitest'
import { htmlOf } from './product'

// In `<S 0.8%>` the part after the name starts with a digit, so it can't be an attribute.
test.each([
  ['硫<St 0.8%，灰>5%\n水分&挥发分', '硫&lt;St 0.8%，灰&gt;5%<br>水分&amp;挥发分'],
  ['硫<S 0.8%>', '硫&lt;S 0.8%&gt;'],
  ['第一行\r\n\r\n第三行', '第一行<br><br>第三行'],
  ['见<script>x()</script>', '见&lt;script&gt;x()&lt;/script&gt;'],
])('a plain description is read as text: %s', (text, html) => expect(htmlOf(text)).toBe(html))

test.each([
  '<p>甲</p>',
  '甲<BR/>乙',
  '<span style="color: red" lang=zh>甲</span>',
  '<img src="a.png" alt="">',
  '硫&lt;0.8%&nbsp;',
  undefined,
])('a rich one stays: %s', html => expect(htmlOf(html)).toBe(html))
