/*
 * Checks a parsed analytics package against the types of the reporting protocol. The exported
 * assertion starts at the root with an empty path, and nested field tables and list checks carry
 * that path down to the field that doesn't fit. The tables for events and segments are plain
 * objects that are spread into larger ones, and two checks choose their rules only after a look at
 * the value itself.
 */
import { ZorvanDeviceType } from '../../src/platform/ZorvanDeviceType';
import type {
  AnalyticsPackage,
  AnalyticsPayloadEvent,
  ApplicationPayloadEvent,
  FeedbackPayloadEvent,
  SessionRunLogItem,
  ViewershipPayloadEvent,
} from '../../src/reporting/protocol/reports';
import {
  ANALYTICS_PROTOCOL_VERSION,
  ApplicationEventType,
  AssetType,
  DistributionType,
  EventType,
  SessionRunLogAssetPlayed,
  SessionRunLogPlaybackMode,
  SessionRunLogStopReason,
} from '../../src/reporting/protocol/reports';
import { isRecord } from '../server/request';
import type { Check, Checks } from './checks';
import {
  fields,
  length,
  listOf,
  member,
  moment,
  name,
  nothing,
  number,
  optional,
  orNull,
  record,
  text,
  timezone,
  whole,
} from './checks';

export function checkPackage(json: unknown): asserts json is AnalyticsPackage {
  PACKAGE(json, '');
}

/**
 * Spread into the table of each kind of event, so a change here holds for viewings, application
 * events and feedback alike.
 */
const EVENT: Checks<AnalyticsPayloadEvent> = { eventId: name, eventTimestamp: length, profileId: text };

/**
 * The rules for the film itself. A stop reason may come from either enumeration, as the last
 * segment repeats the event type of its report.
 */
const SEGMENT: Checks<SessionRunLogItem> = {
  assetId: text,
  assetPlayed: member(SessionRunLogAssetPlayed),
  adSessionId: optional(text),
  bufferingTime: optional(number),
  playbackMode: member(SessionRunLogPlaybackMode),
  startIndex: whole,
  stopIndex: whole,
  speed: number,
  vastAdIndex: optional(text),
  stopReason: member(SessionRunLogStopReason, EventType),
  startTime: moment,
  endTime: moment,
  errorCode: optional(whole),
};

const checkContent = fields(SEGMENT);
/**
 * An advertisement must name its session and must carry its index, both of which the film may
 * leave out.
 */
const checkAdvertisement = fields<SessionRunLogItem>({ ...SEGMENT, adSessionId: name, vastAdIndex: text });

const checkSegment: Check = (segment, path) => {
  // What is no record is handed to the check for content, so that it is judged there and not
  // skipped.
  const isAdvertisement = isRecord(segment) && segment.assetPlayed === SessionRunLogAssetPlayed.AD;
  (isAdvertisement ? checkAdvertisement : checkContent)(segment, path);
};

/**
 * Only a base: `checkViewing` replaces two of these rules. A replaced key keeps its position among
 * the fields.
 */
const VIEWING: Checks<ViewershipPayloadEvent> = {
  ...EVENT,
  assetId: text,
  assetType: member(AssetType),
  distributionType: member(DistributionType),
  duration: length,
  epgEventId: text,
  epgStationId: text,
  errorCode: orNull(whole),
  eventType: member(EventType),
  LCN: optional(whole),
  startIndex: orNull(whole),
  stopIndex: orNull(whole),
  transactionType: optional(text),
  startUpTime: optional(length),
  playbackSessionId: optional(name),
  contentLocation: name,
  sessionRunLog: listOf(checkSegment),
};

/** It names the channel if no film, and a fault if it has ended by one. */
const checkViewing: Check = (viewing, path) => {
  const { assetId, eventType } = isRecord(viewing) ? viewing : {};
  // Built anew for each viewing, as the rules depend on its values. With `assetId` '' the station
  // must not be empty, and with the event type '003' an `errorCode` of null is refused, since a
  // whole number is expected.
  fields<ViewershipPayloadEvent>({
    ...VIEWING,
    epgStationId: assetId === '' ? name : text,
    errorCode: eventType === EventType.ErrorDuringPlayback ? whole : nothing,
  })(viewing, path);
};

/**
 * The three lists may be absent, but a list that is there must not be empty: a sender leaves out
 * the key instead of sending [].
 */
const PACKAGE = fields<AnalyticsPackage>({
  packageHeader: fields<AnalyticsPackage['packageHeader']>({
    packageId: name,
    packageTimestamp: length,
    timezone,
    appVersion: name,
    deviceType: member(ZorvanDeviceType),
    deviceId: text,
    protocolVersion: member([ANALYTICS_PROTOCOL_VERSION]),
  }),
  viewershipEvent: optional(listOf(checkViewing)),
  appEvents: optional(
    listOf(fields<ApplicationPayloadEvent>({ ...EVENT, appEventType: member(ApplicationEventType), data: record })),
  ),
  feedback: optional(listOf(fields<FeedbackPayloadEvent>({ ...EVENT, feedbackKey: name, feedbackFreeText: text }))),
});
