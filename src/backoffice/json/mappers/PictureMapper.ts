/*
 * Turns an asset's images into Picture objects that are shared between assets, and finds team
 * logos among them. Each picture is looked up by purpose and address, and the finished list is
 * shared as well, so callers must treat both as read-only.
 */
import type { Fields } from '../../../core/lenient';
import { fieldsOf, numberOf, textOf } from '../../../core/lenient';
import { NONE } from '../../../model/media/none';
import { Picture } from '../../../model/pictures/Picture';
import { SharedLists, SharedValues } from '../../core/SharedValues';
import { mapEntries, resourcesOf } from './assetParts';

const TEAM_PREFIX = 'team-';

/** By purpose, then by address. */
const shared = new SharedValues<SharedValues<Picture>>();
const sharedLists = new SharedLists<Picture>();

/** Nothing for an entry without an address, which would be chosen in place of a picture that can be shown. */
function pictureFromJson({ purpose, cdnUrl, metadata }: Fields): Picture | undefined {
  const url = textOf(cdnUrl);
  if (!url) return undefined;
  const type = textOf(purpose);
  return shared
    .get(type, () => new SharedValues())
    .get(url, () => {
      // Sizes are read only when a picture has to be made, and are not part of the key.
      const { width, height } = fieldsOf(metadata);
      return new Picture(type, url, numberOf(width), numberOf(height));
    });
}

export function picturesFromJson(asset: Fields, options?: { readonly filterTeams?: boolean }): readonly Picture[] {
  const images = resourcesOf(asset, 'image');
  // The filter drops purposes such as 'team-0-logo', for callers that show logos with the teams
  // instead.
  const pictures = Array.isArray(images) ? mapEntries(images, pictureFromJson) : NONE;
  return sharedLists.share(
    options?.filterTeams ? pictures.filter(({ type }) => !type.startsWith(TEAM_PREFIX)) : pictures,
  );
}

/**
 * Positions count from 0, so the first team's logo has the type 'team-0-logo'.
 */
export function findTeamLogo(pictures: readonly Picture[], position: number): Picture | undefined {
  return pictures.find(({ type }) => type === `${TEAM_PREFIX}${position}-logo`);
}
