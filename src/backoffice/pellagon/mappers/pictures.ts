import type { Fields } from '../../../core/lenient';
import { idOf, numberOf, textOf } from '../../../core/lenient';
import { NONE } from '../../../model/media/none';
import type { Size } from '../../../model/pictures/Picture';
import { Picture, PictureType } from '../../../model/pictures/Picture';
import { SharedValues } from '../../core/SharedValues';

interface Shape {
  /** As it stands in an address: "16x9". */
  readonly name: string;
  readonly aspect: number;
  /** In which the service has it, in pixels. */
  readonly widths: readonly number[];
}

const LOGO: Shape = {
  name: '4x3',
  aspect: 4 / 3,
  widths: [36, 43, 48, 56, 72, 74, 84, 86, 94, 108, 113, 126, 129, 144, 151, 160, 172],
};
const TV_POSTER: Shape = {
  name: '16x9',
  aspect: 16 / 9,
  widths: [
    126, 128, 192, 236, 252, 264, 280, 288, 300, 303, 308, 318, 329, 336, 351, 360, 365, 378, 384, 396, 399, 415, 420,
    428, 439, 441, 450, 458, 477, 500, 504, 527, 588, 594, 605, 615, 672, 675, 720, 730, 750, 768, 939, 974, 978, 1080,
    1125, 1230, 1248, 1260, 1440, 1536,
  ],
};
const VOD_LANDSCAPE: Shape = {
  name: '16x9',
  aspect: 16 / 9,
  widths: [
    126, 252, 300, 308, 329, 378, 441, 450, 500, 504, 675, 720, 750, 768, 853, 939, 978, 1080, 1125, 1248, 1260, 1280,
    1440, 1536, 1920,
  ],
};
const VOD_PORTRAIT: Shape = {
  name: '2x3',
  aspect: 2 / 3,
  widths: [
    110, 138, 148, 172, 196, 208, 220, 222, 230, 250, 264, 272, 276, 286, 287, 300, 312, 330, 333, 344, 345, 364, 385,
    416, 440, 450, 675, 750, 1248,
  ],
};

/** Stands for all the widths in which the picture service has it. Its `url` is the path there, without the width. */
export class ScaledPicture extends Picture {
  constructor(
    type: string,
    path: string,
    private readonly shape: Shape,
  ) {
    const width = widestOf(shape);
    super(type, `${path}-${shape.name}`, width, Math.round(width / shape.aspect));
  }

  /** With the smallest width that fills `size`. */
  getPath(size: Size | undefined): string {
    const { widths, aspect } = this.shape;
    const wanted = size && Math.max(size.width, size.height * aspect);
    const width =
      widths.find((offered) => wanted !== undefined && offered >= Math.floor(wanted)) ?? widestOf(this.shape);
    return `${this.url}-${width}.${this.type === PictureType.Logo ? 'png' : 'jpg'}`;
  }
}

/** A programme that is shown a hundred times has one picture. */
const shared = new SharedValues<readonly Picture[]>();

export function channelLogo({ id }: Fields): readonly Picture[] {
  return picturesOf('/scaled/channel_dark', idOf(id), LOGO, PictureType.Logo);
}

export function programmePicture({ posterID }: Fields): readonly Picture[] {
  return picturesOf('/scaled/program', idOf(posterID));
}

export function tvSeriesPicture(seriesId: unknown): readonly Picture[] {
  return picturesOf('/scaled/series', idOf(seriesId));
}

/** Also of a series, which has those of the title that stands for it. */
export function titlePictures({ vendor, id }: Fields): readonly Picture[] {
  return vodPicturesOf(vendor, id, 'poster');
}

export function seasonPictures({ vendor, seriesID, season }: Fields): readonly Picture[] {
  return vodPicturesOf(vendor, seriesID, isNumber(season) ? `season/${season}` : 'poster');
}

export function episodePictures(json: Fields): readonly Picture[] {
  const { vendor, seriesID, season, episodeNum } = json;
  if (!isNumber(season) || !isNumber(episodeNum)) return seasonPictures(json);
  return vodPicturesOf(vendor, seriesID, `season/${season}/episode/${episodeNum}`);
}

/** Season 0 has the specials of a series. */
function isNumber(value: unknown): boolean {
  return numberOf(value, -1) >= 0;
}

function picturesOf(folder: string, key: string, shape = TV_POSTER, type = ''): readonly Picture[] {
  if (!key) return NONE;
  const path = `${folder}/${key}`;
  return shared.get(path, () => [new ScaledPicture(type, path, shape)]);
}

function vodPicturesOf(vendor: unknown, id: unknown, kind: string): readonly Picture[] {
  const key = idOf(id);
  if (!textOf(vendor) || !key) return NONE;
  const folder = `vod/${vendor}/en_US/${kind}/scaled/vod`;
  return [
    new ScaledPicture('', `${folder}/landscape/text/${key}`, VOD_LANDSCAPE),
    new ScaledPicture('', `${folder}/portrait/text/${key}`, VOD_PORTRAIT),
  ];
}

function widestOf({ widths }: Shape): number {
  return widths[widths.length - 1] ?? 0;
}
