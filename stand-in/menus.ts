/**
 * The menu trees. The server sends them with the login; the app turns the ids that it knows into tiles. A line without children
 * is a menu. Its name is followed by the business roles that get it, each with the rights of its clerk and, after "/", of its
 * approver; a menu without roles goes to everybody.
 */

const trade = `
SYS-2317-4E41-94DE419C
  MD-71D1-8015-111B4F8E 采购中心
    挂牌与订单
      PG_679A_2D3C_EA93446C 挂牌求购
      PG_5CE8_94A6_F1364830 我的订单
    合同
      PG_7E96_68C7_EF5F4B05 待生成合同
      PG_C2F1_3E30_02D94F56 待生效合同
      PG_8A30_58DD_38824E1C 待变更合同
      PG_8682_90EF_F448468C 我的合同
    付款
      PG_2BC8_C61F_E95C4344 待付款
      PG_B443_CB0D_0E2F4A88 付款通知
      PG_47E4_B90F_D7AF4E61 付款记录
    提货
      PG_A06D_B10F_B9BA4B63 待发货
      PG_96F6_6057_A83C4F41 发货申请
      PG_A9B0_070B_833545A5 发货记录
    结算发票
      PG_BDE5_A2B0_5B3246A9 结算管理
      PG_6B16_E68C_9CF94167 待开票
      PG_489A_9911_8B9E49E5 开票申请列表
      PG_E487_0674_B34840CB 发票管理
    竞价
      PG_47CB_7D3B_73C64D73 参与竞价
      PG_3735_FEC8_7BEF4F28 竞价中
      PG_C34C_D501_6EC54868 竞价结果
    询价
      PG_B1DF_76F6_457044BE 询价场次
      PG_27F6_55A4_F68243F7 询价结果
  MD-2602-97C2-AE4A4C65 销售中心
    挂牌与订单
      PG_F2F7_8203_EF8E4899 现货挂牌
      PG_E730_2D66_4C264A1A 仓单挂牌
      PG_D1F0_18C0_E7D4469A 我的订单
    合同
      PG_987B_6FA8_FB0D4840 待生成合同
      PG_0601_59EA_83F34709 待生效合同
      PG_5648_B6F9_D6EE4AB3 待变更合同
      PG_31D3_F6C0_6B484192 我的合同
    发货
      PG_07DC_8F42_60D74E9E 待发货
      PG_1F18_8EF0_8B0C41B8 发货通知
      PG_F540_2078_9EE5449D 发货记录
      PG_5BDA_99C7_2F1F4FEE 到货记录
    收款结算
      PG_E14E_DC9C_60824A69 收款信息
      PG_8442_F161_B74F402F 待结算
      PG_47FA_498E_EA764AF9 结算登记
      PG_26F7_1E20_663E4837 结算管理
      PG_B109_B5A7_BCD14B6A 发票管理
    竞价
      PG_0D2D_8C95_D58F4091 参与竞价
      PG_1144_6B81_45344D71 竞价中
      PG_FB29_8282_1787489D 竞价结果
      PG_FBE8_0CCC_A604456E 服务费缴纳
      PG_EEFC_90AA_54A744CB 服务费发票
    询价
      PG_6CF3_51C6_1FB94EFC 询价场次
      PG_C5FB_A93E_21534623 我的报价
      PG_D175_016E_809444F2 询价公示
  MD-7EEF-9BD4-319D492F 综合工作台
    PG_62DF_EA1A_1CD341D8 总订单管理
    PG_DA41_E612_C17D4BCD 待生成合同
    PG_27E5_F127_10464A25 待生效合同
    PG_07AF_492E_2EE64E5B 待变更合同
    PG_811B_8553_88704DD0 我的合同
    PG_8E64_1FAD_8A884C35 待付款
    PG_0968_ECFB_79C64DE6 付款记录
    PG_9BA1_935C_82664E57 结算确认
    PG_88B0_C460_C51146B6 待开票
    PG_5C1E_CDF4_A5A4421D 开票列表`

/**
 * The groups here have no ids, so `read` derives them from the parent: the first becomes
 * "SYS-617F-A742-F22D483F-1", the second ends in "-2". No line names a role, so whoever gets this
 * tree gets it whole.
 */
const port = `
SYS-617F-A742-F22D483F 港口作业
  业务管理
    PG_2C9D_73CE_5B3A4662 港口订单
    PG_79E3_6A22_E3E14D23 港口合同
    PG_58CF_344E_3378492F 港口作业预报列表
    PG_211C_61E0_B7F34193 疏港作业预报列表
    PG_AF6F_A697_B67E4D01 直取作业预报列表
    PG_AD7F_F75B_D7F34B07 港内作业预报列表
    PG_B443_6CCB_B6EF4F49 过户预报列表
  报表管理
    PG_B357_6F79_1DF447B6 库存查询
    PG_11C0_9E44_CB8649C0 费用查询
    PG_D654_B118_EC8A47B1 出入库台账`

/**
 * The top line is an id without a name, which yields an empty `modelName`. One id stands both on
 * the group and on its first menu, so ids can't serve as unique keys across groups and menus.
 */
