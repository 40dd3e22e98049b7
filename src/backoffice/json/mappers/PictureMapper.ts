import type { Fields } from '../../../core/lenient';
import { fieldsOf, numberOf, textOf } from '../../../core/lenient';
import { NONE } from '../../../model/media/none';
import { Picture } from '../../../model/pictures/Picture';
import { mapEntries, resourcesOf } from './assetParts';

const TEAM_PREFIX = 'team-';

/** Nothing for an entry without an address, which would be chosen in place of a picture that can be shown. */
export function pictureFromJson({ purpose, cdnUrl, metadata }: Fields): Picture | undefined {
  const url = textOf(cdnUrl);
  const { width, height } = fieldsOf(metadata);
  return url ? new Picture(textOf(purpose), url, numberOf(width), numberOf(height)) : undefined;
}

export function picturesFromJson(asset: Fields, options?: { readonly filterTeams?: boolean }): readonly Picture[] {
  const images = resourcesOf(asset, 'image');
  const pictures = Array.isArray(images) ? mapEntries(images, pictureFromJson) : NONE;
  return options?.filterTeams ? pictures.filter(({ type }) => !type.startsWith(TEAM_PREFIX)) : pictures;
}

export function findTeamLogo(pictures: readonly Picture[], position: number): Picture | undefined {
  return pictures.find(({ type }) => type === `${TEAM_PREFIX}${position}-logo`);
}
