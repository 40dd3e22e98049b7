/*
 * Compares what clients have reported with what the operator has seen itself, and returns each
 * contradiction as a sentence. `judge` first makes one ordered list of the reports and gives each
 * to the sitting nearest to it. Senders and run logs are then judged by themselves, while times,
 * places and advertisements are judged for each sitting with its reports. Nothing is kept between
 * calls. The rules for times rely on reports sorted by their start, and comparisons allow some
 * seconds of tolerance, as both sides measure on their own.
 */
import type { SessionRunLogItem, ViewershipPayloadEvent } from '../../src/reporting/protocol/reports';
import {
  AssetType,
  EventType,
  SessionRunLogAssetPlayed,
  SessionRunLogPlaybackMode,
} from '../../src/reporting/protocol/reports';
import { timeOfDay } from '../clock';
import type { Reported } from './Collector';
import type { Sitting, Stretch, Testimony } from './sittings';

const TOLERANCE_MS = 2000;
const TOLERANCE_S = TOLERANCE_MS / 1000;

/** Both places of a segment may be a second old, and of a picture that stood still a page that hung may miss two. */
const PACE_TOLERANCE_MS = 4000;

/** From the last package of a page that is closed to the next start of the application. */
const RESTART_MS = 5000;

/** The client was killed, and only its next start has closed the report. */
const KILLED = 950;

/** The first two go out together, in any order. */
const STAGES_OF_SPOT: Readonly<Record<string, number>> = {
  impression: 0,
  start: 0,
  firstQuartile: 1,
  midpoint: 2,
  thirdQuartile: 3,
  complete: 4,
};

const { Play, SkipFwd, SkipBack, FastForward, Rewind } = SessionRunLogPlaybackMode;
/**
 * Each of them lets an advertisement begin anew, so `judgeSpots` allows one more round of its
 * events.
 */
const MOVES: readonly SessionRunLogPlaybackMode[] = [SkipFwd, SkipBack, FastForward, Rewind];

export interface VerdictOptions {
  /** Channels play in previews too, which nobody can tell from what is watched, and which aren't reported. */
  readonly besidePreviews?: boolean;
}

/**
 * The account comes from the package, as the event itself names only a profile.
 */
type Report = ViewershipPayloadEvent & { readonly accountId: string };

/** What is wrong with the reports, as sentences. Nothing: they say what was done. */
export function judge(
  seen: Testimony,
  reported: Pick<Reported, 'packages' | 'refusals'>,
  { besidePreviews = false }: VerdictOptions = {},
): string[] {
  const reports = readReports(reported);
  // Each sitting starts with an empty list, so those without a report are judged too.
  const bySitting = new Map<Sitting, Report[]>(seen.sittings.map((sitting) => [sitting, []]));
  const faults = reported.refusals.map((reason) => `A package was refused: ${reason}`);
  for (const report of reports) {
    const sitting = findSitting(seen.sittings, report);
    if (sitting) bySitting.get(sitting)?.push(report);
    // Without a picture there was nothing to watch.
    else if (report.startUpTime !== undefined) faults.push(`${nameReport(report)} was reported, and nobody watched it`);
  }
  return [
    ...faults,
    ...judgeSenders(seen, reported),
    ...reports.flatMap(judgeRunLog),
    ...[...bySitting].flatMap(([sitting, own]) => [
      ...own.flatMap((report) => judgeIndexes(seen, sitting, report)),
      ...(sitting.isCounted ? judgeTimes(seen, sitting, own, besidePreviews && sitting.streamStartMs === 0) : []),
      ...judgeSpots(seen, sitting, own),
    ]),
  ];
}

/** What was sent twice counts once here. */
function readReports({ packages }: Pick<Reported, 'packages'>): Report[] {
  // The list of viewings may be absent from a package that brings only other events.
  const reports = packages.flatMap(({ accountId, content }) =>
    (content.viewershipEvent ?? []).map((event): Report => ({ ...event, accountId })),
  );
  // Of two reports with the same id the later one stays. The order by start is needed by
  // `judgeTimes`, which takes the first, the last and the neighbours from it.
  return [...new Map(reports.map((report) => [report.eventId, report])).values()].sort(
    (first, second) => first.eventTimestamp - second.eventTimestamp,
  );
}

