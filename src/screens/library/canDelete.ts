import type { MediaObject } from '../../model/media/MediaObject';

/** What is locked for the viewer belongs to somebody who may watch it. */
export const canDelete = (media: MediaObject): boolean => !media.isBlocked();
