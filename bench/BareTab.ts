/*
 * Drives browser tabs for measurements over the DevTools protocol alone. `prepareBareTabs` makes
 * one browser context, and each call of the function it answers creates a target there, opens the
 * address, runs `act` and closes the target, whether `act` succeeds or throws. The tabs share one
 * browser-level session, so `send` numbers its commands and `awaitAnswer` picks the matching reply
 * out of the common event stream.
 */
import type { Browser, CDPSession } from 'playwright-core';
import type { Records } from './probe';
import { PROBE_SCRIPT } from './probe';
import type { Key } from './Tab';
import { keyEvent, PATIENCE_MS } from './Tab';

/** Tabs that share what they store. Each opens with empty caches, and is closed again. */
export type OpenBareTab = <Result>(
  address: { readonly url: string; readonly slowdown?: number },
  act: (tab: BareTab) => Promise<Result>,
) => Promise<Result>;

export async function prepareBareTabs(browser: Browser): Promise<OpenBareTab> {
  const tools = await browser.newBrowserCDPSession();
  const { browserContextId } = await tools.send('Target.createBrowserContext');
  return async ({ url, slowdown = 1 }, act) => {
    // Starts blank, so that `open` can set up the screen, the probe and the throttling before the
    // measured page begins to load.
    const { targetId } = await tools.send('Target.createTarget', { url: 'about:blank', browserContextId });
    const tab = new BareTab(tools, (await tools.send('Target.attachToTarget', { targetId })).sessionId);
    try {
      await tab.open(url, slowdown);
      return await act(tab);
    } catch (cause) {
      throw new Error(`Could not measure ${url}`, { cause });
    } finally {
      await tools.send('Target.closeTarget', { targetId });
    }
  };
}

/**
 * A page whose scripts nobody watches. Playwright watches those of all its pages, and the engine then reads most of them
 * twice: a start takes a quarter to a third more work.
 */
export class BareTab {
  private sentCount = 0;

  constructor(
    private readonly tools: CDPSession,
    private readonly sessionId: string,
  ) {}

  async open(url: string, slowdown: number): Promise<void> {
    const screen = { width: 1280, height: 720, deviceScaleFactor: 1, mobile: false };
    await this.send('Emulation.setDeviceMetricsOverride', screen);
    await this.send('Network.clearBrowserCache');
    await this.send('Page.enable');
    // The probe enters only documents created after this command, so it has to come before the
    // navigation.
    await this.send('Page.addScriptToEvaluateOnNewDocument', { source: PROBE_SCRIPT });
    await this.send('Emulation.setCPUThrottlingRate', { rate: slowdown });
    // This doesn't wait for the page to finish loading. Waiting is left to what `act` calls, such
    // as `takeMoves`.
    await this.send('Page.navigate', { url });
  }

  async takeMoves(): Promise<Records['moves']> {
    const { moves } = await this.evaluate((patienceMs) => probe.take(patienceMs, 'moves'), PATIENCE_MS);
    if (moves.length === 0) throw new Error('The page showed no moves');
    return moves;
  }

  async press(key: Key): Promise<void> {
    await this.send('Input.dispatchKeyEvent', keyEvent('rawKeyDown', key));
    await this.send('Input.dispatchKeyEvent', keyEvent('keyUp', key));
  }

  async type(text: string): Promise<void> {
    await this.send('Input.insertText', { text });
  }

  /** Runs `script` in the page. */
  async evaluate<Args extends readonly unknown[], Result>(
    script: (...args: Args) => Result,
    ...args: Args
  ): Promise<Awaited<Result>> {
    // The function travels as source text, so it can use its arguments and the page's globals but
    // no variables from around it. `takeMoves` sends its arrow function in brackets, followed by
    // `(...[30000])`.
    const expression = `(${script})(...${JSON.stringify(args)})`;
    const answer = await this.send('Runtime.evaluate', { expression, awaitPromise: true, returnByValue: true });
    if (answer.exceptionDetails) throw new Error('The page failed', { cause: answer.exceptionDetails });
    return answer.result.value;
  }

  /** Like Playwright's own, which reaches only the pages that it watches. */
  private readonly send: CDPSession['send'] = async (method, params) => {
    const id = ++this.sentCount;
    // Listens before the command goes out, since an answer that came earlier would be missed.
    const answer = this.awaitAnswer(id);
    const message = JSON.stringify({ id, method, params });
    await this.tools.send('Target.sendMessageToTarget', { sessionId: this.sessionId, message });
    const { result, error } = JSON.parse(await answer);
    if (error) throw new Error(`${method} failed`, { cause: error });
    return result;
  };

  private awaitAnswer(id: number): Promise<string> {
    const { tools, sessionId } = this;
    return new Promise((resolve) => {
      tools.on('Target.receivedMessageFromTarget', function listen(received) {
        // Each tab counts from 1, so the number alone could match another tab's answer. Events
        // carry no number and are passed over as well.
        if (received.sessionId !== sessionId || JSON.parse(received.message).id !== id) return;
        tools.off('Target.receivedMessageFromTarget', listen);
        resolve(received.message);
      });
    });
  }
}