function judgeSenders({ signInsMs }: Testimony, { packages }: Pick<Reported, 'packages'>): string[] {
  const faults: string[] = [];
  // The ids that came in a package whose answer surely arrived. Only after that is the same id a
  // fault.
  const settled = new Set<string>();
  // The order of the packages matters: an unsure one may be followed by a repeat, but not the
  // other way round.
  for (const { profileIds, isAnswerUnsure, receivedMs, content } of packages) {
    // Nor does a page hear the answer that is closed meanwhile.
    const isUnsure =
      isAnswerUnsure || signInsMs.some((signInMs) => receivedMs < signInMs && signInMs < receivedMs + RESTART_MS);
    for (const { eventId, profileId } of [
      ...(content.viewershipEvent ?? []),
      ...(content.appEvents ?? []),
      ...(content.feedback ?? []),
    ]) {
      if (settled.has(eventId)) faults.push(`The event ${eventId} was sent twice`);
      // An unsure package leaves its ids open, so the next sending is free and the one after that
      // is not, if the second was answered.
      if (!isUnsure) settled.add(eventId);
      // Passed over if the event names no profile, or if the profiles of the account aren't known.
      if (profileId && profileIds && !profileIds.includes(profileId)) {
        faults.push(`The event ${eventId} tells of ${profileId}, who belongs to another account`);
      }
    }
  }
  return faults;
}

function findSitting(sittings: readonly Sitting[], report: Report): Sitting | undefined {
  // A report without a picture has no start-up time. Then its whole duration counts as the wait,
  // so its stream may have been counted at any moment of it.
  const { eventTimestamp, duration, startUpTime = duration, accountId, assetId, epgEventId, epgStationId } = report;
  // Empty ids are dropped. Otherwise an empty one would match each sitting without a channel,
  // whose `channelId` is read as '' below.
  const subjects = [assetId, epgEventId, epgStationId].filter(Boolean);
  // Zero if the report begins within the sitting, or no more than its start-up time before it. A
  // report from second 0 with 300 ms of start-up is 4700 ms away from a sitting that began at
  // second 5, and with 6000 ms it is 0. A sitting without an end reaches on for good.
  const distanceTo = ({ startMs, endMs = Number.POSITIVE_INFINITY }: Sitting) =>
    Math.max(startMs - eventTimestamp - startUpTime, eventTimestamp - endMs, 0);
  // The account has to agree only where the stream is counted. If several are equally near, as
  // with two tabs, the one whose start is closest to that of the report wins.
  const [nearest] = sittings
    .filter((sitting) => !sitting.isCounted || sitting.accountId === accountId)
    .filter((sitting) => subjects.includes(sitting.assetId) || subjects.includes(sitting.channelId ?? ''))
    .filter((sitting) => distanceTo(sitting) <= TOLERANCE_MS)
    .sort(
      (first, second) =>
        distanceTo(first) - distanceTo(second) ||
        Math.abs(first.startMs - eventTimestamp) - Math.abs(second.startMs - eventTimestamp),
    );
  return nearest;
}