const transport = `
SYS-CB8C-1DDA-663E4553
  MD-11AF-E5FB-dsly 多式联运
    订单
      MD-11AF-E5FB-dsly 我的订单
      PG_2FFC_C037_04AA474C 订单登记
      PG_F7F8_D7F9_47E649C1 订单明细报表
    登记
      PG_70F4_4C3E_ED9F410D 货源登记列表
      PG_8B36_5E31_D3FC4517 租箱管理列表
      PG_699E_CD6D_43BD4C25 比价登记
      PG_7630_BAB8_D95B4EB2 比价结果
    合同
      PG_F7EA_0E57_31624933 合同登记
      PG_3274_4309_1DA6452A 合同变更登记
      PG_2024_C28E_51F44BA4 合同登记明细报表
    运单
      PG_A40E_EF17_0EC8486B 运单管理
      PG_14F3_1E35_68CE4386 运单明细报表
      PG_6EAE_2830_15894D79 收货回执
    结算
      PG_C4A3_D5E4_ED5548D1 结算确认
      PG_62FD_FAD4_2B3842AA 待开发票
      PG_6202_8F30_961246C4 已开发票
      PG_6737_965C_A00F441B 结算明细报表
    评价
      PG_A995_2D71_FE684364 评价管理
      PG_EFFA_74D3_62FE4AD5 投诉管理`

/**
 * Roles on a line are alternatives, and one without a colon gets the menu with no button rights.
 * No grant here has a "/", so approvers get the same rights as clerks.
 */
const finance = `
SYS-96D2-6B99-651A4D17
  MD-4BA5-BAFB-A3E1404B 金融服务
    仓储管理
      MK-C89E-8AAE-3EB7404F 库存查询 RZF
    仓单管理
      MK-09E2-265F-7FE84C7F 仓单申请 RZF
      MK-6A37-6153-3BBE4F11 仓单管理 RZF:bill-voiding
      MK-81AC-8FA8-BBFA4C72 仓单注销 RZF
      MK-EFCD-6D21-1D004725 仓单拆分 RZF
      MK-9449-89B0-77294AD8 仓单转让记录 RZF:confim-btn
    融资管理
      MK-2EDB-9002-23364B54 融资申请 RZF
      MK-7B31-9ACF-D4A04443 还款申请 RZF
      MK-799F-5AF1-8E74444B 还款登记 RZF
      MK-5D19-2B05-C2654188 融资项目 RZF ZJF DBF
      MK-2484-9BEA-D135489F 融资审核 ZJF DBF
      MK-D40D-EE96-E0EC4D37 放款登记 ZJF
      MK-34D7-53BF-633C4F8D 还款申请审核 ZJF
      MK-4191-92A5-D7AA4C6C 还款登记审核 ZJF DBF
      MK-36C0-0A4E-3371468A 质押库存查询 ZJF
    合同管理
      MK-7E48-9CBC-E43C401D 客户监管协议 RZF:confim-btn,esign
      MK-2182-2441-96DA4057 回购协议 RZF:confim-btn,esign ZJF:confim-btn,esign DBF
    融资记录
      MK-4680-B630-29FE498F 放款记录 RZF ZJF DBF
      MK-E2F7-A11F-6E1E4C08 还款记录 RZF ZJF DBF
    风险预警
      MK-4FD4-71D6-AAB34FCD 预警通知 RZF ZJF DBF
    费用管理
      MK-83E0-8AE3-33EA4463 费用结算单 RZF
      MK-9246-1B8A-27B54EEC 费用付款 RZF:edit,submit
      MK-B41F-2533-0A064C97 开票申请 RZF:submit`

/**
 * A trailing "/" differs from none: "JGF:edit,delete/" leaves the approver without any rights,
 * whereas "JGF:edit,delete" would give the approver both.
 */
const management = `
SYS-5CC0-3DA9-415E42FD 供应链金融
  融资管理
    MK-BAF9-E2A7-2EB741E0 融资申请审核 JGF:submit,reject,cancel/audit
    MK-97AF-2936-44704BED 风险评估 JGF:cancel,edit/audit
    MK-30DF-61EE-2B5F4773 还款登记审核 JGF:submit,reject,cancel/audit CCF:submit,reject,cancel/audit
    MK-214A-878C-890144D3 融资审核 CCF:submit,reject,cancel/audit
    MK-ADFE-0004-0FB84B47 融资项目跟踪 JGF
    MK-2D9D-E137-93E74B8B 回购管理 JGF:edit,delete/
    MK-EC08-69AB-42F84739 放款记录 JGF
    MK-2C61-B0F1-237B40F5 质押记录 JGF
    MK-650E-57DE-FE9D4AAE 还款记录 JGF
    MK-FDE6-7785-BE5F4964 解押记录 JGF
  数字资产
    MK-5929-918F-37544EC1 仓单追踪 JGF
    MK-3036-4DA0-FB7845E3 质押库存查询 JGF
    MK-F62D-BDA2-08A34064 仓单申请 CCF:submit,reject,cancel/audit
    MK-3233-3099-0ACF4511 仓单注销 CCF
    MK-485E-029E-96AE4F27 仓单拆分 CCF
    MK-BEF1-4A91-A2B84093 仓单转让记录 CCF
    MK-F82C-D69C-33444A49 仓单管理 CCF:audit/audit
  合同管理
    MK-ED3B-0399-601B4B7B 客户监管协议 JGF:submit,cancel,esign,bill-voiding/audit
    MK-6176-66C4-4F7743E2 仓库合作协议 JGF:submit,cancel,bill-voiding/audit CCF:confim-btn/
    MK-E1AB-EC20-FE9A4DE8 回购协议 JGF:submit,cancel,bill-voiding/audit CCF:confim-btn/
  风险管理
    MK-4E06-3C54-99A54D01 风险管理 JGF:edit/
    MK-5497-4638-1CE84F4A 风险预警通知 CCF
  费用管理
    MK-8EDC-C1D2-68C44465 费用结算单 JGF
    MK-6B54-60A7-231A4F4C 费用收款 JGF:confim-btn/
    MK-9DB3-6206-93664702 开票申请 JGF:confim-btn/`

