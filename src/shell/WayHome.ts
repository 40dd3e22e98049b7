import { CMS_PATIENCE_MS } from '../cms/patience';
import type { Unsubscribe } from '../core/EventEmitter';
import { MWError } from '../core/errors';
import { Log } from '../core/log';
import { mw } from '../core/mw';
import { waitAtMost } from '../core/timers';
import { CatalogEvent } from '../services/catalog/catalogEvents';
import { CustomerEvent } from '../services/customer/customerEvents';
import type { Profile } from '../services/profile/Profile';
import { AppState } from './AppState';
import type { AppStatusStore } from './AppStatusStore';
import type { Presentation } from './presentation';

/**
 * Leads to the home screen: after a start, for another viewer and in another language. On the way it gathers the texts,
 * the menu and the consents, which may also change later.
 */
export class WayHome {
  private languageChange?: Promise<void>;
  private newMenu = Promise.resolve();
  /** Stands for the way that is being taken. */
  private approach?: object;
  /** Who was watching before the change of profile that is under way. */
  private formerProfile?: Profile | null;

  constructor(
    private readonly store: AppStatusStore,
    private readonly presentation: Presentation,
    private readonly reinitialize: () => void,
  ) {}

  followEvents(): Unsubscribe[] {
    const { store } = this;
    const { catalog, customer } = mw;
    return [
      // The start has gone by the last known menu and consents.
      catalog.on(CatalogEvent.ContentOutdated, () => {
        this.fetchMenu();
        if (store.isIn(AppState.Ready)) void this.take();
      }),
      customer.on(CustomerEvent.ProfileListUpdate, () => store.renewMenu()),
      customer.on(CustomerEvent.PCSettingsChanged, () => store.renewMenu()),
      customer.on(CustomerEvent.UILanguageChanged, ({ to }) => this.onLanguageChanged(to)),
      customer.on(CustomerEvent.ProfileChoiceRequired, () => store.ask(AppState.Loading, { profileQuestion: {} })),
      customer.on(CustomerEvent.ProfilePinRequired, (lastUsed) => {
        store.ask(AppState.Loading, { profileQuestion: { lastUsed } });
      }),
      customer.on(CustomerEvent.ProfileChangeStarted, ({ from }) => this.onProfileChangeStarted(from)),
      customer.on(CustomerEvent.ProfileChangeFinished, ({ to }) => this.onProfileChanged(to)),
      customer.on(CustomerEvent.ProfileChangeFailed, (error) => this.onProfileChangeFailed(error)),
    ];
  }

  cancel(): void {
    this.approach = undefined;
  }

  /** Answers whether the application is in use again. A later call takes the place of this one. */
  async take(): Promise<boolean> {
    const { store, presentation } = this;
    const approach = {};
    this.approach = approach;
    const isOver = () => approach !== this.approach || store.hasDeadEnd || store.isIn(AppState.LoginScreen);
    // The home screen is to appear in the profile's language, not to turn round after its first frame.
    await this.languageChange;
    if (isOver()) return false;
    const consents = this.askConsents(isOver);
    if (!store.isIn(AppState.Ready)) {
      const menuAndConsents = waitAtMost(CMS_PATIENCE_MS, Promise.all([this.newMenu, consents]));
      await Promise.all([presentation.awaitFirstScreen(), menuAndConsents]);
      if (isOver()) return false;
      if (!store.isIn(AppState.Consents)) store.enter(AppState.Ready);
    }
    return true;
  }

  /** These travel while the account is loaded. */
  prepare(): void {
    this.fetchMenu();
    this.presentation.prepareFirstScreen();
  }

  /** Until the operator's menu is there, the last known one serves. */
  private fetchMenu(): void {
    const logFailure = (error: unknown) => Log.error('App', 'Fetching the main menu failed', error);
    this.newMenu = mw.cms.getMainMenu().then(() => this.store.renewMenu(), logFailure);
  }

  /** Never rejects. One that is late interrupts the viewer, who may not go on without it. */
  private async askConsents(isOver: () => boolean): Promise<void> {
    const { store } = this;
    try {
      const consents = await mw.customer.getNewConsents();
      if (consents.length > 0 && !isOver()) store.enter(AppState.Consents, { consents });
    } catch (error) {
      if (!isOver()) store.fail(MWError.fromUnknown(error));
    }
  }

  private onLanguageChanged(language: string): void {
    const { store, presentation } = this;
    // The start and a change of profile wait for it by themselves.
    const isWaitedFor = !store.isRunning || store.isIn(AppState.LoadingProfileChange);
    if (!isWaitedFor) store.enter(AppState.LoadingUILanguageChange);
    // Not sooner: the menu is asked for in the language of that moment.
    this.languageChange = presentation.changeLanguage(language).then(() => this.fetchMenu());
    if (!isWaitedFor) void this.take();
  }

  /** Nothing that is open was meant for the next viewer. */
  private onProfileChangeStarted(from: Profile | null): void {
    const { store } = this;
    if (store.getStatus().profileQuestion) store.enter(AppState.Loading);
    if (!store.isRunning) return;
    this.cancel();
    this.formerProfile = from;
    store.enter(AppState.LoadingProfileChange);
    this.fetchMenu();
  }

  private onProfileChanged(to: Profile | null): void {
    if (!this.store.isIn(AppState.LoadingProfileChange)) return;
    // A start chooses another one, or asks for it.
    if (to) void this.take();
    else this.reinitialize();
  }

  private onProfileChangeFailed(error: MWError): void {
    const { store } = this;
    if (!store.isIn(AppState.LoadingProfileChange)) return;
    // One that was let in without all that belongs to it might see what it mustn't.
    const isAsBefore = mw.customer.currentProfile?.id === this.formerProfile?.id;
    if (isAsBefore) void this.take();
    else store.fail(error);
  }
}
