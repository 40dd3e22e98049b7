import type { Unsubscribe } from '../core/EventEmitter';
import type { AdsSdk, AmazonAds, TagManager } from './advertising';
import type { ApplicationStore } from './applicationStore';
import type { CastSender } from './cast';
import type { CdnLibrary } from './cdnLibrary';
import type { DeviceDescription, Display } from './device';
import type { DownloadModule } from './downloads';
import type { FileSystem } from './fileSystem';
import type { GeolocationService } from './geolocation';
import type { HttpClient } from './http';
import type { AppSettingsManager, HeadlessTasks, Lifecycle, ScriptEngine } from './lifecycle';
import type { LinkService } from './links';
import type { LogFiles, LogsShareManager } from './logFiles';
import type { NativePlayerModule, PictureInPictureModule } from './nativePlayer';
import type { NativeSystem } from './nativeSystem';
import type { NetworkInfo } from './network';
import type { LocalNotifications, PushNotifications } from './notifications';
import type { Runs } from './runs';
import type { ScreenOrientation } from './screenOrientation';
import type { OpenSocket } from './sockets';
import type { CookieJar, DeviceStorage } from './storage';
import type { SystemBrowserOAuth } from './systemBrowser';
import type { WebViews } from './webViews';
import type { XmlService } from './xml';
import type { Youbora } from './youbora';

/** Everything that the client asks of the device it runs on. A service that a platform lacks is absent. */
export interface PlatformServices {
  readonly storage: DeviceStorage;
  readonly cookies: CookieJar;
  readonly http: HttpClient;
  readonly openSocket: OpenSocket;
  readonly network: NetworkInfo;
  readonly lifecycle: Lifecycle;
  readonly device: DeviceDescription;
  readonly display: Display;
  readonly system: NativeSystem;
  readonly player: NativePlayerModule;
  readonly xml: XmlService;

  /** The same one at each call. */
  readonly loadPictureInPicture?: () => Promise<PictureInPictureModule>;
  /** The screen then stays on until the answered function is called. */
  readonly loadKeepAwake?: () => Promise<() => Unsubscribe>;
  readonly orientation?: ScreenOrientation;
  readonly files?: FileSystem;
  readonly cast?: CastSender;
  readonly downloads?: DownloadModule;
  readonly cdnLibrary?: CdnLibrary;
  readonly loadGeolocation?: () => Promise<GeolocationService>;
  readonly pushNotifications?: PushNotifications;
  readonly localNotifications?: LocalNotifications;
  readonly links?: LinkService;
  readonly systemBrowser?: SystemBrowserOAuth;
  /** The same ones at each call. */
  readonly loadLogFiles?: () => Promise<LogFiles>;
  readonly logsShare?: LogsShareManager;
  readonly applicationStore?: ApplicationStore;
  readonly ads?: AdsSdk;
  readonly amazonAds?: AmazonAds;
  readonly tagManager?: TagManager;
  readonly loadYoubora?: () => Promise<Youbora>;
  readonly appSettings?: AppSettingsManager;
  readonly headlessTasks?: HeadlessTasks;
  readonly scriptEngine?: ScriptEngine;
  /** The same ones at each call. */
  readonly loadRuns?: () => Promise<Runs>;
  readonly webViews?: WebViews;
}

/** Bound by the entry before anything runs, and by each test to its fakes: never read it while a module loads. */
export let platformServices: PlatformServices;

export function bindPlatformServices(services: PlatformServices): void {
  platformServices = services;
}
