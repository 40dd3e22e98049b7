import { Vrx8AccessStatus, Vrx8AssetType } from '../../src/backoffice/json/protocol/vocabulary';
import type { Asset, GuideEvent } from '../catalogue/assets';
import type { Catalogue } from '../catalogue/Catalogue';
import type { Shop } from '../shop/Shop';
import type { StreamFormat, StreamSubject } from '../streams/streamSource';
import type { Household } from './Household';
import type { ProgrammeRecording } from './recordings';

/** The stream of a programme that has ended runs on into the next, as broadcasts don't keep to the guide. */
const OVERRUN_MS = 10_000;

/** What a player may do with any stream. */
export const TRICK_PLAY = {
  allowPause: true,
  allowSkipForward: true,
  allowSkipBackward: true,
  allowFastForward: true,
  allowRewind: true,
};

interface Viewing {
  readonly household: Household;
  readonly catalogue: Catalogue;
  readonly shop: Shop;
  readonly nowMs: number;
}

export function accessTo(viewing: Viewing, asset: Asset): { status: Vrx8AccessStatus; untilMs?: number } {
  const { catalogue, shop, household, nowMs } = viewing;
  if (asset.type === Vrx8AssetType.EpgStation && asset.isPayPerView) {
    const [match] = catalogue.guide.getEvents(asset, nowMs, nowMs + 1);
    return match ? accessTo(viewing, match) : { status: Vrx8AccessStatus.Unavailable };
  }
  if (shop.getOffers(asset.uid).length > 0) return shop.getAccess(household, asset.uid, nowMs);
  const channel = asset.type === Vrx8AssetType.EpgEvent ? asset.channel : asset;
  const isOpen = channel.type !== Vrx8AssetType.EpgStation || household.hasChannel(channel, nowMs);
  return { status: isOpen ? Vrx8AccessStatus.Available : Vrx8AccessStatus.Unavailable };
}

/** Nothing for a programme outside its catch-up, for a channel that is a link, and for a series: its episodes play. */
export function subjectOf(asset: Asset, nowMs: number): StreamSubject | undefined {
  const id = asset.uid;
  switch (asset.type) {
    case Vrx8AssetType.EpgStation:
      return asset.link
        ? undefined
        : { kind: 'live', id, isRadio: asset.kind === 'radio', isProtected: asset.isProtected };
    case Vrx8AssetType.LiveEvent:
      return { kind: 'live', id, isRadio: false };
    case Vrx8AssetType.EpgEvent:
      return catchUpOf(asset, nowMs);
    case Vrx8AssetType.Movie: {
      const { durationS, isProtected, hasAds, hasSpecialTracks } = asset;
      return { kind: 'onDemand', id, durationS, isProtected, hasAds, hasSpecialTracks };
    }
    case Vrx8AssetType.Series:
    case Vrx8AssetType.Season:
      return undefined;
    default:
      return { kind: 'onDemand', id, durationS: asset.durationS };
  }
}

/** Like catch-up, however long ago the programme was. Nothing for what is only planned, or has failed. */
export function recordedSubjectOf(recording: ProgrammeRecording): StreamSubject | undefined {
  const { event, state, startMs, endMs } = recording;
  if (state === 'planned' || state === 'failed') return undefined;
  return airedSubjectOf(event, startMs, state === 'done' ? endMs : undefined);
}

function catchUpOf(event: GuideEvent, nowMs: number): StreamSubject | undefined {
  const { startMs, endMs, catchUpEndMs = 0 } = event;
  if (nowMs < startMs || nowMs >= catchUpEndMs) return undefined;
  return airedSubjectOf(event, startMs, nowMs < endMs ? undefined : endMs + OVERRUN_MS);
}

/** Without an end it is still on the air. */
function airedSubjectOf({ uid: id, channel }: GuideEvent, startMs: number, endMs?: number): StreamSubject {
  const { isProtected } = channel;
  if (endMs === undefined) return { kind: 'rolling', id, startS: startMs / 1000, isProtected };
  return { kind: 'onDemand', id, durationS: (endMs - startMs) / 1000, isProtected };
}

export function formatOf(asset: Asset): StreamFormat {
  if (asset.type === Vrx8AssetType.EpgEvent) return asset.channel.format;
  if (asset.type === Vrx8AssetType.EpgStation) return asset.format;
  return asset.type === Vrx8AssetType.Movie ? 'dash' : 'hls';
}
