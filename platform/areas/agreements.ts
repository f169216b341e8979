// The edition's agreements, as its web site has them.
import { baseconfig } from '../../edition/edition.ts'
import { clauseText } from '../../src/areas/account/parts/clausetext.ts'
import { framed, webPage } from '../framed.ts'

const edition = baseconfig()
const { companyName = edition.platformName } = edition

const privacy = `
${companyName}（以下简称“我们”）重视您的个人信息。本条款说明您使用${edition.platformName}时，我们收集哪些信息、用来做什么，以及您有哪些选择。

一、我们收集的信息
1.账号信息：姓名、手机号码和密码。密码加密保存，任何人都无法看到。
2.工作记录：您在报警处理、故障维修、巡查和维护保养中提交的文字、照片和签名。
3.设备信息：设备型号、系统版本和消息推送标识，用于发送报警通知。

二、我们使用的权限
1.相机和相册：拍摄或选取现场照片，扫描设备二维码。
2.麦克风：录制语音指令。
3.存储：保存登录状态和应用更新。
您可以在手机设置中随时关闭这些权限；关闭后，相应的功能无法使用。

三、信息的使用和共享
1.您的姓名、手机号码和工作记录向您所在团队的成员显示。
2.除法律、法规另有规定外，未经您的同意，我们不会向第三方提供您的个人信息。

四、您的权利
1.您可以在“我的”中修改姓名和密码，设置勿扰时段。
2.您可以通过“意见反馈”要求更正、删除个人信息或者注销账号。
`.trim()

for (const [path, title, text] of [
  ['/template/userAgreement.html', '用户协议', clauseText({ ...edition, companyName, nickName: edition.nickName ?? companyName })],
  ['/template/privacyClause.html', '隐私政策', privacy],
] as const) {
  const lines = text.split('\n').map(line => /^.{1,3}、/.test(line) ? `<h2>${line}</h2>` : line && `<p>${line}</p>`).join('')
  framed.get(path, context => context.html(webPage(title, lines, '<style>p { margin: 0; font-size: 14px }</style>')))
}
