/*
 * Lists an asset's images, each with its purpose, URL and size. The asset's type decides through
 * purposesOf which purposes exist and what kind of picture serves each, and through pictured whose
 * uid, genre and title are used. These are combined into picture subjects, from which the URLs are
 * made, and sports get a crest for each team.
 */
import { Vrx8AssetType } from '../../src/backoffice/json/protocol/vocabulary';
import type { Asset } from '../catalogue/assets';
import type { Language } from '../language';
import { isRightToLeft } from '../language';
import type { PictureKind, PictureSubject, Size } from './pictureSource';
import { ORIGINAL_SIZES, pictureSourceUrl } from './pictureSource';

/**
 * From the purpose named in the output to the kind of picture that serves it.
 */
type Purposes = Readonly<Record<string, PictureKind>>;

export interface AssetImage {
  readonly purpose: string;
  readonly cdnUrl: string;
  readonly metadata: Size;
}

/** What they are for is in the picture schema of the remote definition. */
const EVENT_PURPOSES: Purposes = { 'Banner-L1': 'still', Iconic: 'backdrop', 'Banner-L2': 'banner' };
const TITLE_PURPOSES: Purposes = { boxcover: 'still', poster: 'poster', ...EVENT_PURPOSES };
const SERIES_PURPOSES: Purposes = { landscape: 'still', portrait: 'poster', ...EVENT_PURPOSES };
/**
 * Meant to be passed as the purposes argument, since purposesOf doesn't return it.
 */
export const CTA_PURPOSES: Purposes = { ...TITLE_PURPOSES, cta: 'still' };

export function assetImages(
  asset: Asset,
  origin: string,
  language: Language,
  purposes = purposesOf(asset),
): AssetImage[] {
  const fault = 'pictureFault' in asset ? asset.pictureFault : undefined;
  // 'none' leaves the asset without images, team crests included. Another fault replaces the kind
  // in each URL, while the metadata still gives the size of the intended kind.
  if (fault === 'none') return [];

  const image = (purpose: string, subject: PictureSubject) => ({
    purpose,
    cdnUrl: pictureSourceUrl(origin, { ...subject, kind: fault ?? subject.kind }),
    metadata: ORIGINAL_SIZES[subject.kind],
  });

  // The purposes come from the asset itself, but seed, genre and title from the one it borrows
  // from, so an event shares its programme's seed.
  const { uid, genre, title } = pictured(asset);
  const own = Object.entries(purposes).map(([purpose, kind]) => {
    // Only lettered kinds get a title, so a still has the same subject in every language.
    const isLettered = kind === 'poster' || kind === 'logo';
    const isMirrored = kind === 'banner' && isRightToLeft(language);
    return image(purpose, {
      kind: isMirrored ? 'mirroredBanner' : kind,
      seed: uid,
      genre,
      title: isLettered ? title[language] : undefined,
    });
  });
  // The English name is the seed, so a crest keeps its colours and pattern while its letter
  // follows the language. The asset itself is tested, so a live event borrowing its match's
  // pictures gets no crests.
  const teamLogos = (asset.type === Vrx8AssetType.Sport ? asset.teams : []).map((team, position) =>
    image(`team-${position}-logo`, { kind: 'crest', seed: team.en, genre, title: team[language] }),
  );
  return [...own, ...teamLogos];
}

function purposesOf(asset: Asset): Purposes {
  switch (asset.type) {
    case Vrx8AssetType.EpgStation:
      // A station without a logo gets nothing, even if it has a backdrop.
      if (!asset.hasLogo) return {};
      return asset.hasBackdrop ? { Logo: 'logo', 'background-horizontal': 'backdrop' } : { Logo: 'logo' };
    case Vrx8AssetType.Series:
    case Vrx8AssetType.Season:
      return SERIES_PURPOSES;
    case Vrx8AssetType.EpgEvent:
    case Vrx8AssetType.LiveEvent:
      return EVENT_PURPOSES;
    case Vrx8AssetType.Reel:
      return { portrait: 'upright' };
    default:
      return TITLE_PURPOSES;
  }
}

/** Some assets borrow the pictures of another. */
function pictured(asset: Asset): Asset {
  // Goes one step only: the asset returned is not looked up again.
  switch (asset.type) {
    case Vrx8AssetType.EpgEvent:
      return asset.programme;
    case Vrx8AssetType.LiveEvent:
      return asset.match;
    case Vrx8AssetType.Season:
      return asset.series;
    case Vrx8AssetType.Reel:
      return asset.film;
    default:
      return asset;
  }
}
