/*
 * Sets up the page-wide handling and the page stack, mounts the app on them, and leaves presence
 * and warming up until after the mount. Modules run in the order of their imports, so olderPhones
 * has to stay first to run before Vue and the app's own code.
 */
import './platform/olderPhones'
import { createApp } from 'vue'
import App from './app/App.vue'
import { startPresence } from './app/presence/presence'
import { followOtherTabs } from './app/session/otherTabs'
import { recordMissed } from './app/session/recordedPlace'
import { warmUp } from './app/warmUp'
import { emptyByMouse } from './platform/emptyByMouse'
import { followMoves } from './platform/focus'
import { keepPlaceOfGrowingTexts } from './platform/growingTexts'
import { listenToKeys } from './platform/keys'
import { letTextsBeMarked } from './platform/markedText'
import { startPages } from './platform/pageStack'
import { closePopupsOnBack } from './platform/popupLayers'
import { measureScreen } from './platform/screenHeight'
import { stopSecondTaps } from './platform/secondTaps'
import { takeTypedNumbers } from './platform/typedNumbers'
import { httpSetup } from './service/httpClient'
import './app/theme.css'
import 'virtual:kit-icons.css'

httpSetup()
measureScreen()
closePopupsOnBack()
followMoves()
listenToKeys()
stopSecondTaps()
emptyByMouse()
takeTypedNumbers()
keepPlaceOfGrowingTexts()
letTextsBeMarked()
followOtherTabs()
// Comes before the mount, so that the first render finds the pages started.
startPages('pages/login/res_login')
createApp(App).mount('#app')
startPresence()
// Fires when a lost connection returns, not at a start that is already online.
window.addEventListener('online', recordMissed)
warmUp()
