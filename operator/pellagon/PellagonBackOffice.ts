/*
 * Answers three groups of requests: those to the sign-in portal, the commands, and those for
 * recordings. One instance owns the sessions, tokens and leases, so a token that a command hands
 * out can be recognised when recordings are asked for or when a DRM token is matched to a device.
 * A command passes through fixed stages: sign-in names first, then the session, then its device,
 * and only then the handler. Whatever is turned away leaves as a thrown Refusal, which the caller
 * has to turn into a reply.
 */
import { HttpStatus, RequestHeadersKeys } from '../../src/backoffice/core/http/httpVocabulary';
import type { CommandName } from '../../src/backoffice/pellagon/protocol/commands';
import type { RecordingEndpoints, SignInPortalEndpoints } from '../../src/backoffice/pellagon/protocol/portalEndpoints';
import { QdxAuthServiceName, QdxError } from '../../src/backoffice/pellagon/protocol/vocabulary';
import type { AccountDirectory, AccountRecord } from '../AccountDirectory';
import type { Catalogue } from '../catalogue/Catalogue';
import type { Clock } from '../clock';
import { CLIENT_ID, COMMANDS_PATH } from '../deployment';
import type { Households } from '../household/Households';
import type { Reply } from '../reply';
import type { EndpointMatch } from '../server/endpointRouting';
import { callHandler } from '../server/endpointRouting';
import { jsonReply, Refusal } from '../server/jsonReply';
import type { JsonRecord, OperatorRequest } from '../server/request';
import { findHeader, jsonBodyOf } from '../server/request';
import type { Shop } from '../shop/Shop';
import type { SetTopBoxes } from '../signIn/SetTopBoxes';
import { Access } from './Access';
import type { CommandHandlers, SignInCommandName, Viewing } from './call';
import { accountCommands } from './commands/account';
import { leaseCommands } from './commands/leases';
import { onDemandCommands } from './commands/onDemand';
import { readSessionId, signInCommands } from './commands/signIn';
import { televisionCommands } from './commands/television';
import type { OpenLease } from './Leases';
import { Leases } from './Leases';
import { recordingHandlers } from './recordingPortal';
import { findDevice, refuseUnlessClient, signInPortalHandlers } from './signInPortal';

/**
 * The type asks for each command name outside the sign-in ones, so a handler that is left out
 * stops compilation. If two groups had the same name, the later spread would win.
 */
const COMMANDS: CommandHandlers = {
  ...accountCommands,
  ...leaseCommands,
  ...onDemandCommands,
  ...televisionCommands,
};

interface Options {
  readonly origin: string;
  /** Where its clients report, and how often. */
  readonly kvoEndpoint: JsonRecord;
  readonly clientPassword: string;
  readonly clock: Clock;
  readonly catalogue: Catalogue;
  readonly shop: Shop;
  readonly accounts: AccountDirectory;
  readonly households: Households;
  readonly boxes: SetTopBoxes;
}

/** Pellagon's services: a portal where devices sign in, one address for all commands, and recordings. */
export class PellagonBackOffice {
  readonly access = new Access();
  readonly leases = new Leases();
  private readonly clientAuthorization: string;

  constructor(private readonly options: Options) {
    // Worked out once, since the password doesn't change during the life of this object. btoa
    // takes only characters up to U+00FF and throws on others, which would stop the construction.
    this.clientAuthorization = `Basic ${btoa(`${CLIENT_ID}:${options.clientPassword}`)}`;
  }

  async answerPortal(match: EndpointMatch<typeof SignInPortalEndpoints>, request: OperatorRequest): Promise<Reply> {
    refuseUnlessClient(request, this.clientAuthorization);
    const commandsUrl = this.options.origin + COMMANDS_PATH;
    const call = { ...this.options, request, access: this.access, commandsUrl };
    return jsonReply(await callHandler(signInPortalHandlers, match, call));
  }

