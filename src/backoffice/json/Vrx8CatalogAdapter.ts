import { Configuration } from '../../app/config/Configuration';
import type { MenuLink } from '../../cms/Menu';
import { PagoraManager } from '../../cms/PagoraManager';
import { mw } from '../../core/mw';
import type { QueryParams } from '../../core/url';
import type { Avatar } from '../../model/account/Avatar';
import type { Device } from '../../model/account/Device';
import type { ProfileData, ProfileProperties } from '../../model/account/profile';
import type { AccountData } from '../../model/account/registration';
import type { ContentFilter, ContentQueryOptions } from '../../model/catalog/ContentFilter';
import type { RecommendationsQuery, SearchQuery, SearchSource } from '../../model/catalog/search';
import { SortVodBy } from '../../model/catalog/sorting';
import type { MediaObject } from '../../model/media/MediaObject';
import type { UpdateMediaParams } from '../../model/media/mediaTypes';
import type { SeriesObject } from '../../model/media/SeriesObject';
import { deviceInfo } from '../../platform/deviceInfo';
import type { AccountRegistration } from '../core/adapter/AccountOperations';
import type { GuideRequest } from '../core/adapter/GuideOperations';
import type { EpisodesQuery, PictureRequest, SeasonsQuery } from '../core/adapter/MediaOperations';
import type { TicketRequest, TicketSubject } from '../core/adapter/PlaybackOperations';
import type { ContinueWatchingLimits, Freshness, ViewingOperations } from '../core/adapter/ViewingOperations';
import { BaseAdapter } from '../core/BaseAdapter';
import { BODependantFeatures, BOEvent } from '../core/backOfficeEvents';
import { boProxy } from '../core/boProxy';
import type { PlaybackSession } from '../core/PlaybackSession';
import { getToken } from '../core/session';
import { Vrx8PinPurpose } from '../transport/protocol/vocabulary';
import { Vrx8Api } from '../transport/Vrx8Api';
import * as customer from './account/customer';
import { loadManagement } from './account/loadManagement';
import type { ProfileChanges } from './account/ProfileUpdater';
import { ProfileUpdater } from './account/ProfileUpdater';
import * as profiles from './account/profiles';
import * as access from './catalogue/access';
import * as assets from './catalogue/assets';
import { getContent } from './catalogue/content';
import * as details from './catalogue/details';
import { getOnNow } from './catalogue/onNow';
import { handleRegisterDeviceError } from './errors/customerErrors';
import { createImageService } from './imageService';
import { loadDiscovery } from './loadDiscovery';
import { channelsFromJson, eventsFromJson } from './mappers/ChannelMapper';
import { devicesFromJson } from './mappers/DeviceMapper';
import { profileFromJson, profilesFromJson } from './mappers/profileMapper';
import { reelFromJson } from './mappers/ReelMapper';
import { OrderResponseHandler } from './OrderResponseHandler';
import type { DeviceRecommendations } from './recommendations/DeviceRecommendations';
import { createAuthenticatedRequester, createUnauthenticatedRequester } from './requesters';
import { searchWhenLoaded } from './search/searchWhenLoaded';
import { TicketOffice } from './tickets/TicketOffice';
import { Vrx8PlaybackSessionManager } from './tickets/Vrx8PlaybackSessionManager';
import { getFavoriteChannels } from './viewing/favourites';
import * as history from './viewing/history';
import { setBookmark } from './viewing/progress';
import { ViewingWriter } from './viewing/ViewingWriter';
import * as watchList from './viewing/watchList';

const FEATURES: readonly BODependantFeatures[] = [
  BODependantFeatures.Favorites,
  BODependantFeatures.PhraseSearch,
  BODependantFeatures.RemoveFromContinueWatching,
];

/**
 * The JSON back office without its shop. It caches nothing. An operation is a builder of `Vrx8Api`, the requester and
 * a mapper; one that needs more than that has a file of its own, and reaches the others through the adapter, so that
 * what a subclass overrides holds for it too.
 */
