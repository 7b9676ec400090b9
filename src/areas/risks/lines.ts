/*
 * Display lines for risks: the level is drawn as a tag, the project's code and name as text.
 */
import { h } from 'vue'
import type { Line } from '@/ui'
import LevelTag from './LevelTag.vue'

export const levelLine: Line = { label: '风险等级', value: 'LEVEL_NAME', as: (name, risk) => name && h(LevelTag, { risk }) }

export const projectLines: Line[] = [
  { label: '项目编号', value: 'PROJECT_CODE' },
  { label: '项目名称', value: 'PROJECT_NAME' },
]
