/*
 * Turns the untyped JSON of a control request into a `Trouble`, or throws a `Refusal` that names
 * the field and what was expected there. The service is settled first, because it decides which
 * endpoint names are valid; then come the fault with the fields of its kind, and the optional
 * limits. The result is built field by field, so other members of the JSON don't get into it.
 */
import { CmsEndpoints } from '../../src/backoffice/core/content/contentEndpoints';
import { HttpStatus } from '../../src/backoffice/core/http/httpVocabulary';
import { SignInEndpoints } from '../../src/backoffice/core/sso/deviceCode/deviceCodeRequests';
import { RegistrationEndpoints } from '../../src/backoffice/json/protocol/registrationEndpoints';
import { COMMAND_NAMES } from '../../src/backoffice/pellagon/protocol/commands';
import { RecordingEndpoints, SignInPortalEndpoints } from '../../src/backoffice/pellagon/protocol/portalEndpoints';
import { QUERY_NAMES } from '../../src/backoffice/xml/protocol/queryNames';
import { BackOfficeEndpoints } from '../backOffice/call';
import { Refusal } from '../server/jsonReply';
import type { JsonRecord } from '../server/request';
import { requireText } from '../server/request';
import { STREAM_PARTS } from '../streams/streamSource';
import type { EndpointName, Fault, Trouble } from './trouble';
import { SERVICE_NAMES } from './trouble';

/**
 * Endpoints that carry their service in `api`, by which `isEndpointOf` tells whose they are.
 */
const ENDPOINTS = {
  ...BackOfficeEndpoints,
  ...RegistrationEndpoints,
  ...CmsEndpoints,
  ...SignInEndpoints,
  ...SignInPortalEndpoints,
};
const RECORDING_NAMES = Object.keys(RecordingEndpoints) as readonly (keyof typeof RecordingEndpoints)[];

/** Of services that tell requests apart in their own way, or stand at several addresses. */
const OTHER_NAMES: Readonly<Partial<Record<string, readonly EndpointName[]>>> = {
  streams: STREAM_PARTS,
  quorin: QUERY_NAMES,
  commands: COMMAND_NAMES,
  recordings: RECORDING_NAMES,
};
/**
 * 2147483647 ms, about 24.8 days. Node's timers hold a signed 32-bit delay, and a longer one would
 * fire almost at once instead of late.
 */
const LONGEST_TIMER_MS = 2 ** 31 - 1;

/** Refuses what could never strike: a test with a misspelt trouble would pass without having met any. */
export function troubleFromJson(json: JsonRecord): Trouble {
  const service = json.service === 'all' ? 'all' : SERVICE_NAMES.find((name) => name === json.service);
  if (!service) throw invalid('service', `"all" or one of ${SERVICE_NAMES.join(', ')}`);

  const { endpoint, pathIncludes, times } = json;
  if (endpoint !== undefined && !isEndpointOf(service, endpoint)) throw invalid('endpoint', `one of "${service}"`);

  return {
    ...faultFromJson(json),
    service,
    endpoint,
    pathIncludes: pathIncludes === undefined ? undefined : requireText(pathIncludes, 'pathIncludes'),
    times: times === undefined ? undefined : wholeNumber(json, 'times', 1, Number.MAX_SAFE_INTEGER),
  };
}

function faultFromJson(json: JsonRecord): Fault {
  const { kind, errorCode, message } = json;
  switch (kind) {
    case 'slow':
      return { kind, delayMs: wholeNumber(json, 'delayMs', 0, LONGEST_TIMER_MS) };
    case 'status':
      return {
        kind,
        status: wholeNumber(json, 'status', 200, 599),
        errorCode: errorCode === undefined ? undefined : requireText(errorCode, 'errorCode'),
        message: message === undefined ? undefined : requireText(message, 'message'),
      };
    case 'hang':
    case 'refuse':
    case 'brokenJson':
    case 'page':
    case 'drop':
      // These kinds take no settings, so an `errorCode` or `delayMs` sent along is dropped.
      return { kind };
    case 'lost':
      return { kind, status: wholeNumber(json, 'status', 200, 599) };
    default:
      throw invalid('kind', 'slow, hang, refuse, status, brokenJson, page, drop or lost');
  }
}

function isEndpointOf(service: string, name: unknown): name is EndpointName {
  const others = OTHER_NAMES[service];
  // A service listed in `OTHER_NAMES` is judged by that list alone.
  if (others) return others.some((known) => known === name);
  // "all" accepts a name from `ENDPOINTS` whatever its service; a named service accepts only those
  // whose `api` it is.
  return Object.entries(ENDPOINTS).some(([known, { api }]) => known === name && (service === 'all' || service === api));
}

function wholeNumber(json: JsonRecord, name: string, least: number, most: number): number {
  const value = json[name];
  // Both bounds are included. A missing value, "3", 1.5 and NaN are all refused, with nothing
  // rounded or converted.
  if (typeof value === 'number' && Number.isInteger(value) && least <= value && value <= most) return value;
  throw invalid(name, `a whole number from ${least} to ${most}`);
}

function invalid(name: string, expected: string): Refusal {
  return new Refusal(HttpStatus.BadRequest, `${name}: expected ${expected}`);
}