function judgeTimes(seen: Testimony, sitting: Sitting, reports: readonly Report[], hasPreviews: boolean): string[] {
  const { assetId, startMs, endMs, lastFetchedMs } = sitting;
  const [first] = reports;
  const last = reports.at(-1);
  // Nobody reported this sitting. That is a fault only if it is over, lasted at least 2 s and
  // can't have been a preview.
  if (!first || !last) {
    // Without an end it counts as over once somebody has signed in after its last fetch.
    const isOver = endMs !== undefined || seen.signInsMs.some((signInMs) => signInMs > lastFetchedMs);
    // If the end is unknown, the last fetch stands in for it.
    const lengthMs = (endMs ?? lastFetchedMs) - startMs;
    if (!isOver || hasPreviews || lengthMs < TOLERANCE_MS) return [];
    return [`${assetId} was watched from ${timeOfDay(startMs)} for ${seconds(lengthMs)}, and nobody reported it`];
  }

  const faults: string[] = [];
  // A slow start is counted late, but before its first picture.
  if (!hasPreviews && first.eventTimestamp > startMs + TOLERANCE_MS) {
    faults.push(
      `${assetId} was watched from ${timeOfDay(startMs)}, and reported from ${timeOfDay(first.eventTimestamp)}`,
    );
  }
  // The slice begins with the second report, so `reports[index]` is the one before.
  for (const [index, report] of reports.slice(1).entries()) {
    // Negative if the two overlap. An overlap beyond 2 s is a fault for each kind of stream, but a
    // gap only for those that have a `streamStartMs`.
    const gapMs = report.eventTimestamp - endOf(reports[index] as Report);
    if (gapMs < -TOLERANCE_MS) faults.push(`${nameReport(report)} was reported while another report went on`);
    // The end of a film may stand on the screen for a while.
    if (gapMs > TOLERANCE_MS && sitting.streamStartMs !== undefined) {
      faults.push(`${nameReport(report)} comes ${seconds(gapMs)} after the report before it`);
    }
  }
  // Its end is no more than a guess, so it isn't compared with the end of the sitting.
  if (last.errorCode === KILLED) return faults;
  const reportedEndMs = endOf(last);
  // A closed tab says only at its next start that its stream has ended.
  const nextSignInMs = seen.signInsMs.find((signInMs) => reportedEndMs < signInMs && signInMs <= (endMs ?? signInMs));
  // With a report until second 12, a sign-in at 89 and a stream that ended at 90, the viewer has
  // left, so the 78 s between the two ends are no fault.
  const hasLeft = nextSignInMs !== undefined;
  // From then on the next page may have fetched it, for a preview.
  if (hasLeft && lastFetchedMs > nextSignInMs) return faults;
  // Only a plain stop ends report and stream together. In the other cases the stream may go on
  // after the report.
  const isStop = last.eventType === EventType.StopPlayback && endMs !== undefined && !hasLeft;
  // A stop must be near the end on both sides. Otherwise the report need only reach the last
  // fetch: one that ends at second 12 is at fault if something was still fetched at second 50, but
  // not if the stream stayed open until 300.
  if (isStop ? !isNear(reportedEndMs, endMs) : reportedEndMs < lastFetchedMs - TOLERANCE_MS) {
    const until = timeOfDay(isStop ? endMs : lastFetchedMs);
    faults.push(`${assetId} was watched until ${until}, and reported until ${timeOfDay(reportedEndMs)}`);
  }
  return faults;
}

function judgeIndexes(seen: Testimony, sitting: Sitting, report: Report): string[] {
  const { startIndex, stopIndex, assetType, epgEventId, epgStationId } = report;
  // Before its first picture nobody knows where it stands.
  if (startIndex === null || stopIndex === null || report.startUpTime === undefined) return [];
  const name = nameReport(report);
  const faults: string[] = [];
  // A film counts from its own start, so its places need no shift.
  let offsetS = 0;
  if (assetType === AssetType.Live || assetType === AssetType.Tstv) {
    // Either field may name the programme. Without one there is no offset, and the places can't be
    // compared with anything.
    const programme = seen.findProgramme(epgEventId || report.assetId);
    if (!programme) return [`${name} names no programme of the guide`];
    if (programme.channelId !== epgStationId) faults.push(`${name} is not on ${epgStationId || 'no channel'}`);
    const lengthMs = programme.endMs - programme.startMs;
    // The places count from the start of the programme, so its length is the highest that can be
    // right.
    if (stopIndex > lengthMs + TOLERANCE_MS) faults.push(`${name} had ended before its report did`);
    // From the start of the programme to the time of the stream, in seconds. If the stream counts
    // from the epoch, a place of 7 s in a programme becomes its start in epoch seconds plus 7.
    offsetS = (programme.startMs - (sitting.streamStartMs ?? 0)) / 1000;
  }
  // Only the two ends are looked up. What lies between them may have gaps, as after a skip.
  for (const index of [startIndex, stopIndex]) {
    const placeS = index / 1000 + offsetS;
    if (!sitting.fetched.some((stretch) => holds(stretch, placeS))) {
      faults.push(`${name} is reported at ${seconds(index)}, which was never fetched`);
    }
  }
  // A bookmark from clearly before the end of the report belongs to an earlier moment and says
  // nothing about where it stopped.
  const bookmark = seen.bookmarks.find(
    ({ accountId, assetId, savedMs }) =>
      accountId === report.accountId && assetId === report.assetId && savedMs >= endOf(report) - TOLERANCE_MS,
  );
  // A later sitting with the same title may have moved the bookmark on, so then it isn't compared.
  const isLatest = !seen.sittings.some(({ assetId, startMs }) => assetId === report.assetId && startMs > endOf(report));
  if (bookmark && isLatest && report.eventType === EventType.StopPlayback) {
    // The bookmark is in seconds and the report in milliseconds.
    if (!isNear(bookmark.progressS * 1000, stopIndex)) {
      faults.push(`${name} was left at ${bookmark.progressS} s, and is reported until ${seconds(stopIndex)}`);
    }
  }
  return faults;
}

