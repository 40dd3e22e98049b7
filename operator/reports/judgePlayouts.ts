/*
 * Compares playbacks that clients reported with sittings that the operator saw, in both
 * directions. The events are first paired into playouts, device by device; then each playout must
 * belong to a sitting, and each counted sitting that has ended must have a playout that ends when
 * it does. All steps add to one list of faults, which is empty when the reports agree.
 */
import type { KvoEvent } from '../../src/reporting/kvo/kvoProtocol';
import { KvoPlaybackEvent } from '../../src/reporting/kvo/kvoProtocol';
import { timeOfDay } from '../clock';
import type { Reported } from './Collector';
import type { Sitting, Testimony } from './sittings';

const TOLERANCE_MS = 2000;

const { PlayoutStarted, PlayoutStopped, PlayoutFailed } = KvoPlaybackEvent;

interface Playout {
  /** Of a channel, that of the programme. */
  readonly mediaId: string;
  readonly startMs: number;
  /** Absent where the page was killed: nobody knows when. */
  endMs?: number;
}

/** What is wrong with what Kvo was told of playbacks, as sentences. */
export function judgePlayouts(seen: Testimony, { kvo, refusals }: Pick<Reported, 'kvo' | 'refusals'>): string[] {
  const faults = refusals.map((reason) => `A package was refused: ${reason}`);
  const playouts = readPlayouts(kvo, faults);
  // A programme is matched by its channel, other content by its own id. A sitting without an end
  // sets no upper limit to the start.
  const isPartOf = ({ assetId, channelId = assetId, startMs, endMs }: Sitting, playout: Playout) =>
    [assetId, channelId].includes(seen.findProgramme(playout.mediaId)?.channelId ?? playout.mediaId) &&
    startMs - TOLERANCE_MS <= playout.startMs &&
    playout.startMs <= (endMs ?? playout.startMs);

  for (const playout of playouts) {
    if (seen.sittings.some((sitting) => isPartOf(sitting, playout))) continue;
    faults.push(`${playout.mediaId} was reported from ${timeOfDay(playout.startMs)}, and nobody watched it`);
  }
  for (const sitting of seen.sittings) {
    const { assetId, startMs, endMs } = sitting;
    if (!sitting.isCounted || endMs === undefined) continue;
    // Playouts are in order of time, so this is the one playing at the end. A channel's sitting
    // can hold several programmes, and only the last should end with it.
    const last = playouts.filter((playout) => isPartOf(sitting, playout)).at(-1);
    if (!last && endMs - startMs > TOLERANCE_MS) {
      faults.push(`${assetId} was watched from ${timeOfDay(startMs)}, and nobody reported it`);
    }
    // A missing playout or an unknown end counts as the sitting's own end, so the difference is 0
    // and no second fault is added.
    if (Math.abs((last?.endMs ?? endMs) - endMs) > TOLERANCE_MS) {
      faults.push(`${assetId} was watched until ${timeOfDay(endMs)}, and reported until another time`);
    }
  }
  return faults;
}

function readPlayouts(events: readonly KvoEvent[], faults: string[]): Playout[] {
  const playouts: Playout[] = [];
  const openByDevice = new Map<string, Playout>();
  // Times in one fixed UTC format sort as text in order of time. Events of the same moment keep
  // the order in which they came.
  const inOrder = [...events].sort((first, second) => first.common.datetime.localeCompare(second.common.datetime));
  // A page that is closed doesn't hear the answer, and the next one sends the same again.
  const known = new Set<string>();
  for (const report of inOrder) {
    const { deviceID, datetime } = report.common;
    // Of the common part only device and time are compared, so a resent event is known again even
    // if other common fields differ.
    const facts = JSON.stringify({ ...report, common: { deviceID, datetime } });
    if (known.has(facts)) continue;
    known.add(facts);
    const timeMs = Date.parse(datetime);
    const open = openByDevice.get(deviceID);
    if (report.event === PlayoutStarted) {
      const playout = { mediaId: report.tmsID, startMs: timeMs };
      // A playout that is still open is replaced here, but stays in the list without an end.
      openByDevice.set(deviceID, playout);
      // The list and the map hold the same object, so an end that is set later shows in both.
      playouts.push(playout);
    } else if (report.event === PlayoutStopped || (report.event === PlayoutFailed && open)) {
      // What was left before its first picture has an end alone.
      if (open?.mediaId !== report.tmsID && Number(report.playbackDur) === 0) continue;
      openByDevice.delete(deviceID);
      if (open?.mediaId !== report.tmsID) faults.push(`${report.tmsID} has ended, and had not begun`);
      else if (Number(report.playbackDur) * 1000 > timeMs - open.startMs + TOLERANCE_MS) {
        // With a start at second 1 and an end at 20, up to 21 s pass, and 25 do not.
        faults.push(`${report.tmsID} was reported for ${report.playbackDur} s, longer than it took`);
      }
      // Without a playback duration the end stays unknown.
      if (open && report.playbackDur !== undefined) open.endMs = timeMs;
    }
  }
  return playouts;
}