export class Vrx8CatalogAdapter extends BaseAdapter {
  readonly vrx8Requester = createAuthenticatedRequester(this);
  readonly unauthenticatedRequester = createUnauthenticatedRequester();
  private readonly cms = new PagoraManager(this.unauthenticatedRequester);
  private readonly dynamicImageService = createImageService();
  readonly orderResponseHandler = new OrderResponseHandler();
  readonly viewingWriter = new ViewingWriter(this.vrx8Requester);
  private readonly profileUpdater = new ProfileUpdater(this.vrx8Requester);
  private readonly tickets = new TicketOffice(this.vrx8Requester, () => this.notify(BOEvent.PlaybackLocationForbidden));
  private deviceRecommendations: DeviceRecommendations | undefined;

  override clear() {
    super.clear();
    this.deviceRecommendations?.dispose();
    this.deviceRecommendations = undefined;
  }

  override isFeatureSupported(feature: BODependantFeatures) {
    return FEATURES.includes(feature);
  }

  override getToken() {
    return getToken((error) => this.notify(BOEvent.BOUnauthorized, error));
  }

  override createConfiguration() {
    return new Configuration();
  }

  override async setParameters() {
    this.vrx8Requester.setUrl(await boProxy.sso.getBoUrl());
    this.tickets.prepare();
  }

  override generateCpeId() {
    return deviceInfo.getUniqueId();
  }

  /** This back office tells the right to an asset with the asset, and has no list of products for it. */
  override async getEntitledProducts() {
    return [];
  }

  /** Streams come with their tickets. */
  override async getChannelUrls() {
    return new Map<string, never>();
  }

  override async getPPVEventsState() {
    return [];
  }

  override async getIsRecorded() {
    return new Map<string, never>();
  }

  override async getAllRecordingsCacheData() {
    return new Map<string, never>();
  }

  override getSwimlaneDynamicTitle() {
    return '';
  }

  override async getAvailableVODSortOptions() {
    return [SortVodBy.Default, SortVodBy.Title, SortVodBy.ProductionYear];
  }

  override async getChannels() {
    return channelsFromJson(await this.vrx8Requester.sendRequest(Vrx8Api.getChannels(mw.language.uiLanguage)));
  }

  override getChannelsByIds(ids: readonly string[]) {
    return assets.getChannelsByIds(this, ids);
  }

  override async getEPG({ channels, startTime, endTime }: GuideRequest) {
    const stationIds = channels.map((channel) => channel.id);
    return eventsFromJson(await this.vrx8Requester.sendRequest(Vrx8Api.getEPG(stationIds, startTime, endTime)));
  }

  override getOnNow(pageSize: number) {
    return getOnNow(this, pageSize);
  }

  override getContent(filters: readonly ContentFilter[], options: ContentQueryOptions) {
    return getContent(this, filters, options);
  }

  override getAssetById(id: string) {
    return assets.getAssetById(this, id);
  }

  override getMediaByIds(ids: readonly string[]) {
    return assets.getMediaByIds(this, ids);
  }

  override getTitleById(id: string) {
    return details.getTitleById(this, id);
  }

  override getEpisodeById(id: string) {
    return this.getTitleById(id);
  }

  override getEventById(id: string) {
    return details.getEventById(this, id);
  }

  override getLiveEventById(id: string) {
    return details.getLiveEventById(this, id);
  }

  override getSportEventById(id: string) {
    return details.getSportEventById(this, id);
  }

  override async getReelById(id: string) {
    return reelFromJson(await assets.fetchAsset(this, id));
  }

  getTrailersDetails(relation: unknown, parentId: string) {
    return details.getTrailersDetails(this, relation, parentId);
  }

  getAssetAccess(id: string) {
    return access.getAssetAccess(this, id);
  }

  /** Past all caches: it is asked right before a playback, or right after a purchase. */
  checkAssetAccess(id: string) {
    return access.getAssetAccess(this, id, { noCache: true });
  }

  override updateMedia(media: MediaObject, what: UpdateMediaParams) {
    return access.updateMedia(this, media, what);
  }

