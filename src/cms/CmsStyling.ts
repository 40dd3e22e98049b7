import { boProxy } from '../backoffice/core/boProxy';
import type { EventEmitter } from '../core/EventEmitter';
import { isErrorOfType, MWError } from '../core/errors';
import { MWErrorType } from '../core/errorTypes';
import { Log } from '../core/log';
import { mw } from '../core/mw';
import { MINUTE_MS } from '../core/time';
import { startTimer, waitAtMost } from '../core/timers';
import type { CMSEvents } from './cmsEvents';
import { CMSEvent } from './cmsEvents';
import { CMS_PATIENCE_MS } from './patience';
import type { Styling } from './Styling';
import { stylingStore } from './stylingStore';

const TAG = 'CMS';

enum CMSState {
  Uninitialized = 0,
  Initializing = 1,
  Initialized = 2,
}

/** Fetches the brand's look, offers each new revision to the interface once, and keeps the applied one. */
export class CmsStyling {
  private stylingVersion: string | null = null;
  private stylingName = '';
  private lastTriedRevision: string | null = null;
  private cmsState = CMSState.Uninitialized;
  private latestRefresh = 0;
  private stopRefreshTimer?: () => void;

  constructor(private readonly events: Pick<EventEmitter<CMSEvents>, 'notify'>) {}

  setSupportedVersion(version: string): void {
    this.stylingVersion = version;
  }

  async initialize(): Promise<void> {
    this.stylingName = mw.configuration.uiStylingDefaultName;
    this.cmsState = CMSState.Initializing;
    await waitAtMost(CMS_PATIENCE_MS, this.settleFirstStyling());
  }

  async setCustomerStyling(name: string | undefined): Promise<Styling | null> {
    if (!name) return null;
    // The other brand's revision may have the same number.
    if (name !== this.stylingName) this.lastTriedRevision = null;
    this.stylingName = name;
    return this.refreshStyling(false);
  }

  async stylingApplied(revision: string | null, applied: boolean): Promise<void> {
    this.lastTriedRevision = revision;
    const styling = revision !== null && applied ? await stylingStore.getRevision(revision) : null;
    if (styling) await stylingStore.setCached(styling);
    if (revision === null) await stylingStore.removeCached();
    this.events.notify(CMSEvent.NewStylingApplied, styling);
    if (revision !== null) this.markInitialized();
  }

  /** Also silences a refresh that is under way. */
  cancelRefresh(): void {
    this.latestRefresh++;
    this.stopRefreshTimer?.();
  }

  private async settleFirstStyling(): Promise<void> {
    try {
      if (await this.refreshStyling(true)) return;
    } catch (error) {
      Log.error(TAG, 'refreshStyling failed', error);
      this.events.notify(CMSEvent.NewStyling, null);
    }
    this.markInitialized();
  }

  private markInitialized(): void {
    if (this.cmsState !== CMSState.Initializing) return;
    this.cmsState = CMSState.Initialized;
    this.events.notify(CMSEvent.CmsInitialized);
  }

  /** Answers what it offered. One that a newer refresh has overtaken offers nothing and doesn't fail. */
  private async refreshStyling(allowDefault: boolean): Promise<Styling | null> {
    const { stylingName, stylingVersion } = this;
    if (!stylingVersion) throw new MWError(MWErrorType.ImproperConfiguration, 'no styling version');
    if (!stylingName) throw new MWError(MWErrorType.ImproperConfiguration, 'no styling name');

    this.cancelRefresh();
    const refresh = this.latestRefresh;
    const isOvertaken = () => refresh !== this.latestRefresh;
    try {
      const [fetched, cached] = await Promise.all([
        fetchStyling(stylingName, stylingVersion, allowDefault),
        stylingStore.getCached(),
      ]);
      if (isOvertaken() || fetched.revision === this.lastTriedRevision) return null;
      const isCached = cached !== null && isSameRevision(cached, fetched);
      if (isCached && this.lastTriedRevision !== null) return null;

      await stylingStore.setRevision(fetched);
      if (isOvertaken()) return null;
      this.events.notify(CMSEvent.NewStyling, fetched);
      return fetched;
    } catch (error) {
      if (isOvertaken()) return null;
      throw error;
    } finally {
      if (!isOvertaken()) this.scheduleRefresh();
    }
  }

  private scheduleRefresh(): void {
    const minutes = mw.configuration.uiStylingRefreshInterval;
    if (minutes > 0) this.stopRefreshTimer = startTimer(minutes * MINUTE_MS, () => void this.refreshOnSchedule());
    else Log.error(TAG, 'scheduleRefresh: styling refresh interval is not defined');
  }

  private async refreshOnSchedule(): Promise<void> {
    try {
      await this.refreshStyling(true);
    } catch (error) {
      Log.error(TAG, 'refreshStyling failed', error);
      if (!isErrorOfType(error, MWErrorType.CMSStylingNotFound)) return;
      this.lastTriedRevision = null;
      this.events.notify(CMSEvent.NewStyling, null);
    }
  }
}

async function fetchStyling(name: string, version: string, allowDefault: boolean): Promise<Styling> {
  try {
    return await boProxy.bo.getStyling(name, version);
  } catch (error) {
    const defaultName = mw.configuration.uiStylingDefaultName;
    if (!allowDefault || name === defaultName || !isErrorOfType(error, MWErrorType.CMSStylingNotFound)) throw error;
    Log.warn(TAG, 'getBOStyling: try get default styling', defaultName);
    return boProxy.bo.getStyling(defaultName, version);
  }
}

function isSameRevision(one: Styling, other: Styling): boolean {
  return one.brand === other.brand && one.version === other.version && one.revision === other.revision;
}
