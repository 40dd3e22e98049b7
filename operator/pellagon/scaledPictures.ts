import { Vrx8AssetType } from '../../src/backoffice/json/protocol/vocabulary';
import type { Asset } from '../catalogue/assets';
import type { Catalogue } from '../catalogue/Catalogue';
import { assetImages } from '../pictures/assetImages';
import type { PictureKind } from '../pictures/pictureSource';
import { PICTURES_PATH } from '../pictures/pictureSource';

/** Such as "scaled/program/film-12-16x9-360.jpg". What comes before the name may have the numbers of an episode. */
const ADDRESS = /(?<id>[^/]+)-(?<shape>16x9|2x3|4x3)-(?<width>\d+)\.(?:jpg|png)$/;
const EPISODE = /\/season\/(?<season>\d+)(?:\/episode\/(?<number>\d+))?\//;
/** Below it, the episode that stands for its series has the picture of that. */
const ON_DEMAND = '/vod/';

const KINDS: Readonly<Partial<Record<string, PictureKind>>> = { '16x9': 'still', '2x3': 'poster', '4x3': 'logo' };

/** Where the picture service has it, and how wide it is to be. Nothing for what has no picture. */
export function findScaledPicture(catalogue: Catalogue, path: string): { source: string; width: number } | undefined {
  const { id, shape, width } = ADDRESS.exec(path)?.groups ?? {};
  const kind = KINDS[shape ?? ''];
  const asset = id && findPictured(catalogue, id, path);
  if (!kind || !asset || (asset.type === Vrx8AssetType.EpgStation && !asset.hasLogo)) return undefined;
  const [image] = assetImages(asset, '', 'en', { scaled: kind });
  return image && { source: image.cdnUrl.slice(PICTURES_PATH.length), width: Number(width) };
}

function findPictured(catalogue: Catalogue, id: string, path: string): Asset | undefined {
  const { season, number } = EPISODE.exec(path)?.groups ?? {};
  const { seasons, episodes } = catalogue.library;
  if (number) {
    return episodes.find(
      (episode) =>
        episode.season.series.uid === id &&
        episode.season.number === Number(season) &&
        episode.number === Number(number),
    );
  }
  if (season) return seasons.find((one) => one.series.uid === id && one.number === Number(season));
  const asset = catalogue.find(id);
  return asset?.type === Vrx8AssetType.Episode && path.includes(ON_DEMAND) ? asset.season.series : asset;
}