  updateMediaEntitlementState(media: MediaObject) {
    return access.updateMediaEntitlementState(this, media);
  }

  override async getSeriesById(id: string) {
    return (await loadDiscovery()).getSeriesById(this, id);
  }

  override async getSeriesSeasonsById(id: string, query?: SeasonsQuery) {
    return (await loadDiscovery()).getSeriesSeasonsById(this, id, query);
  }

  override async *getSeriesEpisodesById(id: string, query: EpisodesQuery) {
    return yield* (await loadDiscovery()).getSeriesEpisodesById(this, id, query);
  }

  override getSeasonEpisodesById(id: string, query: EpisodesQuery) {
    return this.getSeriesEpisodesById(id, query);
  }

  override async *getEpisodesFromSeasons(seasons: readonly SeriesObject[], query: EpisodesQuery) {
    return yield* (await loadDiscovery()).getEpisodesFromSeasons(this, seasons, query);
  }

  async getFirstEpisodeById(id: string) {
    return (await loadDiscovery()).getFirstEpisodeById(this, id);
  }

  override async getRecommendedEpisode(series: SeriesObject, seasonId?: string, fallbackId?: string) {
    return (await loadDiscovery()).getRecommendedEpisode(this, series, seasonId, fallbackId);
  }

  override search(query: SearchQuery) {
    const engine = loadDiscovery().then(({ Vrx8SearchEngine }) => new Vrx8SearchEngine(this));
    return searchWhenLoaded(engine, query);
  }

  async sendSearchQuery(source: SearchSource, phrase: string, params?: QueryParams) {
    return (await loadDiscovery()).sendSearchQuery(this, source, phrase, params);
  }

  override async getRecommendations(query: RecommendationsQuery) {
    if (mw.configuration.moreLikeThisFromBO) return this.getMoreLikeThisRecommendations(query);
    const { DeviceRecommendations } = await loadDiscovery();
    this.deviceRecommendations ??= new DeviceRecommendations(this);
    return this.deviceRecommendations.getRecommendations(query);
  }

  /** The back office recommends only more of something, so a row of a page stays empty. */
  async getMoreLikeThisRecommendations(query: RecommendationsQuery) {
    return query.media ? (await loadDiscovery()).getMoreLikeThis(this, query.media, query) : [];
  }

  async getFakeVodRecommendationsSource() {
    return (await loadDiscovery()).getFakeVodRecommendationsSource();
  }

  async sendRecommendationsQuery(query: QueryParams) {
    return (await loadDiscovery()).sendRecommendationsQuery(this, query);
  }

  override async getFolder(id: string, vendor: string) {
    return (await loadDiscovery()).getFolder(this, id, vendor);
  }

  override getPictureUrl({ picture, size, mode, filters }: PictureRequest) {
    return picture ? this.dynamicImageService.getPictureUrl({ url: picture.url, size, mode, filters }) : '';
  }

  override getPage(link: MenuLink) {
    return this.cms.getPage(link);
  }

  override getMainMenu() {
    return this.cms.getMainMenu();
  }

  override getMenu(slug: string, depth: number) {
    return this.cms.getMenu(slug, depth);
  }

  override getStyling(name: string, version: string) {
    return this.cms.getStyling(name, version);
  }

  override getTranslations(version: string) {
    return this.cms.getTranslations(version);
  }

  override getAvailableUILanguages() {
    return this.cms.getAvailableUILanguages();
  }

  override getDefaultUILanguage() {
    return this.cms.getDefaultUILanguage();
  }

  override getConsentList() {
    return this.cms.getConsentList();
  }

  override getAvatars() {
    return this.cms.getAvatars();
  }

  override getAvatarById(id: string) {
    return this.cms.getAvatarById(id);
  }

  override getDefaultAvatar() {
    return this.cms.getDefaultAvatar();
  }

  override getCustomer() {
    return customer.getCustomer(this);
  }

  override getConsentInfoList() {
    return customer.getConsentInfoList(this);
  }

  override setConsent(name: string, version: string, accepted: boolean) {
    return customer.setConsent(this, { name, version, accepted });
  }

