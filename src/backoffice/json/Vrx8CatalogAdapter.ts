import { Configuration } from '../../app/config/Configuration';
import type { MenuLink } from '../../cms/Menu';
import { PagoraManager } from '../../cms/PagoraManager';
import { mw } from '../../core/mw';
import type { Device } from '../../model/account/Device';
import type { ContentFilter, ContentQueryOptions } from '../../model/catalog/ContentFilter';
import { deviceInfo } from '../../platform/deviceInfo';
import type { GuideRequest } from '../core/adapter/GuideOperations';
import type { PictureRequest } from '../core/adapter/MediaOperations';
import type { TicketRequest, TicketSubject } from '../core/adapter/PlaybackOperations';
import { BaseAdapter } from '../core/BaseAdapter';
import { boProxy } from '../core/boProxy';
import type { PlaybackSession } from '../core/PlaybackSession';
import { Vrx8Api } from '../core/Vrx8Api';
import { getContent } from './content';
import { getCustomer } from './customer';
import { handleRegisterDeviceError } from './errorHandlers';
import { createImageService } from './imageService';
import { devicesFromJson } from './mappers/accountMappers';
import { channelsFromJson, eventsFromJson } from './mappers/ChannelMapper';
import { profileFromJson, profilesFromJson } from './mappers/profileMapper';
import { getOnNow } from './onNow';
import { createAuthenticatedRequester, createUnauthenticatedRequester } from './requesters';
import { TicketOffice } from './tickets/TicketOffice';
import { Vrx8PlaybackSessionManager } from './tickets/Vrx8PlaybackSessionManager';

/**
 * The JSON back office without its shop. It caches nothing. An operation is a builder of `Vrx8Api`, the requester and
 * a mapper; one that needs more than that has a file of its own.
 */
export class Vrx8CatalogAdapter extends BaseAdapter {
  protected readonly vrx8Requester = createAuthenticatedRequester(this);
  private readonly cms = new PagoraManager(createUnauthenticatedRequester());
  private readonly dynamicImageService = createImageService();
  private readonly tickets = new TicketOffice(this.vrx8Requester);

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

  override async getCustomer() {
    return getCustomer(this.vrx8Requester, await this.getProfiles());
  }

  override async getProfiles() {
    return profilesFromJson(await this.vrx8Requester.sendRequest(Vrx8Api.getProfiles()));
  }

  override async getProfile(profileId: string) {
    return profileFromJson(await this.vrx8Requester.sendRequest(Vrx8Api.getProfile(profileId)));
  }

  override async getDevices() {
    return devicesFromJson(await this.vrx8Requester.sendRequest(Vrx8Api.getDevices()));
  }

  override async registerDevice({ id: uid, name, externalNotificationSystemDeviceId: token }: Device) {
    const request = Vrx8Api.registerDevice({ uid, name, token });
    await this.vrx8Requester.sendRequest(request).catch(handleRegisterDeviceError);
  }

  /** This back office tells the right to an asset with the asset, and has no list of products for it. */
  override async getEntitledProducts() {
    return [];
  }

  override async getChannels() {
    return channelsFromJson(await this.vrx8Requester.sendRequest(Vrx8Api.getChannels(mw.language.uiLanguage)));
  }

  override async getEPG({ channels, startTime, endTime }: GuideRequest) {
    const stationIds = channels.map((channel) => channel.id);
    return eventsFromJson(await this.vrx8Requester.sendRequest(Vrx8Api.getEPG(stationIds, startTime, endTime)));
  }

  override getOnNow(pageSize: number) {
    return getOnNow(this, pageSize);
  }

  override getContent(filters: readonly ContentFilter[], options: ContentQueryOptions) {
    return getContent(this.vrx8Requester, filters, options);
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

  override geoLocationPlaybackCheck(subject: TicketSubject) {
    return this.tickets.checkLocation(subject);
  }

  override deletePlaybackSession(session: PlaybackSession, subject: TicketSubject) {
    return this.tickets.delete(session, subject);
  }
}
