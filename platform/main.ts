import { start } from './server.ts'

const { PORT = '8080', HOST } = process.env
const { url } = await start(Number(PORT), { dev: process.argv.includes('--dev') }).catch((error) => {
  if (error.code === 'EADDRINUSE') console.error(`Port ${PORT} is taken: end what runs there, or name another one in PORT.`)
  else if (error.code === 'EADDRNOTAVAIL') console.error(`${HOST} isn't an address of this machine: name one that is in HOST.`)
  else throw error
  process.exit(1)
})
console.log(`
  消防云平台 · ${url}

  手机号        密码
  13800000001   demo1234   张伟：四个团队，其中滨江园区安全管理部有12栋建筑
  13800000002   demo1234   李娜：还没有团队，可以创建或加入
  13800000004   demo1234   刘洋：市第三人民医院保卫科的管理员，夜间免打扰
  13800000031   demo1234   方正：安盾消防维保有限公司，负责其中三栋建筑的维修
`)