  override async getDevices() {
    return devicesFromJson(await this.vrx8Requester.sendRequest(Vrx8Api.getDevices()));
  }

  override async registerDevice({ id: uid, name, externalNotificationSystemDeviceId: token }: Device) {
    const request = Vrx8Api.registerDevice({ uid, name, token });
    await this.vrx8Requester.sendRequest(request).catch(handleRegisterDeviceError);
  }

  override async updateDeviceNotificationId(device: Device, token: string) {
    await this.vrx8Requester.sendRequest(Vrx8Api.updateDeviceNotificationId(device.backOfficeId, token));
  }

  override async unregisterDevices(devices: readonly Device[], _pin?: string) {
    return (await loadManagement()).unregisterDevices(this, devices);
  }

  override async getProfiles() {
    return profilesFromJson(await this.vrx8Requester.sendRequest(Vrx8Api.getProfiles()));
  }

  override async getProfile(profileId: string) {
    return profileFromJson(await this.vrx8Requester.sendRequest(Vrx8Api.getProfile(profileId)));
  }

  override async createProfile(properties: Partial<ProfileProperties>) {
    return (await loadManagement()).createProfile(this, properties);
  }

  override async deleteProfile(profile: ProfileData) {
    return (await loadManagement()).deleteProfile(this, profile);
  }

  updateProfile(profile: ProfileData, changes: ProfileChanges) {
    return this.profileUpdater.update(profile, changes);
  }

  override setDataForProfile<Key extends keyof ProfileProperties>(
    profile: ProfileData,
    key: Key,
    value: ProfileProperties[Key],
  ) {
    return profiles.setDataForProfile(this, profile, key, value);
  }

  override setNameForProfile(profile: ProfileData, name: string) {
    return this.updateProfile(profile, { name });
  }

  override setAvatar(profile: ProfileData, avatar: Avatar) {
    return this.updateProfile(profile, { avatarId: avatar.id, avatarUri: avatar.url });
  }

  override async setPinForProfile(profile: ProfileData, pin: string) {
    return (await loadManagement()).setPinForProfile(this, profile, pin);
  }

  override isProfilePinVerificationPossible() {
    return true;
  }

  /** One PIN, the account's, opens every profile. */
  override verifyProfilePin(_profile: ProfileData, pin: string) {
    return profiles.checkPin(this, pin, Vrx8PinPurpose.Profile);
  }

  override verifyPurchasePin(pin: string) {
    return profiles.checkPin(this, pin, Vrx8PinPurpose.Purchase);
  }

  override setPurchasePin(purchasePin: string) {
    return this.updateAccount({ purchasePin });
  }

  override async getRegistrationConfiguration() {
    return (await loadManagement()).getRegistrationConfiguration(this);
  }

  override async validateAccount(account: AccountData) {
    return (await loadManagement()).validateAccount(this, account);
  }

  override async registerAccount(registration: AccountRegistration) {
    return (await loadManagement()).registerAccount(this, registration);
  }

  override async sendAccountActivationNotification(usernameOrEmail: string) {
    return (await loadManagement()).sendAccountActivationNotification(this, usernameOrEmail);
  }

  override async activateAccount(accountId: string, code: string) {
    return (await loadManagement()).activateAccount(this, accountId, code);
  }

  override async finishAccountRegistration() {
    return (await loadManagement()).finishAccountRegistration(this);
  }

  override async getAccount() {
    return (await loadManagement()).getAccount(this);
  }

  override async updateAccount(account: AccountData) {
    return (await loadManagement()).updateAccount(this, account);
  }

  override async resetPassword(usernameOrEmail: string) {
    return (await loadManagement()).resetPassword(this, usernameOrEmail);
  }

  override async setPassword(password: string, token: string) {
    return (await loadManagement()).setPassword(this, password, token);
  }

  override async requestEmailChange() {
    return (await loadManagement()).requestEmailChange(this);
  }

  override async verifyChangeEmailCode(code: string) {
    return (await loadManagement()).verifyChangeEmailCode(this, code);
  }

