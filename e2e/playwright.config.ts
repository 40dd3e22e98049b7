import { defineConfig } from '@playwright/test';
import { provideChromiumOrExit } from '../scripts/chromium';
import { DEVICES } from './devices';
import type { JourneyOptions } from './journey';

export default defineConfig<JourneyOptions>({
  testMatch: '*.journey.ts',
  globalSetup: './pages.ts',
  outputDir: '../test-results',
  fullyParallel: true,
  // Most journeys wait for the application half the time.
  workers: '90%',
  forbidOnly: Boolean(process.env.CI),
  timeout: 90_000,
  expect: { timeout: 20_000 },
  // One that passes now says little about the change at hand. `npm test` names it at its end.
  retries: 1,
  use: {
    launchOptions: { executablePath: provideChromiumOrExit() },
    locale: 'en-GB',
    screenshot: 'only-on-failure',
    trace: 'on-first-retry',
  },
  // A journey runs on the television, and on the device classes that its tags name: "@phone" adds one to the television,
  // "@only-phone" takes its place. One that watches for minutes is "@long", and has a command of its own.
  projects: [
    ...Object.values(DEVICES).map(({ device, browser }) => ({
      name: device,
      grep: device === 'tv' ? /^(?!.*@only-)/s : new RegExp(`@(only-)?${device}|@everywhere`),
      use: { device, ...browser },
    })),
    // The same television at an operator with the XML back office.
    { name: 'tv-xml', grep: /@both/, use: { device: 'tv', backOffice: 'Vrx7', ...DEVICES.tv.browser } },
  ],
});