function judgeRunLog(report: Report): string[] {
  const { sessionRunLog: items, eventTimestamp, eventType, errorCode, startIndex, stopIndex } = report;
  const name = `The run log of ${nameReport(report)}`;
  const [first] = items;
  const last = items.at(-1);
  // The rules below need a first and a last segment.
  if (!first || !last) return [`${name} is empty`];

  const faults: string[] = [];
  // Both are milliseconds since the epoch, while the rule after it compares places in the content.
  if (!isNear(Date.parse(first.startTime), eventTimestamp)) faults.push(`${name} does not begin with the report`);
  if (startIndex !== null && !isNear(first.startIndex, startIndex)) faults.push(`${name} begins at another place`);
  for (const [index, item] of items.slice(1).entries()) {
    // The slice begins with the second segment, so the same index in the full list gives the one
    // before.
    const before = items[index] ?? first;
    if (!isNear(Date.parse(item.startTime), Date.parse(before.endTime))) {
      faults.push(`${name} has a gap before its "${item.playbackMode}" at ${timeOfDay(Date.parse(item.startTime))}`);
    }
  }
  // Advertisements are left out, so that one between two parts of the film doesn't look like a
  // jump. A pause stays in the chain with an unchanged place, and a skip bridges the distance by
  // its own two indexes.
  const main = items.filter(({ assetPlayed }) => assetPlayed === SessionRunLogAssetPlayed.MAIN);
  for (const [index, item] of main.slice(1).entries()) {
    const from = main[index]?.stopIndex ?? 0;
    if (!isNear(item.startIndex, from)) {
      faults.push(`${name} jumps from ${seconds(from)} to ${seconds(item.startIndex)} without a move`);
    }
  }
  faults.push(...items.flatMap((item) => judgePace(report, item, name)));
  // A segment leaves out its code where a report has null, so both are brought to null before they
  // are compared.
  if (last.stopReason !== eventType || (last.errorCode ?? null) !== errorCode) {
    faults.push(`${name} ends for another reason than the report`);
  }
  // Start, order and reason are judged in any case, but the end only if the client was there to
  // see it.
  if (!hasSeenEnd(report)) return faults;
  if (!isNear(Date.parse(last.endTime), endOf(report))) faults.push(`${name} does not end with the report`);
  const lastPlace = main.at(-1)?.stopIndex;
  if (stopIndex !== null && lastPlace !== undefined && !isNear(lastPlace, stopIndex)) {
    faults.push(`${name} ends at another place`);
  }
  return faults;
}

/** In a second of the evening a second is watched, but for the wait before the picture. */
function judgePace(report: Report, item: SessionRunLogItem, name: string): string[] {
  const { sessionRunLog, startUpTime = 0 } = report;
  const { assetPlayed, playbackMode, speed, startIndex, stopIndex, bufferingTime = 0 } = item;
  const isPlain = assetPlayed === SessionRunLogAssetPlayed.MAIN && playbackMode === Play && speed === 1;
  // Pauses, moves, advertisements and other speeds have another pace. The last segment is left out
  // as well if its end is a guess.
  if (!isPlain || (item === sessionRunLog.at(-1) && !hasSeenEnd(report))) return [];
  // Buffering is in seconds and the start-up time in milliseconds, and only the first segment has
  // the latter. The larger of the two is taken and not their sum, so a wait that is in both isn't
  // taken off twice.
  const waitMs = Math.max(bufferingTime * 1000, item === sessionRunLog[0] ? startUpTime : 0);
  const lengthMs = Date.parse(item.endTime) - Date.parse(item.startTime) - waitMs;
  // A first segment of 12 s with 6 s of start-up leaves 6 s, in which 6 s of film are right, and
  // anything from 2 to 10 s would pass.
  if (report.startUpTime === undefined || isNear(stopIndex - startIndex, lengthMs, PACE_TOLERANCE_MS)) return [];
  return [`${name} has ${seconds(stopIndex - startIndex)} played in ${seconds(lengthMs)}`];
}

