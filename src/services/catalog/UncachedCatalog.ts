import type { BackOfficeAdapter } from '../../backoffice/core/BackOfficeAdapter';
import { boProxy } from '../../backoffice/core/boProxy';
import { EventEmitter } from '../../core/EventEmitter';
import type { CatalogEvents } from './catalogEvents';

type Operation = {
  [Name in keyof BackOfficeAdapter]: BackOfficeAdapter[Name] extends (...values: never) => unknown ? Name : never;
}[keyof BackOfficeAdapter];

/** The operation of whichever adapter is in use at the time of the call. */
function passOn<Name extends Operation>(name: Name): BackOfficeAdapter[Name] {
  return ((...values: unknown[]) => Reflect.apply(boProxy.bo[name], boProxy.bo, values)) as BackOfficeAdapter[Name];
}

/** The part of the catalogue that is the back office's own: the same arguments, the same answer, nothing kept. */
export abstract class UncachedCatalog extends EventEmitter<CatalogEvents> {
  readonly getTitleById = passOn('getTitleById');
  readonly getEpisodeById = passOn('getEpisodeById');
  readonly getReelById = passOn('getReelById');
  readonly getLiveEventById = passOn('getLiveEventById');
  readonly getSportEventById = passOn('getSportEventById');
  readonly getSoftlinkTitle = passOn('getSoftlinkTitle');
  readonly getSoftlinkCategory = passOn('getSoftlinkCategory');
  readonly updateMedia = passOn('updateMedia');

  readonly getSeriesById = passOn('getSeriesById');
  readonly getSeriesSeasonsById = passOn('getSeriesSeasonsById');
  readonly getSeriesEpisodesById = passOn('getSeriesEpisodesById');
  readonly getEpisodesFromSeasons = passOn('getEpisodesFromSeasons');
  readonly getRecommendedEpisode = passOn('getRecommendedEpisode');
  readonly getLastViewedEpisodes = passOn('getLastViewedEpisodes');
  readonly getContinueWatching = passOn('getContinueWatching');

  readonly getAvailableVODSortOptions = passOn('getAvailableVODSortOptions');
  readonly getSwimlaneDynamicTitle = passOn('getSwimlaneDynamicTitle');

  readonly getProducts = passOn('getProducts');
  readonly getProductById = passOn('getProductById');
  readonly getProductContents = passOn('getProductContents');
  readonly getOrderById = passOn('getOrderById');
  readonly getOrderList = passOn('getOrderList');
  readonly cancelOrder = passOn('cancelOrder');
  readonly unsubscribe = passOn('unsubscribe');
}
