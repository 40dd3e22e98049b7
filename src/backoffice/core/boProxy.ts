import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { Log } from '../../core/log';
import type { NotificationsManager } from './adapter/AlertOperations';
import type { BackOfficeAdapter } from './BackOfficeAdapter';
import { InvalidBO } from './InvalidBO';
import type { PlaybackSessions } from './playback/PlaybackSessionManager';
import type { RootReporter, RootReporterBuilder } from './RootReporter';
import type { SSOAdapter } from './sso/SSOAdapter';

/** Handed in, because the adapters that they make import this module. */
export interface AdapterFactories {
  createSSOAdapter(isAnonymous: boolean): Promise<SSOAdapter>;
  createSessionTransferSSOAdapter(): Promise<SSOAdapter>;
  createBOAdapter(isAnonymous: boolean): Promise<BackOfficeAdapter>;
}

interface Adapters {
  readonly bo: BackOfficeAdapter;
  readonly authenticatedSSO: SSOAdapter;
  readonly anonymousSSO: SSOAdapter;
  readonly playbackSessionManager: PlaybackSessions;
  readonly notificationsManager: NotificationsManager | null;
}

/** Holds the adapters of the back office in use. Read them at each use: a change of back office replaces them. */
class BOProxy {
  /** Handed in by the application, since the reporters import this module. Without it nothing is reported. */
  reportersBuilder: RootReporterBuilder | undefined;

  private adapters: Adapters | undefined;
  private factories: AdapterFactories | undefined;
  private sessionTransferSSO: SSOAdapter | undefined;
  private isAnonymous = false;

  get initialized(): boolean {
    return this.adapters !== undefined;
  }

  get bo(): BackOfficeAdapter {
    return this.adapters?.bo ?? InvalidBO.getInstance();
  }

  /** The viewer is a guest. */
  get usesAnonymousSSO(): boolean {
    return this.isAnonymous;
  }

  get authenticatedSSO(): SSOAdapter {
    return required(this.adapters?.authenticatedSSO, 'authenticatedSSO');
  }

  get anonymousSSO(): SSOAdapter {
    return required(this.adapters?.anonymousSSO, 'anonymousSSO');
  }

  /** The sign-in adapter of the account in use. */
  get sso(): SSOAdapter {
    return this.isAnonymous ? this.anonymousSSO : this.authenticatedSSO;
  }

  get playbackSessionManager(): PlaybackSessions {
    return required(this.adapters?.playbackSessionManager, 'playbackSessionManager');
  }

  /** Null where the back office pushes nothing. */
  get notificationsManager(): NotificationsManager | null {
    return this.adapters?.notificationsManager ?? null;
  }

  /** Unlike the adapters, it stays the same object for as long as the application runs. */
  get reporter(): RootReporter {
    return required(this.reportersBuilder, 'reporter').reporter;
  }

  /** Few viewers ever hand their session to another device, so no start waits for this code. */
  async loadSessionTransferSSO(): Promise<SSOAdapter> {
    if (this.sessionTransferSSO) return this.sessionTransferSSO;
    const loaded = await required(this.factories, 'sessionTransferSSO').createSessionTransferSSOAdapter();
    this.sessionTransferSSO ??= loaded;
    return this.sessionTransferSSO;
  }

  /**
   * Replaces all adapters or, when one can't be built, none. They load side by side, so no constructor may ask for
   * another adapter.
   */
  async initialize(factories: AdapterFactories, isAnonymous = false): Promise<void> {
    const [authenticatedSSO, anonymousSSO, bo] = await Promise.all([
      factories.createSSOAdapter(false),
      factories.createSSOAdapter(true),
      factories.createBOAdapter(isAnonymous),
    ]);
    const playbackSessionManager = bo.getPlaybackSessionManager();
    const notificationsManager = bo.getNotificationsManager();
    this.dropAdapters();
    this.adapters = { bo, authenticatedSSO, anonymousSSO, playbackSessionManager, notificationsManager };
    this.isAnonymous = isAnonymous;
    this.factories = factories;
    this.sessionTransferSSO = undefined;
    await this.reportersBuilder?.initialize(isAnonymous);
  }

  async uninitialize(): Promise<void> {
    this.dropAdapters();
    this.reportersBuilder?.uninitialize().catch((error) => Log.error('BOProxy', 'Ending the reporters failed', error));
  }

  private dropAdapters(): void {
    this.adapters?.bo.clear();
    this.adapters?.anonymousSSO.clear();
    this.adapters?.authenticatedSSO.clear();
    this.adapters = undefined;
  }
}

function required<Part>(part: Part | undefined, name: string): Part {
  if (!part) throw new MWError(MWErrorType.SSOUnknownError, `${name} is not initalized`);
  return part;
}

export const boProxy = new BOProxy();
