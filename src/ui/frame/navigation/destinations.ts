import { CommonActions, StackActions, TabActions } from '@react-navigation/core';
import type { Menu } from '../../../cms/Menu';
import { MenuType } from '../../../cms/menuTypes';
import { AppRoutes } from '../../../core/AppRoutes';
import { Log } from '../../../core/log';
import type { ContentFilter } from '../../../model/catalog/ContentFilter';
import type { SoftLink } from '../../../model/media/ChannelObject';
import { isDownload } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { findEvent } from '../../../model/media/mediaParts';
import { MediaType } from '../../../model/media/mediaTypes';
import type { SeriesObject } from '../../../model/media/SeriesObject';
import type { RecordingObject } from '../../../model/recordings/RecordingObject';
import { isBigScreen } from '../../../platform/flags';
import { ContentLocation } from '../../../playback/playerEvents';
import type {
  AppRouteParams,
  MediaDetailParams,
  MediaPlayerParams,
  RecordingsFolderParams,
  VodCategoryParams,
  ZapperParams,
} from './AppRouteParams';
import type { Dispatcher, NavigatorNode } from './navigators';
import { findRoot, findRootRoute, navigateDynamic, rootNavigatorIncludesRoute } from './navigators';
import { ViewMode } from './ViewMode';

const TAG = 'navigation';

function navigateTo<Route extends keyof AppRouteParams>(
  navigation: Dispatcher,
  route: Route,
  params: NonNullable<AppRouteParams[Route]>,
): void {
  navigateDynamic(navigation, route, params);
}

/** A failure to open one of these leaves the viewer where they are. */
function orLog(failure: string, open: () => void): void {
  try {
    open();
  } catch (error) {
    Log.error(TAG, failure, error);
  }
}

/** In place of the page on which it was found, if any. The new page begins with what this record knows. */
export function openMediaDetails(navigation: Dispatcher, media: MediaObject, contentLocation: string): void {
  showMediaDetails(navigation, describeMedia(media, contentLocation));
}

/** Those of its series, which begin with this season. */
export function openSeasonDetails(
  navigation: Dispatcher,
  { id, parentSeriesId, vendor }: Pick<SeriesObject, 'id' | 'parentSeriesId' | 'vendor'>,
  contentLocation: string,
): void {
  const series = { mediaId: parentSeriesId, mediaType: MediaType.Series, vendor };
  showMediaDetails(navigation, { ...series, selectedSeasonId: id, contentLocation });
}

export function openMediaDetailsWithSoftlink(
  navigation: Dispatcher,
  softlink: SoftLink,
  contentLocation: string,
): void {
  showMediaDetails(navigation, { softlink, mediaType: MediaType.Title, contentLocation });
}

export function replaceWithMediaDetails(navigation: Dispatcher, media: MediaObject, contentLocation: string): void {
  const params = describeMedia(media, contentLocation);
  orLog('Open MediaDetails error', () => navigation.dispatch(StackActions.replace(AppRoutes.MediaDetail, params)));
}

function showMediaDetails(navigation: Dispatcher, params: MediaDetailParams): void {
  orLog('Open MediaDetails error', () => navigateTo(navigation, AppRoutes.MediaDetail, params));
}

function describeMedia(source: MediaObject, contentLocation: string): MediaDetailParams {
  // Of a recording they are those of its programme.
  const media = findEvent(source) ?? source;
  // Of a download the details are those of its title.
  const known = isDownload(media) ? undefined : media;
  return { known, mediaId: media.id, mediaType: media.getType(), vendor: media.vendor, contentLocation };
}

function describeSource(
  source: MediaObject,
  contentLocation: string,
  position?: number,
  fullScreen?: boolean,
): MediaPlayerParams {
  const { id, vendor } = source;
  return { source, sourceType: source.getType(), id, position, contentLocation, fullScreen, vendor };
}

/** Only for the launcher, which everybody else reaches as `ports.play`. */
export function openMediaPlayer(
  navigation: Dispatcher,
  source: MediaObject,
  contentLocation: string,
  position?: number,
  fullScreen?: boolean,
): void {
  const params = describeSource(source, contentLocation, position, fullScreen);
  orLog('Open MediaPlayer error', () => navigation.dispatch(StackActions.push(AppRoutes.MediaPlayer, params)));
}

/** The player that is open plays something else. */
export function replaceMediaPlayer(
  navigation: Dispatcher,
  source: MediaObject,
  contentLocation: string,
  position?: number,
  fullScreen?: boolean,
): void {
  const params = describeSource(source, contentLocation, position, fullScreen);
  orLog('Replace MediaPlayer error', () => navigation.dispatch(CommonActions.setParams(params)));
}

