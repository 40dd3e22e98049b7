import type { MediaObject } from '../../../model/media/MediaObject';

export const isSameMedia = (media: MediaObject, other: MediaObject) => media.id === other.id;
