import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import type { BackOfficeAdapter } from './BackOfficeAdapter';
import { InvalidBO } from './InvalidBO';
import type { PlaybackSessionManager } from './PlaybackSessionManager';
import type { SSOAdapter } from './sso/SSOAdapter';

/** Handed in, because the adapters that they make import this module. */
export interface AdapterFactories {
  createSSOAdapter(): Promise<SSOAdapter>;
  createBOAdapter(): Promise<BackOfficeAdapter>;
}

/** Holds the adapters of the back office in use. Read them at each use: a change of back office replaces them. */
class BOProxy {
  private adapter: BackOfficeAdapter | null = null;
  private ssoAdapter: SSOAdapter | null = null;
  private sessionManager: PlaybackSessionManager | null = null;

  get initialized(): boolean {
    return this.adapter !== null;
  }

  get bo(): BackOfficeAdapter {
    return this.adapter ?? InvalidBO.getInstance();
  }

  get authenticatedSSO(): SSOAdapter {
    return required(this.ssoAdapter, 'authenticatedSSO');
  }

  /** The sign-in adapter of the account in use. */
  get sso(): SSOAdapter {
    return this.authenticatedSSO;
  }

  get playbackSessionManager(): PlaybackSessionManager {
    return required(this.sessionManager, 'playbackSessionManager');
  }

  /** The two adapters load side by side, so neither constructor may ask for the other. */
  async initialize(factories: AdapterFactories): Promise<void> {
    const [ssoAdapter, adapter] = await Promise.all([factories.createSSOAdapter(), factories.createBOAdapter()]);
    this.ssoAdapter = ssoAdapter;
    this.adapter = adapter;
    this.sessionManager = adapter.getPlaybackSessionManager();
  }

  async uninitialize(): Promise<void> {
    this.adapter?.clear?.();
    this.ssoAdapter?.clear();
    this.adapter = null;
    this.ssoAdapter = null;
    this.sessionManager = null;
  }
}

function required<Part>(part: Part | null, name: string): Part {
  if (!part) throw new MWError(MWErrorType.SSOUnknownError, `${name} is not initalized`);
  return part;
}

export const boProxy = new BOProxy();
