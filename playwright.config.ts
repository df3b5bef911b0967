import { defineConfig } from '@playwright/test'
import { findChromium } from './scripts/chromium.js'

export default defineConfig({
  testDir: 'tests',
  testMatch: '**/*.journey.ts',
  globalSetup: './server/testing/sampleFolder.ts',
  fullyParallel: true,
  // A journey mostly waits: for messages to be read, for pages to slide in.
  workers: '100%',
  forbidOnly: !!process.env.CI,
  // Long enough for a machine that is busy with something else; only a failure waits so long.
  timeout: 120_000,
  expect: { timeout: 20_000 },
  use: {
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    isMobile: true,
    locale: 'zh-CN',
    timezoneId: 'Asia/Shanghai',
    contextOptions: { reducedMotion: 'reduce' },
    screenshot: 'only-on-failure',
    actionTimeout: 20_000,
    launchOptions: {
      executablePath: findChromium(),
      // Without these the browser looks for its maker's hosts at every start.
      args: [
        '--disable-quic',
        '--no-first-run',
        '--disable-background-networking',
        '--disable-component-update',
        '--disable-sync',
      ],
    },
  },
})
