/*
 * Receives the reports that clients send to several services, checks most of them against a
 * schema, and keeps what passes in memory. Each answering method first settles who is asking,
 * where that matters, then parses, checks and stores, in that order, so that a bad body leaves
 * nothing behind. Methods with checks run them through a shared wrapper that notes the reason for
 * a refusal before it throws it on. The lists only grow, and a single getter hands them to whoever
 * judges the reports.
 */
import { HttpStatus, RequestHeadersKeys } from '../../src/backoffice/core/http/httpVocabulary';
import type { ReportEndpoints } from '../../src/backoffice/json/protocol/reportEndpoints';
import type { KvoEvent } from '../../src/reporting/kvo/kvoProtocol';
import { KVO_CONTENT_TYPE } from '../../src/reporting/kvo/kvoProtocol';
import type { AnalyticsPackage } from '../../src/reporting/protocol/reports';
import type { ToolboxPackage } from '../../src/reporting/toolboxProtocol';
import type { AccountRecord } from '../AccountDirectory';
import { GUEST_ID } from '../AccountDirectory';
import type { Clock } from '../clock';
import { TAGS_PATH, YOUBORA_PATH } from '../deployment';
import type { Households } from '../household/Households';
import type { Reply } from '../reply';
import { jsonReply, Refusal } from '../server/jsonReply';
import type { JsonRecord, OperatorRequest } from '../server/request';
import { findHeader, jsonBodyOf } from '../server/request';
import type { Fault } from '../trouble/trouble';
import { checkKvoPackage } from './kvoSchema';
import { checkPackage } from './packageSchema';
import { tagScript } from './tagScript';
import { checkToolboxPackage } from './toolboxSchema';

/**
 * A package that passed its check, with what the operator knew of the sender when it came in.
 */
export interface ReceivedPackage {
  readonly accountId: string;
  /** Of the account. A guest's are known to the device alone. */
  readonly profileIds?: readonly string[];
  readonly receivedMs: number;
  /** The client may not have got the answer, and then it rightly sends the same events again. */
  readonly isAnswerUnsure: boolean;
  readonly content: AnalyticsPackage;
}

interface ReceivedByToolbox {
  readonly accountId: string;
  readonly content: ToolboxPackage;
}

/** From the vendor's library, such as `infinity/session/event`. */
interface YouboraRequest {
  readonly service: string;
  readonly parameters: Readonly<Record<string, string>>;
}

export interface Reported {
  readonly packages: readonly ReceivedPackage[];
  /** Why others were refused, though not for a token that is no longer good. */
  readonly refusals: readonly string[];
  /** What was told to the tag manager. */
  readonly tags: readonly JsonRecord[];
  /** What Toolbox was told of the films that it serves. */
  readonly toolbox: readonly ReceivedByToolbox[];
  readonly youbora: readonly YouboraRequest[];
  /** What Pellagon's clients tell of themselves. */
  readonly kvo: readonly KvoEvent[];
}

/** Takes in what clients report, and nothing that is not exactly as agreed. */
export class Collector {
  private readonly packages: ReceivedPackage[] = [];
  private readonly refusals: string[] = [];
  private readonly tags: JsonRecord[] = [];
  private readonly toolbox: ReceivedByToolbox[] = [];
  private readonly youbora: YouboraRequest[] = [];
  private readonly kvo: KvoEvent[] = [];

  constructor(
    private readonly options: {
      readonly origin: string;
      readonly magicId: string;
      readonly clock: Clock;
      readonly households: Households;
      /**
       * Tokens of the two kinds are looked up separately: this one serves `answer`, the next one
       * `answerToolbox`.
       */
      readonly findAccount: (token: string) => Promise<AccountRecord | undefined>;
      readonly findAccountForToolbox: (token: string) => Promise<AccountRecord | undefined>;
    },
  ) {}

  get reported(): Reported {
    const { packages, refusals, tags, toolbox, youbora, kvo } = this;
    // These are the collector's own lists and not copies. A result that is kept goes on growing
    // with later reports, and is read-only by type alone.
    return { packages, refusals, tags, toolbox, youbora, kvo };
  }