/**
 * A node keeps its subgroups and its menus in two separate lists, so the order of lines survives
 * within each list, but not between a subgroup and a menu that share a parent.
 */
interface Menu {
  modelId: string
  modelName: string
  childrens: Menu[]
  /**
   * `mkId` and `pageId` both hold the menu's own id, while `modelId` is that of the group around
   * it. `bntAuths` is an empty list when nothing is granted.
   */
  menus: { mkId: string; mkName: string; modelId: string; pageId: string; url: string; bntAuths: string[] }[]
}

/**
 * Builds the tree in one pass over the indented lines, looking one line ahead to tell a group from
 * a menu. The nodes are new on each call, so one user's filtered tree never affects another's.
 */
function read(text: string, roles: string[], approver: boolean): Menu[] {
  const top: Menu = { modelId: 'TOP', modelName: '', childrens: [], menus: [] }
  // `open[d]` is the node that takes lines of depth d. Entries of a finished branch stay in the
  // list, but a group overwrites the next level before its own children read it.
  const open = [top]
  const lines = text.split('\n').filter(Boolean)
  // Two spaces make one level. After the last line there is no next one, and the empty default
  // gives -1 / 2 = -0.5, which is less than any real depth, so the last line counts as a menu.
  const depth = (line = '') => line.search(/\S/) / 2
  lines.forEach((line, i) => {
    const above = open[depth(line)]!
    const words = line.trim().split(' ')
    // `shift` removes the id, so that the name comes first in `words` either way. A derived id
    // counts the groups already under the parent, so inserting a group without an id renumbers the
    // later ones beside it.
    const id = /^(SYS|MD|MK|PG)[-_]/.test(words[0]!) ? words.shift()! : `${above.modelId}-${above.childrens.length + 1}`
    const [name = '', ...granted] = words
    // A group is added before its menus are checked against the roles, so it stays in the tree
    // even if none of them is granted: with ZJF alone, the group 仓单管理 is sent empty. Anything
    // after a group's name is ignored.
    if (depth(lines[i + 1]) > depth(line)) {
      const node = { modelId: id, modelName: name, childrens: [], menus: [] }
      above.childrens.push(node)
      open[depth(line) + 1] = node
      return
    }
    // The first grant on the line that matches one of the user's roles wins, and rights are not
    // merged. Someone with both JGF and CCF gets only the JGF rights on 回购协议, because JGF is
    // written first.
    const mine = granted.map(grant => grant.split(':')).find(([role]) => roles.includes(role!))
    if (granted.length && !mine) return
    // The default applies only when there is no "/" at all; an empty text after the "/" is kept.
    // So "submit,cancel/audit" gives an approver just "audit", and "edit/" gives nothing.
    const [clerk = '', approving = clerk] = (mine?.[1] ?? '').split('/')
    // Splitting an empty text yields one empty string, which the filter drops so that no blank
    // right is sent.
    const bntAuths = (approver ? approving : clerk).split(',').filter(Boolean)
    above.menus.push({ mkId: id, mkName: name, modelId: above.modelId, pageId: id, url: '{}', bntAuths })
  })
  // The TOP node is only a holder for the root lines and is not returned.
  return top.childrens
}

/** Traders get the trading trees, with the finance tree between them if they seek financing; the others get only what is theirs. */
export function menusFor(roles: string[], approver: boolean): Menu[] {
  // Either of these roles brings the trade, port and transport trees.
  const trades = roles.includes('GYS') || roles.includes('KH')
  const finances = roles.some(role => ['RZF', 'ZJF', 'DBF'].includes(role))
  const manages = roles.some(role => ['JGF', 'CCF'].includes(role))
  // The order of this list is the order in which the trees are sent. A condition that fails leaves
  // `false`, which the filter removes; a user with none of these roles gets an empty list.
  return [trades && trade, finances && finance, trades && port, trades && transport, manages && management]
    .filter(text => text !== false)
    .flatMap(text => read(text, roles, approver))
}