/** Otherwise the client was killed or asleep, and the end is a guess. */
function hasSeenEnd({ errorCode, eventType }: Report): boolean {
  return errorCode !== KILLED && eventType !== EventType.BackFromBackground;
}

function judgeSpots({ beacons, sittings }: Testimony, sitting: Sitting, reports: readonly Report[]): string[] {
  const { startMs, assetId } = sitting;
  // A sitting without an end would otherwise take in the events of the next one with the same
  // title.
  const endMs = sitting.endMs ?? findNextStart(sittings, sitting);
  const moveCount = reports
    .flatMap(({ sessionRunLog }) => sessionRunLog)
    .filter(({ playbackMode }) => MOVES.includes(playbackMode)).length;
  return sitting.spots.flatMap(({ id, placeS }) => {
    // Only events with a stage count, in the order of the list, and only those from 2 s before the
    // start to 2 s after the end.
    const events = beacons
      .filter((beacon) => beacon.assetId === assetId && beacon.spotId === id && beacon.event in STAGES_OF_SPOT)
      .filter(({ receivedMs }) => startMs - TOLERANCE_MS <= receivedMs && receivedMs <= endMs + TOLERANCE_MS)
      .map(({ event }) => event);
    const faults: string[] = [];
    // Over a set, so that an event that came three times is named once.
    for (const event of new Set(events)) {
      const count = events.filter((other) => other === event).length;
      // With one move an event may come twice, and without a move once.
      if (count > 1 + moveCount) faults.push(`"${event}" of ${id} was tracked ${count} times`);
    }
    // After a move it begins anew, or is left in the middle.
    if (moveCount > 0) return faults;
    const stages = events.map((event) => STAGES_OF_SPOT[event] ?? 0);
    // Equal stages may follow each other, as `impression` and `start` do. A midpoint with stage 2
    // before a first quartile with stage 1 is out of order.
    if (stages.some((stage, index) => stage < (stages[index - 1] ?? 0))) {
      faults.push(`${id} was tracked out of order: ${events.join(', ')}`);
    }
    // The report must begin at or before the place of the advertisement and stop more than 2 s
    // behind it. One from 0 to 12 s has passed a place at 0 s, but not one at 20 s. A place that
    // is null counts as 0.
    const isPassed = reports.some(
      ({ startIndex, stopIndex }) =>
        Number(startIndex) <= placeS * 1000 && Number(stopIndex) > placeS * 1000 + TOLERANCE_MS,
    );
    const missing = Object.keys(STAGES_OF_SPOT).filter((event) => !events.includes(event));
    if (isPassed && missing.length > 0) faults.push(`${id} was watched, and not tracked: ${missing.join(', ')}`);
    return faults;
  });
}

/** A page that was closed has not said when its stream ended. */
function findNextStart(sittings: readonly Sitting[], { accountId, assetId, startMs }: Sitting): number {
  const later = sittings.filter(
    (other) => other.accountId === accountId && other.assetId === assetId && other.startMs > startMs,
  );
  // The caller adds the tolerance again, so its window closes at the very start of the next
  // sitting. With none later the minimum of nothing is infinite, and the window stays open.
  return Math.min(...later.map((other) => other.startMs - TOLERANCE_MS));
}

function endOf({ eventTimestamp, duration }: Report): number {
  // The duration counts the time of the evening with its pauses, not the film played: 8 s of film
  // with a pause of 4 s last 12 s.
  return eventTimestamp + duration;
}

function isNear(firstMs: number, secondMs: number, toleranceMs = TOLERANCE_MS): boolean {
  return Math.abs(firstMs - secondMs) <= toleranceMs;
}

function holds([from, to]: Stretch, placeS: number): boolean {
  // Stretches are in seconds, unlike the times that `isNear` compares, hence a tolerance of its
  // own.
  return from - TOLERANCE_S <= placeS && placeS <= to + TOLERANCE_S;
}

function nameReport({ assetId, epgEventId, epgStationId, eventTimestamp }: Report): string {
  // A channel has an empty `assetId`, so its programme gives the name, and without that the
  // station.
  return `${assetId || epgEventId || epgStationId} (${timeOfDay(eventTimestamp)})`;
}

function seconds(lengthMs: number): string {
  // Rounded, so a sentence may show equal or even numbers where the exact ones differ: 11,700 ms
  // reads as 12 s.
  return `${Math.round(lengthMs / 1000)} s`;
}