  answerTags(request: OperatorRequest): Reply {
    // A POST brings tags to keep, which are stored as parsed, without a schema. Any other method
    // gets the script, which is told to report back to this same path.
    if (request.method === 'POST') {
      this.tags.push(jsonBodyOf(request));
      return jsonReply(undefined);
    }
    const headers = { 'Content-Type': 'text/javascript', 'Cache-Control': 'no-store' };
    return { status: HttpStatus.Ok, headers, body: tagScript(this.options.origin + TAGS_PATH) };
  }

  /** The library's first request goes to its vendor, and the answer says where all others go. */
  answerYoubora(service: string, query: URLSearchParams): Reply {
    // Noted before the service is looked at, so a `data` request counts itself: if it is the very
    // first, its code is `session-1`. Of a parameter that is repeated, the last value stays.
    this.youbora.push({ service, parameters: Object.fromEntries(query) });
    if (service !== 'data') return jsonReply(undefined);
    // Takes off the scheme at the front and one slash at the end. The g flag is needed for both to
    // go.
    const host = (this.options.origin + YOUBORA_PATH).replace(/^https?:\/\/|\/$/g, '');
    return jsonReply({ q: { h: host, c: `session-${this.youbora.length}`, pt: 5, i: { bt: 30, exp: 300 } } });
  }

  async answer(
    endpoint: keyof typeof ReportEndpoints,
    request: OperatorRequest,
    fault?: Fault['kind'],
  ): Promise<Reply> {
    const { clock, households, findAccount } = this.options;
    const token = findHeader(request, RequestHeadersKeys.XSSession) ?? '';
    const isGuest = endpoint === 'sendGuestAnalytics';
    const account = isGuest ? undefined : await findAccount(token);
    // Thrown outside `take`, so a session that has run out does not appear among the refusals.
    if (!isGuest && !account) throw new Refusal(HttpStatus.Unauthorized, 'No valid session token');
    return this.take(() => {
      // Checked inside `take`, unlike the missing session above, so that this mistake of the
      // client is noted.
      if (isGuest && token) throw new Refusal(HttpStatus.BadRequest, 'a guest has no token to send');
      const content = jsonBodyOf(request);
      checkPackage(content);
      // The profile ids are copied now, since the household can change later. A fault does not
      // keep the package out: it is stored and only marked as unsure.
      this.packages.push({
        accountId: account?.id ?? GUEST_ID,
        profileIds: account && [...households.of(account).profiles.keys()],
        receivedMs: clock.nowMs(),
        isAnswerUnsure: fault !== undefined,
        content,
      });
    });
  }

  async answerToolbox(request: OperatorRequest): Promise<Reply> {
    // A missing header or another scheme leaves the token an empty string, and the lookup then
    // decides.
    const [, token = ''] = /^JWT (.+)$/.exec(request.headers.authorization ?? '') ?? [];
    const account = await this.options.findAccountForToolbox(token);
    if (!account) throw new Refusal(HttpStatus.Unauthorized, 'No valid token of Toolbox');
    return this.take(() => {
      const content = jsonBodyOf(request);
      checkToolboxPackage(content);
      this.toolbox.push({ accountId: account.id, content });
    });
  }

  /** The clients take nothing for a yes but 200. */
  answerKvo(request: OperatorRequest): Reply {
    // Only the noting of refusals is wanted from `take` here. Its reply is dropped in favour of
    // the one below.
    this.take(() => {
      if (findHeader(request, RequestHeadersKeys.XMagicID) !== this.options.magicId) {
        throw new Refusal(HttpStatus.Forbidden, 'The magic id of another operator');
      }
      const contentType = findHeader(request, RequestHeadersKeys.ContentType);
      if (contentType !== KVO_CONTENT_TYPE) throw new Refusal(HttpStatus.BadRequest, `Content-Type: ${contentType}`);
      const events = JSON.parse(request.body);
      checkKvoPackage(events);
      // One post can bring several events, and they join a single flat list. The check comes
      // first, so one bad event keeps out the whole post.
      this.kvo.push(...events);
    });
    return jsonReply({});
  }

  /**
   * The work must be synchronous: the rejection of a promise would slip past this catch, and the
   * reply would go out before the work was done.
   */
  private take(work: () => void): Reply {
    try {
      work();
    } catch (error) {
      // Other errors are passed on as well, but leave no note.
      if (error instanceof Refusal) this.refusals.push(error.message);
      throw error;
    }
    return jsonReply(undefined);
  }
}
