/*
 * Checks a parsed body against the types of the KVO events, field by field. The exported assertion
 * hands the value and an empty path to a list check, which looks at the `eventType` inside
 * `common` of each entry and picks one of three field tables by it. The tables share one
 * description of `common`, and the path is handed on with each entry so that a misfit can be named
 * by its place.
 */
import type {
  KvoCommonFields,
  KvoEvent,
  KvoOpsReport,
  KvoPlaybackReport,
  KvoSearchReport,
} from '../../src/reporting/kvo/kvoProtocol';
import {
  KvoEventType,
  KvoOpsEvent,
  KvoPlaybackEvent,
  KvoRebootReason,
  KvoSearchEvent,
  KvoSearchRequestOrigin,
} from '../../src/reporting/kvo/kvoProtocol';
import { isRecord } from '../server/request';
import { fields, length, listOf, member, moment, name, number, one, optional, text, whole } from './checks';

export function checkKvoPackage(json: unknown): asserts json is KvoEvent[] {
  // `PACKAGE` is a constant declared further down, so this may be called only after the module has
  // finished loading.
  PACKAGE(json, '');
}

const common = fields<KvoCommonFields>({
  kvoVersion: name,
  version: name,
  deviceID: name,
  opName: name,
  devMan: text,
  devModel: text,
  devOSType: text,
  devOSVer: text,
  timezone: one('a number as text', (value) => typeof value === 'string' && Number.isFinite(Number.parseFloat(value))),
  seqNum: whole,
  eventType: member(KvoEventType),
  datetime: moment,
});

/**
 * Takes 1280x720, but neither 0x720 nor 1280X720 nor a size with blanks.
 */
const resolution = one('a size', (value) => typeof value === 'string' && /^[1-9]\d*x[1-9]\d*$/.test(value));

/**
 * The event type is left out beside `common`, as it is already one of the common fields.
 */
type EventOf<Report> = { readonly common: KvoCommonFields } & Omit<Report, 'eventType'>;

const PLAYBACK = fields<EventOf<KvoPlaybackReport>>({
  common,
  event: member(KvoPlaybackEvent),
  playbackDur: optional(length),
  playbackErrorCode: optional(whole),
  stationID: optional(name),
  tmsID: text,
  tmsTitle: text,
  tmsDate: optional(one('a day', (value) => typeof value === 'string' && /^\d{8}$/.test(value))),
  airDate: optional(length),
  startProfile: optional(resolution),
  highestProfile: optional(resolution),
  profileSwitchTime: optional(length),
});

const SEARCH = fields<EventOf<KvoSearchReport>>({
  common,
  event: member(KvoSearchEvent),
  searchText: optional(name),
  keywordType: optional(name),
  requestOrigin: optional(member(KvoSearchRequestOrigin)),
  resultCount: optional(length),
  searchTime: length,
  tmsID: optional(name),
  tmsTitle: optional(text),
});

const OPS = fields<EventOf<KvoOpsReport>>({
  common,
  event: member(KvoOpsEvent),
  timeReboot: optional(number),
  rebootReason: optional(member(KvoRebootReason)),
});

const PACKAGE = listOf((event, path) => {
  // An entry without a readable `common` yields no event type and goes on to `PLAYBACK`, instead
  // of failing here.
  const { eventType } = isRecord(event) && isRecord(event.common) ? event.common : {};
  if (eventType === KvoEventType.Search) SEARCH(event, path);
  else if (eventType === KvoEventType.Ops) OPS(event, path);
  else PLAYBACK(event, path);
});
