/*
 * Reads an asset's calls to action into one flat list of the time ranges in which they show. Each
 * related entry becomes a single Cta, which all ranges of that entry share, and the ranges of all
 * entries are then sorted together.
 */
import type { Fields } from '../../../core/lenient';
import { idOf, numberOf, textOf } from '../../../core/lenient';
import { asNumber } from '../../../core/wire';
import { Cta, CtaRange } from '../../../model/media/Cta';
import { NONE } from '../../../model/media/none';
import { mapEntries, relationOf } from './assetParts';
import { picturesFromJson } from './PictureMapper';
import { genresFromJson } from './taxonomyMapper';

const CTA_PURPOSE = 'cta';

/** Those of all the asset's calls to action, ordered by their start. */
export function ctaRangesFromJson(asset: Fields): readonly CtaRange[] {
  const byCta = mapEntries(relationOf(asset, 'cta'), (entry) => ctaRangesFromCtaJson(ctaFromCtaJson(entry), entry));
  // Ranges starting at 50 and 10 in one entry and at 30 in another come out as 10, 30, 50. flat()
  // makes a new array, so the sort doesn't touch the shared NONE.
  return byCta.length > 0 ? byCta.flat().sort((a, b) => a.displayStartTime - b.displayStartTime) : NONE;
}

function ctaFromCtaJson(entry: Fields): Cta {
  const cta = new Cta(idOf(entry.uid), textOf(entry.title));
  const pictures = picturesFromJson(entry);
  const ownPictures = pictures.filter(({ type }) => type === CTA_PURPOSE);
  cta.duration = numberOf(entry.duration);
  cta.genres = genresFromJson(entry);
  // Pictures with the purpose of a call to action win; if there are none, all pictures are kept.
  cta.pictures = ownPictures.length > 0 ? ownPictures : pictures;
  return cta;
}

/** A range that lacks an end or a start could never show, and is left out. */
function ctaRangesFromCtaJson(cta: Cta, entry: Fields): readonly CtaRange[] {
  return mapEntries(entry.relationAttributes, ({ displayStartTime, displayEndTime }) => {
    const [start, end] = [asNumber(displayStartTime), asNumber(displayEndTime)];
    // Compares with undefined because a start of 0 is valid and a plain truth test would drop it.
    return start !== undefined && end !== undefined ? new CtaRange(cta, start, end) : undefined;
  });
}
