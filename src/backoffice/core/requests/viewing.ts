import type { Vrx8Request } from '../Vrx8Request';
import { requestTo } from '../Vrx8Request';
import { Vrx8Endpoints } from '../wire/endpoints';

export function setBookmark(
  assetId: string,
  profileId: string | undefined,
  positionSeconds: number,
  groupMediaId?: string,
  isWatched?: boolean,
  nextMediaId?: string,
): Vrx8Request {
  return {
    ...requestTo(Vrx8Endpoints.setBookmark, { assetId }),
    queryParams: profileId ? { profileId } : undefined,
    body: JSON.stringify({ progress: Math.floor(positionSeconds), groupMediaId, isWatched, nextMediaId }),
  };
}
