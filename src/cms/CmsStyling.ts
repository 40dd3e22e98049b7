import { boProxy } from '../backoffice/core/boProxy';
import type { EventEmitter } from '../core/EventEmitter';
import { isErrorOfType, MWError } from '../core/errors';
import { MWErrorType } from '../core/errorTypes';
import { Log } from '../core/log';
import { mw } from '../core/mw';
import { MINUTE_MS } from '../core/time';
import { startTimer, waitAtMost } from '../core/timers';
import { platformServices } from '../platform/platformServices';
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
  private offered?: Styling;
  private appliedStylingName = '';
  private confirmation: Promise<unknown> = Promise.resolve();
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
    if (!name) {
      Log.debug(TAG, 'no customer styling detected');
      return null;
    }
    // The other brand's revision may have the same number.
    if (name !== this.stylingName) this.lastTriedRevision = null;
    this.stylingName = name;
    return this.refreshStyling(false);
  }

  getAppliedStylingName(): string {
    return this.appliedStylingName;
  }

  async getStyling(): Promise<Styling | null> {
    const version = this.stylingVersion;
    if (!version) throw new MWError(MWErrorType.ImproperConfiguration, 'no styling version');
    const cached = await stylingStore.getCached();
    return cached?.version === version ? cached : null;
  }

  /** Confirmations take turns, so that what is stored in the end is the last one's. */
  stylingApplied(revision: string | null, applied: boolean): Promise<void> {
    Log.info(TAG, `stylingApplied ${revision} applied: ${applied}`);
    this.lastTriedRevision = revision;
    // The stored item of that number may be another brand's.
    const offered = this.offered?.revision === revision ? this.offered : undefined;
    const done = this.confirmation.then(() => this.keepConfirmed(revision, applied, offered));
    this.confirmation = done.catch(() => undefined);
    return done;
  }

  /** Also silences a refresh that is under way. */
  cancelRefresh(): void {
    this.latestRefresh++;
    this.stopRefreshTimer?.();
  }

  private async keepConfirmed(revision: string | null, applied: boolean, offered?: Styling): Promise<void> {
    const styling = revision !== null && applied ? (offered ?? (await stylingStore.getRevision(revision))) : null;
    try {
      if (revision === null) {
        this.appliedStylingName = '';
        await stylingStore.removeCached();
        await removeImagesExcept(undefined);
        return;
      }
      const kept = styling ?? (await stylingStore.getCached());
      if (applied) this.appliedStylingName = kept?.brand ?? '';
      await stylingStore.removeRevision(revision);
      // First: a stored record must never point to images that are gone.
      if (styling) await stylingStore.setCached(styling);
      await removeImagesExcept(kept?.revision);
    } finally {
      // The look has changed also where it could not be stored.
      this.events.notify(CMSEvent.NewStylingApplied, styling);
      if (revision !== null) this.markInitialized();
    }
  }

  private async settleFirstStyling(): Promise<void> {
    try {
      if (await this.refreshStyling(true)) return;
    } catch (error) {
      Log.error(TAG, 'refreshStyling failed', error);
      if (await this.offerAfterFailure(error)) return;
    }
    this.markInitialized();
  }

  /** An outage leaves the stored look; the built-in one is for a brand that is gone, or a device that has none yet. */
  private async offerAfterFailure(failure: unknown): Promise<Styling | null> {
    const refresh = this.latestRefresh;
    const isGone = isErrorOfType(failure, MWErrorType.CMSStylingNotFound);
    const stored = isGone ? null : await this.getStyling().catch(() => null);
    if (refresh !== this.latestRefresh) return null;
    this.offered = stored ?? undefined;
    this.events.notify(CMSEvent.NewStyling, stored);
    return stored;
  }

  private markInitialized(): void {
    if (this.cmsState !== CMSState.Initializing) return;
    this.cmsState = CMSState.Initialized;
    this.events.notify(CMSEvent.CmsInitialized);
  }

  /** Answers what it offered. One that a newer refresh has overtaken offers nothing and doesn't fail. */
  async refreshStyling(allowDefault: boolean): Promise<Styling | null> {
    const stylingVersion = requireSet(this.stylingVersion, 'stylingVersion', 'no styling version');
    const stylingName = requireSet(this.stylingName, 'stylingName', 'no styling name');

    this.cancelRefresh();
    const refresh = this.latestRefresh;
    const isOvertaken = () => refresh !== this.latestRefresh;
    try {
      const [{ styling: fetched }, cached] = await Promise.all([
        getBOStyling(stylingName, stylingVersion, allowDefault),
        // A confirmation under way is about to change the cache, and would remove new images.
        this.confirmation.then(stylingStore.getCached),
      ]);
      if (isOvertaken()) return null;
      const styling = await this.prepareOffer(fetched, cached);
      if (!styling || isOvertaken()) return null;
      this.offered = styling;
      this.events.notify(CMSEvent.NewStyling, styling);
      return styling;
    } catch (error) {
      if (isOvertaken()) return null;
      throw error;
    } finally {
      if (!isOvertaken()) this.scheduleRefresh();
    }
  }

  /** Null when the interface has had this revision already. */
  private async prepareOffer(fetched: Styling, cached: Styling | null): Promise<Styling | null> {
    const isCached = cached !== null && isSameRevision(cached, fetched);
    if (isCached && this.lastTriedRevision === null) {
      Log.debug(TAG, `refreshStyling: notifying about cached styling ${cached.revision}`);
      return cached;
    }
    // The default brand, which stands in for one that is gone, may be at the same revision.
    if (isCached || (fetched.revision === this.lastTriedRevision && fetched.brand === this.offered?.brand)) {
      Log.debug(TAG, 'refreshStyling: no new styling available');
      return null;
    }
    // Most starts know the revision already.
    const { downloadImages } = await import('./stylingImages');
    const styling = await downloadImages(fetched);
    // A device without room shows it all the same.
    await stylingStore.setRevision(styling).catch((error) => Log.warn(TAG, 'The styling is not stored', error));
    Log.info(TAG, `refreshStyling: have revision ${styling.revision}`);
    return styling;
  }

  scheduleRefresh(): void {
    this.stopRefreshTimer?.();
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

/** Where there is no file store, the images are in the browser's own cache, which sees to itself. */
async function removeImagesExcept(revision: string | undefined): Promise<void> {
  if (platformServices.files) await (await import('./stylingImages')).removeImagesExcept(revision);
}

/** Also answers the brand that was found: the default one may stand in for the one that was asked for. */
async function getBOStyling(
  name: string,
  version: string,
  allowDefault: boolean,
): Promise<{ styling: Styling; stylingName: string }> {
  try {
    return { styling: await boProxy.bo.getStyling(name, version), stylingName: name };
  } catch (error) {
    Log.error(TAG, 'getBOStyling: no styling available', name, version);
    const defaultName = mw.configuration.uiStylingDefaultName;
    if (!allowDefault || name === defaultName || !isErrorOfType(error, MWErrorType.CMSStylingNotFound)) throw error;
    Log.warn(TAG, 'getBOStyling: try get default styling', defaultName);
    return getBOStyling(defaultName, version, false);
  }
}

function requireSet(value: string | null, name: string, failure: string): string {
  if (value) return value;
  Log.warn(TAG, `refreshStyling: ${name} not set - dynamic branding not supported`);
  throw new MWError(MWErrorType.ImproperConfiguration, failure);
}

function isSameRevision(one: Styling, other: Styling): boolean {
  return one.brand === other.brand && one.version === other.version && one.revision === other.revision;
}
