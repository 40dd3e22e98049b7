import { HttpStatus } from '../../src/backoffice/core/http/httpVocabulary';
import type {
  AnalyticsPackage,
  AnalyticsPayloadEvent,
  ApplicationPayloadEvent,
  FeedbackPayloadEvent,
  SessionRunLogItem,
  ViewershipPayloadEvent,
} from '../../src/backoffice/transport/protocol/reports';
import {
  ANALYTICS_PROTOCOL_VERSION,
  ApplicationEventType,
  AssetType,
  DistributionType,
  EventType,
  SessionRunLogAssetPlayed,
  SessionRunLogPlaybackMode,
  SessionRunLogStopReason,
} from '../../src/backoffice/transport/protocol/reports';
import { ZorvanDeviceType } from '../../src/platform/ZorvanDeviceType';
import { Refusal } from '../server/jsonReply';
import { isRecord } from '../server/request';

/** Throws a refusal that names the field. */
type Check = (value: unknown, path: string) => void;

/** A field that the client may send and that has no check does not compile. */
type Checks<Sent> = { readonly [Name in keyof Required<Sent>]: Check };

export function checkPackage(json: unknown): asserts json is AnalyticsPackage {
  PACKAGE(json, '');
}

const one =
  (what: string, isRight: (value: unknown) => boolean): Check =>
  (value, path) => {
    if (!isRight(value)) throw refuse(path, `expected ${what}`);
  };

const text = one('a text', (value) => typeof value === 'string');
const name = one('a text that is not empty', (value) => typeof value === 'string' && value !== '');
const number = one('a number', Number.isFinite);
const whole = one('a whole number', Number.isSafeInteger);
const length = one('a whole number from 0', (value) => Number.isSafeInteger(value) && Number(value) >= 0);
const moment = one(
  'a time in UTC with milliseconds',
  (value) => typeof value === 'string' && !Number.isNaN(Date.parse(value)) && new Date(value).toISOString() === value,
);
const record = one('a record', isRecord);
const timezone = one('the name of a time zone', isTimezone);

function member(...vocabularies: readonly object[]): Check {
  const known = vocabularies.flatMap((vocabulary) => Object.values(vocabulary));
  return one(`one of ${known.join(', ')}`, (value) => known.includes(value));
}

const optional =
  (check: Check): Check =>
  (value, path) =>
    value === undefined || check(value, path);

const orNull =
  (check: Check): Check =>
  (value, path) =>
    value === null || check(value, path);

const listOf =
  (check: Check): Check =>
  (value, path) => {
    if (!Array.isArray(value) || value.length === 0) throw refuse(path, 'expected a list that is not empty');
    for (const [index, item] of value.entries()) check(item, `${path}[${index}]`);
  };

function fields<Sent>(checks: Checks<Sent>): Check {
  const known = new Map<string, Check>(Object.entries(checks));
  return (value, path) => {
    if (!isRecord(value)) throw refuse(path || 'the package', 'expected a record');
    const pathOf = (field: string) => (path ? `${path}.${field}` : field);
    for (const field of Object.keys(value)) if (!known.has(field)) throw refuse(pathOf(field), 'is not known');
    for (const [field, check] of known) check(value[field], pathOf(field));
  };
}

const EVENT: Checks<AnalyticsPayloadEvent> = { eventId: name, eventTimestamp: length, profileId: text };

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
  viewershipEvent: optional(
    listOf(
      fields<ViewershipPayloadEvent>({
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
        contentLocation: text,
        sessionRunLog: listOf(
          fields<SessionRunLogItem>({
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
          }),
        ),
      }),
    ),
  ),
  appEvents: optional(
    listOf(fields<ApplicationPayloadEvent>({ ...EVENT, appEventType: member(ApplicationEventType), data: record })),
  ),
  feedback: optional(listOf(fields<FeedbackPayloadEvent>({ ...EVENT, feedbackKey: name, feedbackFreeText: text }))),
});

function isTimezone(value: unknown): boolean {
  try {
    return typeof value === 'string' && Boolean(new Intl.DateTimeFormat('en', { timeZone: value }));
  } catch {
    return false;
  }
}

function refuse(path: string, problem: string): Refusal {
  return new Refusal(HttpStatus.BadRequest, `${path}: ${problem}`);
}
