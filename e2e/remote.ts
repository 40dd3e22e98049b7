import type { Page } from '@playwright/test';

/** For the keys that a keyboard lacks. */
export async function takeRemote(page: Page) {
  const remote = await page.context().newCDPSession(page);
  return async (key: string, windowsVirtualKeyCode?: number) => {
    for (const type of ['keyDown', 'keyUp'] as const) {
      await remote.send('Input.dispatchKeyEvent', { type, key, windowsVirtualKeyCode });
    }
  };
}
