/*
 * Walks the editor of approval templates on an emulated phone, against a service that already
 * answers at the address below, and leaves a numbered screenshot of the states it reaches. The
 * steps build on each other, since a tap needs the page or sheet that the one before has opened. A
 * failed step ends the walk with its error and a last picture, and the browser is closed after
 * that.
 */
import { chromium } from '@playwright/test'
import { signedInStorage } from '../tests/session'
import config from '../playwright.config'
const url='http://127.0.0.1:8622'
const { launchOptions, ...phone } = config.use!
const b=await chromium.launch(launchOptions)
const ctx=await b.newContext({...phone,reducedMotion:'reduce',storageState:await signedInStorage(url,'13800000001','Sample-2468')})
ctx.on('weberror',e=>console.log(e.error().stack)); ctx.on('console',m=>['error','warning'].includes(m.type())&&console.log(m.text()))
const p=await ctx.newPage(); p.setDefaultTimeout(5000)
let n=0
const shot=async(name:string)=>{await p.waitForTimeout(350);await p.screenshot({path:`/tmp/ds/e${n++}-${name}.png`})}
/**
 * Of several visible matches the last in the document counts.
 */
const vis=(l:any)=>l.filter({visible:true}).last()
const btn=(name:string|RegExp)=>vis(p.getByRole('button',{name}))
try{
// The wait starts before the page is opened, or a quick reply would be missed.
const r=p.waitForResponse(/group_list/)
await p.goto(`${url}/#/pages/approve/create_template/index`)
const g=(await (await r).json()).data.data; console.log(JSON.stringify(g).slice(0,600))
await btn('发布').tap(); await shot('publish')
await vis(p.getByText('模板图标')).tap(); await shot('icons'); await btn('图标7').tap(); await p.waitForTimeout(300)
await vis(p.getByText('模板分组')).tap(); await shot('groups'); await btn('取消').tap().catch(()=>btn('关闭').tap()).catch(()=>{}); 
// From one hash to another the browser keeps the document; the detour forces a full load.
await p.goto('about:blank')
const t=g.flatMap((x:any)=>x.template)[0]
await p.goto(`${url}/#/pages/approve/create_template/index?type=edit&id=${t?.id ?? 1}`); await shot('edit')
await btn('预览').tap(); await shot('preview'); await btn('返回').tap()
await btn('添加控件').tap(); await btn('关联申请单').tap(); await p.waitForTimeout(300)
await btn('设置关联申请单').tap(); await vis(p.getByText('申请人可以选择的范围')).tap(); await shot('all'); await vis(p.getByText('指定类型')).tap(); 
await vis(p.getByRole('checkbox')).tap(); await vis(p.getByRole('checkbox')).press('Enter').catch(()=>{}); await p.getByRole('checkbox').filter({visible:true}).first().tap(); await shot('scope2'); await btn('确定').tap(); await shot('apply');
await btn('返回').tap(); await shot('unsaved')
}catch(e){console.log(e);await p.screenshot({path:'/tmp/ds/err.png'})}
await b.close()
