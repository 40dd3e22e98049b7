import type { MediaObject } from '../../../model/media/MediaObject';
import type { ReelObject } from '../../../model/media/ReelObject';
import { appConfig } from '../../../platform/appConfig';
import { getPageAddress } from '../../../platform/pageAddress';
import { prepareQueryString } from './routeQuery';

/** What stands behind the "#" of the links that viewers share. */
export enum ExternalRoute {
  Asset = 'asset',
  Reel = 'reel',
}

/** Opens its details, in the application where the system knows that the domain belongs to it. */
export function getMediaUrl(media: MediaObject): string {
  return createLink(ExternalRoute.Asset, { id: media.id, type: media.getType(), vendor: media.vendor });
}

export function getReelUrl({ id }: Pick<ReelObject, 'id'>): string {
  return createLink(ExternalRoute.Reel, { id });
}

function createLink(route: ExternalRoute, params: Readonly<Record<string, string>>): string {
  const { associatedDomain, associatedPath = '' } = appConfig.universalLinking;
  const page = associatedDomain ? `https://${associatedDomain}${associatedPath}` : getPageAddress();
  return `${page}#${route}?${prepareQueryString(params)}`;
}
