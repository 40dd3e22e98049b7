import { HttpStatus, RequestHeadersKeys } from '../../src/backoffice/core/http/httpVocabulary';
import type { SignInPortalEndpoints } from '../../src/backoffice/pellagon/protocol/portalEndpoints';
import { RegistrationMessage } from '../../src/backoffice/pellagon/protocol/vocabulary';
import type { AccountDirectory, AccountRecord } from '../AccountDirectory';
import type { Device, Household } from '../household/Household';
import type { Households } from '../household/Households';
import type { Handlers } from '../server/endpointRouting';
import { orNotFound, Refusal } from '../server/jsonReply';
import type { JsonRecord, OperatorRequest } from '../server/request';
import { findHeader, requireText } from '../server/request';
import type { SetTopBoxes } from '../signIn/SetTopBoxes';
import type { Access } from './Access';

export interface PortalCall {
  readonly request: OperatorRequest;
  readonly accounts: AccountDirectory;
  readonly households: Households;
  readonly boxes: SetTopBoxes;
  readonly access: Access;
  /** The address of the command service. */
  readonly commandsUrl: string;
}

type Directory = Pick<PortalCall, 'accounts' | 'households' | 'boxes'>;

const DONE = { message: RegistrationMessage.Success };

/** Whose device it is can be read from its id, since some questions come without any other name. */
export const signInPortalHandlers: Handlers<typeof SignInPortalEndpoints, PortalCall> = {
  getManagedEndpoint({ request, accounts, households, boxes, access, commandsUrl }) {
    const serialNumber = requireText(request.query.get('deviceID'), 'deviceID');
    const account = accounts.findById(boxes.activate(serialNumber)?.id);
    if (!account) throw new Refusal(HttpStatus.Forbidden, 'No such box');
    households.of(account).registerDevice({ uid: serialNumber, name: 'Set-top box' });
    return { account: account.id, url: commandsUrl, user: account.username, authseed: access.getPassword(account) };
  },

  async registerCOAM({ request, accounts, households, access, commandsUrl }) {
    const form = await readForm(request);
    const account = accounts.findByCredentials(form.get('username'), form.get('password'));
    if (!account) throw new Refusal(HttpStatus.Unauthorized, 'Wrong name or password');
    const household = households.of(account);
    const uid = requireText(request.query.get('deviceID'), 'deviceID');
    const device = household.registerDevice({ uid, name: household.devices.get(uid)?.name ?? '' });
    if (!device) return { message: RegistrationMessage.DeviceLimitReached, devices: listDevices(household) };
    return {
      ...DONE,
      account: account.id,
      ...deviceJson(account, device),
      url: commandsUrl,
      username: account.username,
      password: access.getPassword(account),
    };
  },

  /** No two devices of a household have the same. */
  setFriendlyName(call) {
    const { household, device } = requireDevice(call);
    const name = requireText(call.request.query.get('friendlyName'), 'friendlyName');
    const isTaken = [...household.devices.values()].some((other) => other.name === name && other.uid !== device.uid);
    if (isTaken) throw new Refusal(HttpStatus.BadRequest, 'Another device is called so');
    household.registerDevice({ ...device, name });
    return DONE;
  },

  listCOAM: (call) => ({ devices: listDevices(requireDevice(call).household) }),

  removeCOAM(call) {
    const { household, device } = requireDevice(call);
    if (household.removeDevices([device.uid])) return DONE;
    throw new Refusal(HttpStatus.Forbidden, 'No removals left');
  },

  /** For the licence service, which wants to know whose device it is. */
  drmSessionToken(call) {
    const id = requireText(call.request.query.get('deviceID'), 'deviceID');
    requireDevice(call);
    return { sessionID: id };
  },
};

/** The devices of a household have its number in common. Boxes go by their serial numbers alone. */
export function findDevice(
  { accounts, households, boxes }: Directory,
  id: string,
): { household: Household; device: Device } | undefined {
  const [, number, ownId = id] = /^(\d+)__(.+)$/.exec(id) ?? [];
  const account = accounts.findById(number ? `account-${number}` : boxes.findOwner(id)?.id);
  const household = account && households.of(account);
  const device = household?.devices.get(ownId);
  return household && device && { household, device };
}

function requireDevice(call: PortalCall): { household: Household; device: Device } {
  return orNotFound(findDevice(call, call.request.query.get('deviceID') ?? ''), 'device');
}

function listDevices({ account, devices }: Household): JsonRecord[] {
  return Array.from(devices.values(), (device) => deviceJson(account, device));
}

function deviceJson({ id }: AccountRecord, { uid, name }: Device): JsonRecord {
  return { deviceID: `${id.replace(/\D+/, '')}__${uid}`, friendlyName: name || undefined };
}

async function readForm({ body, headers }: OperatorRequest): Promise<FormData> {
  const type = headers['content-type'] ?? '';
  try {
    return await new Response(body, { headers: { [RequestHeadersKeys.ContentType]: type } }).formData();
  } catch {
    throw new Refusal(HttpStatus.BadRequest, 'Expected a form');
  }
}

/** Each portal wants the client's own name and password besides. */
export function refuseUnlessClient(request: OperatorRequest, authorization: string): void {
  if (findHeader(request, RequestHeadersKeys.Authorization) === authorization) return;
  throw new Refusal(HttpStatus.Unauthorized, 'Not a client of this operator');
}
