/** The colour of a status, derived from its text. */
export type Tone = 'waiting' | 'done' | 'rejected' | 'expired' | 'plain'

/** The first match wins: "未通过" is 'waiting', not 'done'. */
const tones: [RegExp, Tone][] = [
  [/待|草稿|未/, 'waiting'],
  [/通过|完成|已结项|比价中/, 'done'],
  [/拒绝|驳回/, 'rejected'],
  [/失效|过期|取消/, 'expired'],
]

export const toneOf = (words: unknown): Tone => tones.find(([part]) => part.test(String(words)))?.[1] ?? 'plain'