/** Above the category in which it was found, if any. An item that leads to a media folder opens that. */
export function openVodCategory(navigation: Dispatcher, { slug, title, type, filter }: Menu): void {
  const isFolder = type === MenuType.VodMenu && filter?.folder !== undefined;
  const params: VodCategoryParams = {
    menuSlug: slug,
    // Otherwise the screen would bear the name of the tab until its page has come.
    title,
    ...(isFolder && { folder: filter.folder, vendor: filter.vendor }),
  };
  navigation.dispatch(StackActions.push(AppRoutes.VodCategory, params));
}

export function openChannelDetails(navigation: Dispatcher, mediaId: string, contentLocation: string): void {
  orLog('Open ChannelDetails error', () =>
    navigateTo(navigation, AppRoutes.ChannelDetail, { mediaId, contentLocation }),
  );
}

export function openReelScreen(navigation: Dispatcher, id: string, filter?: ContentFilter, screenTitle?: string): void {
  orLog('Open Reel error', () => navigateTo(navigation, AppRoutes.Reel, { id, filter, screenTitle }));
}

/** Above the folder in which it was found, if any. That of the whole series is the one that can be managed. */
export function openRecordingsFolder(
  navigation: Dispatcher,
  seriesRecording: RecordingObject,
  status: RecordingsFolderParams['status'],
  topLevelSeriesRecording = seriesRecording,
): void {
  const params: RecordingsFolderParams = { seriesRecording, topLevelSeriesRecording, status };
  navigation.dispatch(StackActions.push(AppRoutes.RecordingsFolder, params));
}

/** On a big screen the settings show their parts within themselves; elsewhere each is a screen above theirs. */
export function openSettings<Part extends keyof AppRouteParams>(
  navigation: NavigatorNode,
  part?: Part,
  params?: AppRouteParams[Part],
): void {
  if (isBigScreen || !part) {
    openTab(navigation, AppRoutes.Settings, { subRoute: part, subRouteParams: params });
  } else {
    const tab = findRootRoute(navigation, AppRoutes.Settings) ?? AppRoutes.Settings;
    navigateDynamic(navigation, tab, { screen: part, params, initial: false });
  }
}

export function openHome(navigation: NavigatorNode): void {
  openTab(navigation, AppRoutes.Home, {});
}

export function openRecordings(navigation: NavigatorNode): void {
  openTab(navigation, AppRoutes.Pvr, {});
}

/**
 * For a viewer who isn't signed in. The screen from which it is opened is closed: where a link has brought the viewer
 * there without the form, Back would lead from one to the other for ever.
 */
export function openSignIn(navigation: NavigatorNode): void {
  const route = AppRoutes.Credentials;
  const { key, routes = [] } = navigation.getState() ?? {};
  const isBelow = routes.some(({ name }) => name === route);
  const hasTab = rootNavigatorIncludesRoute(navigation, route);
  if (isBelow || hasTab) openTab(navigation, route, {});
  else navigation.dispatch(StackActions.replace(route, {}));
  if (!isBelow && hasTab && routes.length > 1) navigation.dispatch({ ...StackActions.popToTop(), target: key });
}

export function navigateToZapper(
  navigation: NavigatorNode,
  params: ZapperParams & { readonly contentLocation: string },
): void {
  openTab(navigation, AppRoutes.Zapper, params);
}

/** Its own tab, or that of the television where the menu has no other. */
export function openGuide(navigation: NavigatorNode): void {
  if (findRootRoute(navigation, AppRoutes.Epg)) openTab(navigation, AppRoutes.Epg, {});
  else navigateToZapper(navigation, { viewMode: ViewMode.Epg, contentLocation: ContentLocation.EPG });
}

/** Opens the first screen of a tab, or the screen within the present tab where no tab has it. */
function openTab(navigation: NavigatorNode, route: AppRoutes, params: object): void {
  const tab = findRootRoute(navigation, route);
  // From within that tab its first screen, which has the same name, would take this for its own parameters.
  if (tab) navigateDynamic(findRoot(navigation), tab, { screen: route, params, pop: true });
  else navigateDynamic(navigation, route, params);
}

/** The tab as it was left, with all that is open in it. */
export function returnToTab(navigation: NavigatorNode, route: AppRoutes): void {
  const tab = findRootRoute(navigation, route);
  // Its first screen has the same name, and would take other parameters from a plain navigation.
  if (tab) navigation.dispatch(TabActions.jumpTo(tab));
}

/** Once they have been used, so that a return to the screen doesn't act on them again. */
export function clearCheckoutPaymentNavigationParams(navigation: { setParams(params: object): void }): void {
  navigation.setParams({
    checkoutSessionId: undefined,
    checkoutStatus: undefined,
    checkoutOrderId: undefined,
    checkoutPaymentId: undefined,
    checkoutDeviceToken: undefined,
    orderId: undefined,
    redirectResult: undefined,
    paymentId: undefined,
  });
}
