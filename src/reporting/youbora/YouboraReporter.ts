/*
 * Passes sign-ins, UI reports and failed keep-alives on to the Youbora library, if the platform
 * has one. A sign-in starts the library and keeps the promise of it; each event is chained to that
 * promise, so events from before the start is done wait and keep their order. Searches go through
 * a handler of their own, which sends its events back through the same path. A sign-out drops the
 * promise first and then ends the session, and a counter tells a start that is still under way
 * that its viewer has gone.
 */
import { brandName } from '../../../packages/brand/brand';
import { boProxy } from '../../backoffice/core/boProxy';
import type { UIReport } from '../../backoffice/core/RootReporter';
import { UIEvent } from '../../backoffice/core/RootReporter';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { getBareUrl } from '../../core/url';
import { appVersion } from '../../platform/environment';
import { platformServices } from '../../platform/platformServices';
import type { Youbora } from '../../platform/youbora';
import { AbstractReporter } from '../AbstractReporter';
import { describePurchase } from './describePurchase';
import { YouboraSearchHandler } from './YouboraSearchHandler';
import type { YouboraEvent } from './youboraEvents';
import { YouboraEventName, YouboraEventType } from './youboraEvents';

/** Tells the vendor's library what viewers do and meet beside playback, which players report by themselves. */
export class YouboraReporter extends AbstractReporter {
  /** Of this sign-in. What happens before it runs waits for it, and is dropped if it never does. */
  private running?: Promise<Youbora | undefined>;
  /**
   * Grows with each stop. A start remembers the count it began with, so a difference means that
   * its viewer has left, even if another has signed in since.
   */
  private stopCount = 0;
  /**
   * The last screen told, empty after a sign-out so that the next viewer's first screen is told
   * even if it is the same.
   */
  private route = '';
  private readonly searches = new YouboraSearchHandler((event) => this.send(event));

  constructor() {
    super('YouboraReporter');
  }

  /** Nobody waits for the library. */
  override async initialize(): Promise<void> {
    // Not awaited. The assignment happens at once, so a sign-in that follows finds the promise and
    // doesn't start a second session.
    this.running ??= this.start();
  }

  override uninitialize(): Promise<void> {
    return this.stop();
  }

  override async handleLoginEvent(): Promise<void> {
    this.running ??= this.start();
  }

  override handleLogoutEvent(): Promise<void> {
    return this.stop();
  }

  override handleKeepAliveError(): void {
    this.send({ name: YouboraEventName.ErrorHeartbeatBackend, params: { type: YouboraEventType.BackendError } });
  }

  /**
   * The search handler sees every report and picks its own. A navigation or a search has no
   * description below, so nothing is sent twice.
   */
  override handleUIEvent(report: UIReport): void {
    this.searches.handleUIEvent(report);
    if (report.name === UIEvent.Navigate) this.reportNavigation(report.payload);
    const event = describeEvent(report);
    if (event) this.send(event);
  }

  private reportNavigation(route: string): void {
    if (route === this.route) return;
    this.route = route;
    this.tell((youbora) => youbora.reportNavEvent(route));
  }

  private send({ name, params, values = {} }: YouboraEvent): void {
    this.tell((youbora) => youbora.reportEvent(name, params, values));
  }

  /**
   * Without a sign-in there is no promise and the call is dropped. A promise that gives undefined,
   * after a failed start or on a platform without the library, drops it too. An error thrown by
   * the library is logged here and doesn't reach the screen that made the report.
   */
  private tell(call: (youbora: Youbora) => void): void {
    this.running
      ?.then((youbora) => youbora && call(youbora))
      .catch((error) => Log.error(this.reporterId, 'An event is lost', error));
  }

  /**
   * Never rejects: a failure is logged and gives undefined, which `tell` takes as no library.
   */
  private async start(): Promise<Youbora | undefined> {
    const { stopCount } = this;
    // A start that began at count 0 sees 1 after a sign-out and gives up. The next start begins at
    // 1 and isn't disturbed.
    const hasLeft = () => stopCount !== this.stopCount;
    try {
      const youbora = await platformServices.loadYoubora?.();
      // Nobody would end the session of a viewer who has left meanwhile.
      if (hasLeft()) return undefined;
      await youbora?.initialize({
        accountCode: mw.configuration.youbora.AccountCode,
        appName: brandName,
        appVersion,
        enabled: true,
        username: boProxy.sso.getUserDetails().name ?? '',
      });
      await youbora?.startAnalytics();
      // By now it may run for the next one.
      return hasLeft() ? undefined : youbora;
    } catch (error) {
      Log.error(this.reporterId, 'Failed to initialize Youbora - got error', error);
      return undefined;
    }
  }

  /** A sign-out asks more than once. */
  private async stop(): Promise<void> {
    // Everything up to the first `await` runs at once. A second sign-out therefore returns here,
    // and a new sign-in can start afresh while the old session is still being ended.
    if (!this.running) return;
    this.running = undefined;
    this.stopCount++;
    this.route = '';
    this.searches.uninitialize();
    try {
      // Asks the platform again rather than waiting for `running`, so a start that hangs or has
      // failed doesn't keep the session from being ended.
      await (await platformServices.loadYoubora?.())?.uninitalize();
    } catch (error) {
      Log.error(this.reporterId, 'Failed to uninitalize Youbora - got error', error);
    }
  }
}

/**
 * Gives undefined for reports that aren't told as an event from here, such as navigation and
 * searches.
 */
function describeEvent({ name, payload }: UIReport): YouboraEvent | undefined {
  switch (name) {
    case UIEvent.ErrorShown: {
      const { message: msg, errorType } = payload;
      // Whoever reads it has to answer it first.
      const params = { type: YouboraEventType.UIError, blocking: 'true', code: String(errorType), msg };
      return { name: YouboraEventName.ErrorUI, params };
    }
    case UIEvent.PlayerError: {
      const { errorCode, errorType } = payload;
      // Parameters are texts, so a missing code or type is left out and not told as the word
      // 'undefined'.
      const params = { ...(errorCode && { errorCode }), ...(errorType && { errorType: String(errorType) }) };
      return { name: YouboraEventName.ZorvanError, params };
    }
    case UIEvent.ExternalAppOpenTry: {
      // What follows the address may hold a ticket of the viewer.
      const params = { type: YouboraEventType.UserAction, application: getBareUrl(payload) };
      return { name: YouboraEventName.ExternalAppOpenTry, params };
    }
    case UIEvent.PurchaseStarted:
    case UIEvent.PurchaseFinished:
    case UIEvent.PurchaseFailed:
      return describePurchase(name, payload);
    default:
      return undefined;
  }
}
