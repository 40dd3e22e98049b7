import { mw } from '../../core/mw';
import type { PictureFilter, Size } from '../../model/pictures/Picture';
import { PictureMode, PictureType } from '../../model/pictures/Picture';
import type { PictureUrlParams } from '../catalog/pictureUrl';

export interface ChannelData {
  readonly name: string;
  readonly description?: string;
  /** Empty when the channel has no picture. */
  readonly url: string;
}

/** The whole picture, of the orientation of `size`. */
export function getPictureUrl(
  media: PictureUrlParams['media'],
  size: Size,
  filters?: readonly PictureFilter[],
): { readonly uri: string } | null {
  const type = size.width >= size.height ? PictureType.Horizontal : PictureType.Vertical;
  const uri = mw.catalog.getPictureUrl({ media, type, size, mode: PictureMode.FIT, filters });
  return uri ? { uri } : null;
}

export function prepareChannelData({
  channelId,
  ...picture
}: Omit<PictureUrlParams, 'media'> & { readonly channelId: string }): ChannelData | undefined {
  const channel = mw.catalog.getChannelById(channelId);
  if (!channel) return undefined;
  const url = mw.catalog.getPictureUrl({ ...picture, media: channel });
  return { name: channel.name || channel.longName, description: channel.description, url };
}