  answerCommand(name: CommandName | undefined, request: OperatorRequest): Reply {
    const { clock, households } = this.options;
    const { access, leases } = this;
    // Read once, so that the session, the rights of the household and the leases are all judged at
    // the same moment.
    const nowMs = clock.nowMs();
    // Has to come before the session check: a login has no session yet, and a logout should
    // succeed even where the session has run out.
    if (name && isSignIn(name)) return signInCommands[name]({ ...this.options, request, access, nowMs });

    const session = access.resumeSession(readSessionId(request), nowMs);
    // A device that was removed is signed out by that.
    const device = session && findDevice(this.options, session.deviceId);
    // Without a session the device is undefined too, so this one test covers both cases and lets
    // the session be read below. An unknown command is therefore told apart only for devices that
    // are signed in; others get Unauthorized whatever the name.
    if (!device) throw new Refusal(HttpStatus.Unauthorized, 'No session');
    const handle = name && COMMANDS[name];
    if (!handle) throw new Refusal(HttpStatus.NotFound, 'No such command');
    const { account, deviceId } = session;
    const answer = handle({
      ...this.viewingOf(account, nowMs),
      access,
      leases,
      deviceId,
      whereabouts: households.whereabouts,
      query: request.query,
      // Read on demand: a body that can't be parsed matters only to the commands that ask for it.
      readBody: () => jsonBodyOf(request),
    });
    // A handler that returns undefined adds nothing and leaves the bare success. Its fields are
    // spread last, so one called status or message would replace those given here.
    return jsonReply({ status: QdxError.Success, message: 'Success', ...answer });
  }

  listLeases(): OpenLease[] {
    return this.leases.list(this.options.clock.nowMs());
  }

  /** Whether the token was handed out to the household of this device. */
  isDeviceOf(deviceId: string, drmToken: string): boolean {
    const owner = this.access.findTokenOwner(drmToken, QdxAuthServiceName.DrmToken, this.options.clock.nowMs());
    // Without the first test, an unknown token and an unknown device would both give undefined and
    // count as a match. Accounts are compared as objects, not by id, so both lookups must lead to
    // the same record.
    return owner !== undefined && findDevice(this.options, deviceId)?.household.account === owner;
  }

  async answerRecordings(match: EndpointMatch<typeof RecordingEndpoints>, request: OperatorRequest): Promise<Reply> {
    const nowMs = this.options.clock.nowMs();
    const token = findHeader(request, RequestHeadersKeys.XPellagonAuthToken);
    const account = this.access.findTokenOwner(token, QdxAuthServiceName.NDvrService, nowMs);
    if (!account) throw new Refusal(HttpStatus.Unauthorized, 'No valid token');
    // The search stands at an address of its own, for which a token isn't enough.
    if (match.name === 'search_ndvr') refuseUnlessClient(request, this.clientAuthorization);
    // The account in the path goes before the one in the query, which counts only if the path has
    // none. If neither is there, null differs from the id and the request is refused.
    if ((match.values.account ?? request.query.get('accountId')) !== account.id) {
      throw new Refusal(HttpStatus.Forbidden, 'Another account');
    }
    return jsonReply(await callHandler(recordingHandlers, match, { ...this.viewingOf(account, nowMs), request }));
  }

  /**
   * Shared by commands and recordings, so that both see the household of an account in the same
   * way.
   */
  private viewingOf(account: AccountRecord, nowMs: number): Viewing {
    const { origin, kvoEndpoint, catalogue, shop, households } = this.options;
    return {
      origin,
      kvoEndpoint,
      catalogue,
      shop,
      household: households.of(account),
      language: account.language,
      nowMs,
    };
  }
}

/**
 * Also narrows the type: the names that remain after this test in answerCommand are just the keys
 * of COMMANDS.
 */
function isSignIn(name: CommandName): name is SignInCommandName {
  return name in signInCommands;
}