  override async verifyNewEmail(address: string, code: string) {
    return (await loadManagement()).verifyNewEmail(this, address, code);
  }

  override async confirmChangeEmail(token: string) {
    return (await loadManagement()).confirmChangeEmail(this, token);
  }

  override async requestAccountDelete() {
    return (await loadManagement()).requestAccountDelete(this);
  }

  override async deleteAccount(code: string) {
    return (await loadManagement()).deleteAccount(this, code);
  }

  override async getDownloadsList(device: Device) {
    return (await loadManagement()).getDownloadsList(this, device);
  }

  override async startDownload(mediaId: string) {
    return (await loadManagement()).startDownload(this, mediaId);
  }

  override async approveDownload(downloadId: string) {
    return (await loadManagement()).approveDownload(this, downloadId);
  }

  override async deleteDownloads(device: Device, ids: readonly string[]) {
    return (await loadManagement()).deleteDownloads(this, device, ids);
  }

  override async deleteAllDownloads(device: Device) {
    return (await loadManagement()).deleteAllDownloads(this, device);
  }

  override getWatchList(profile: ProfileData, freshness?: Freshness) {
    return watchList.getWatchList(this, profile, freshness);
  }

  override getWatchlistMediaInfo(media: MediaObject) {
    return watchList.getWatchlistMediaInfo(media);
  }

  override addMediaToWatchList(profile: ProfileData, media: MediaObject) {
    return watchList.addMediaToWatchList(this, profile, media);
  }

  override removeMediaFromWatchList(profile: ProfileData, media: readonly MediaObject[]) {
    return watchList.removeMediaFromWatchList(this, profile, media);
  }

  override getFavoriteChannels(profile: ProfileData) {
    return getFavoriteChannels(this, profile);
  }

  override addFavoriteChannel(profile: ProfileData, channelId: string) {
    return this.viewingWriter.send(Vrx8Api.addFavoriteChannel(profile.id, channelId));
  }

  override removeFavoriteChannel(profile: ProfileData, channelId: string) {
    return this.viewingWriter.send(Vrx8Api.removeFavoriteChannel(profile.id, channelId));
  }

  override getContinueWatching(limits: ContinueWatchingLimits) {
    return history.getContinueWatching(this, limits);
  }

  getRecentlyWatchedItems(count: number) {
    return history.getRecentlyWatchedItems(this, count);
  }

  override removeAssetFromContinueWatching(media: MediaObject) {
    return history.removeAssetFromContinueWatching(this, media);
  }

  override getLastViewedEpisodes(seriesId: string, freshness?: Freshness) {
    return history.getLastViewedEpisodes(this, seriesId, freshness);
  }

  getBookmark(media: MediaObject) {
    return history.getBookmark(this, media);
  }

  /** Changes the record in place. */
  async updateBookmark(media: MediaObject) {
    setBookmark(media, await this.getBookmark(media));
  }

  override setBookmark(...bookmark: Parameters<ViewingOperations['setBookmark']>) {
    return history.setBookmark(this, ...bookmark);
  }

  override deleteBookmark(media: MediaObject) {
    return history.deleteBookmark(this, media);
  }

  override getPlaybackSessionManager() {
    return new Vrx8PlaybackSessionManager(this);
  }

  override createPlaybackSession(request: TicketRequest) {
    return this.tickets.create(request);
  }

  override renewPlaybackSession(request: TicketRequest) {
    return this.tickets.renew(request);
  }

  override keepAlivePlaybackSession(session: PlaybackSession, subject: TicketSubject) {
    return this.tickets.keepAlive(session, subject);
  }

  override getLiveEventsStatuses(ids: readonly string[]) {
    return this.tickets.fetchLiveStatuses(ids);
  }

  override geoLocationPlaybackCheck(subject: TicketSubject) {
    return this.tickets.checkLocation(subject);
  }

  override deletePlaybackSession(session: PlaybackSession, subject: TicketSubject) {
    return this.tickets.delete(session, subject);
  }
}
