import { getRandomString } from '../../core/random';
import { MediaObject } from './MediaObject';
import { MediaType } from './mediaTypes';

/** Stands in for an item of a kind that the client can't show. */
export class InvalidMedia extends MediaObject {
  constructor(id = `${MediaType.InvalidMedia}-${getRandomString(8)}`, name: string = MediaType.InvalidMedia) {
    super(id, name);
  }

  getType(): MediaType {
    return MediaType.InvalidMedia;
  }

  getPlayable(): undefined {
    return undefined;
  }

  override isRestricted(): boolean {
    return false;
  }
}
