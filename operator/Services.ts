import { CmsEndpoints } from '../src/backoffice/core/content/contentEndpoints';
import { HttpStatus } from '../src/backoffice/core/http/httpVocabulary';
import { SignInEndpoints } from '../src/backoffice/core/sso/deviceCode/deviceCodeRequests';
import { Vrx8Service } from '../src/backoffice/json/protocol/paths';
import { RegistrationEndpoints } from '../src/backoffice/json/protocol/registrationEndpoints';
import { ReportEndpoints } from '../src/backoffice/json/protocol/reportEndpoints';
import { COMMAND_NAMES } from '../src/backoffice/pellagon/protocol/commands';
import { RecordingEndpoints, SignInPortalEndpoints } from '../src/backoffice/pellagon/protocol/portalEndpoints';
import { nameQuery } from '../src/backoffice/xml/protocol/queryNames';
import { AccountDirectory, GUEST_ID } from './AccountDirectory';
import { BackOffice } from './backOffice/BackOffice';
import { BackOfficeEndpoints } from './backOffice/call';
import { Catalogue } from './catalogue/Catalogue';
import type { Clock } from './clock';
import { ContentService } from './cms/ContentService';
import { answerQuiz } from './cms/quizPage';
import type { Deployment } from './deployment';
import {
  COMMANDS_PATH,
  COUNTRY_CODE,
  KVO_PATH,
  LICENCE_PATH,
  LOCATION_PATH,
  LOGS_PATH,
  NOTIFICATIONS_PATH,
  OLDER_SIGN_IN_PATH,
  QUIZ_PATH,
  QUORIN_PATH,
  SCALED_PICTURES_PATH,
  SIGN_IN_PATH,
  STB_SESSION_PATH,
  TAGS_PATH,
  TOOLBOX_PATH,
  YOUBORA_PATH,
} from './deployment';
import { Households } from './household/Households';
import { ADYEN_PATH, PAYMENT_PATH, PaymentProvider } from './paymentProvider/PaymentProvider';
import { kvoEndpointOf } from './pellagon/kvoEndpoint';
import { PellagonBackOffice } from './pellagon/PellagonBackOffice';
import { refuseCommand, refusePortalRequest } from './pellagon/refusals';
import { findScaledPicture } from './pellagon/scaledPictures';
import { PictureService } from './pictures/PictureService';
import { PICTURES_PATH } from './pictures/pictureSource';
import type { Reply } from './reply';
import { Collector } from './reports/Collector';
import { LogServer } from './reports/LogServer';
import { Witness } from './reports/Witness';
import { callHandler, matchEndpoint } from './server/endpointRouting';
import { errorReply, jsonReply } from './server/jsonReply';
import type { OperatorRequest } from './server/request';
import { jsonBodyOf } from './server/request';
import { Shop } from './shop/Shop';
import { TOOLBOX } from './signIn/AccessTokenSeal';
import { BrelkaSignIn } from './signIn/BrelkaSignIn';
import { deviceCodeHandlers } from './signIn/deviceCodeHandlers';
import { SignInService } from './signIn/SignInService';
import { AdService } from './streams/AdService';
import { Keyring } from './streams/Keyring';
import { LicenceService } from './streams/LicenceService';
import { StreamService } from './streams/StreamService';
import { STREAMS_PATH, streamPartOf } from './streams/streamSource';
import type { EndpointName, Fault, ServiceName } from './trouble/trouble';
import { SERVICE_NAMES } from './trouble/trouble';
import { Notifications } from './xmlBackOffice/notifications';
import { refuseQuery } from './xmlBackOffice/refuseQuery';
import { XmlBackOffice } from './xmlBackOffice/XmlBackOffice';

const RESIZED_PICTURES_PATH = `/${Vrx8Service.DynamicImageService}/`;
const BOX_RESET_PATH = `${STB_SESSION_PATH}/reset/`;

/** Whose request it is. Known before anything is done about it, so that trouble can come first. */
export interface Route {
  readonly service?: ServiceName;
  readonly endpoint?: EndpointName;
  readonly answer: (fault?: Fault['kind']) => Reply | Promise<Reply>;
  /** How this service words a refusal, if in its own way. */
  readonly refuse?: typeof errorReply;
}

/** All the services of one operator, and the addresses at which they stand. */
export class Services {
  readonly signIn: SignInService;
  readonly brelkaSignIn: BrelkaSignIn;
  readonly content: ContentService;
  readonly households: Households;
  readonly notifications = new Notifications();
  readonly collector: Collector;
  readonly witness: Witness;
  private readonly backOffice: BackOffice;
  readonly xmlBackOffice: XmlBackOffice;
  readonly pellagon: PellagonBackOffice;
  readonly paymentProvider: PaymentProvider;
  private readonly logs = new LogServer();
  private readonly catalogue: Catalogue;
  private readonly pictures: PictureService;
  private readonly streams: StreamService;
  private readonly licences: LicenceService;
  private readonly ads: AdService;

  constructor(options: { deployment: Deployment; seed: string; clock: Clock; channelCount: number }) {
    const { deployment, clock } = options;
    const catalogue = new Catalogue({ ...options, isSelling: deployment.paymentMethods.length > 0 });
    this.catalogue = catalogue;
    const accounts = new AccountDirectory();
    const keyring = new Keyring(deployment.licenceSecret);
    this.paymentProvider = new PaymentProvider(clock);
    this.signIn = new SignInService(deployment, accounts);
    this.brelkaSignIn = new BrelkaSignIn(accounts);
    const findAccount = async (token: string) =>
      this.brelkaSignIn.findAccount(token) ?? (await this.signIn.findAccount(token));
    this.content = new ContentService(deployment);
    const shop = new Shop(catalogue, deployment.paymentMethods);
    this.witness = new Witness({ clock, catalogue, guestId: GUEST_ID });
    this.households = new Households({ accounts, catalogue, clock, shop, watch: this.witness });
    const findAccountForToolbox = (token: string) => this.signIn.findAccount(token, TOOLBOX);
    this.collector = new Collector({
      ...{ origin: deployment.origin, magicId: deployment.magicId, clock, households: this.households },
      ...{ findAccount, findAccountForToolbox },
    });
    this.backOffice = new BackOffice({
      origin: deployment.origin,
      registration: deployment,
      welcomesGuests: deployment.welcomesGuests,
      clock,
      catalogue,
      shop,
      paymentProvider: this.paymentProvider,
      accounts,
      households: this.households,
      keyring,
      findAccount,
    });
    this.xmlBackOffice = new XmlBackOffice({
      origin: deployment.origin,
      clock,
      catalogue,
      shop,
      households: this.households,
      notifications: this.notifications,
      findAccount,
    });
    this.pellagon = new PellagonBackOffice({
      ...{ origin: deployment.origin, clientPassword: deployment.clientPassword, boxes: this.signIn.boxes },
      kvoEndpoint: kvoEndpointOf(deployment),
      ...{ clock, catalogue, shop, accounts, households: this.households },
    });
    this.pictures = new PictureService({ securityKey: deployment.imageSecurityKey });
    this.streams = new StreamService({ clock, keyring });
    const findSubjectId = (sessionId: string) => this.xmlBackOffice.sessions.findSubjectId(sessionId);
    const isDeviceOf = (deviceId: string, drmToken: string) => this.pellagon.isDeviceOf(deviceId, drmToken);
    this.licences = new LicenceService({ clock, keyring, findSubjectId, isDeviceOf });
    this.ads = new AdService(deployment.origin, (beacon) => this.witness.noteBeacon(beacon));
  }

  route(request: OperatorRequest): Route {
    const { path } = request;
    const below = (prefix: string) => path.slice(prefix.length);

    if (path.startsWith(RESIZED_PICTURES_PATH)) {
      return { service: 'pictures', answer: () => this.pictures.answerResized(below(RESIZED_PICTURES_PATH)) };
    }
    if (path.startsWith(PICTURES_PATH)) {
      return { service: 'pictures', answer: () => this.pictures.answerOriginal(below(PICTURES_PATH)) };
    }
    if (path.startsWith(SCALED_PICTURES_PATH)) {
      return { service: 'pictures', answer: () => this.answerScaledPicture(path) };
    }
    if (path === COMMANDS_PATH) return this.routeCommand(request);
    if (path.startsWith(QUORIN_PATH)) return this.routeQuery(below(QUORIN_PATH), request);
    if (path.startsWith(STREAMS_PATH)) return this.routeStream(below(STREAMS_PATH), request.query);
    if (path === TAGS_PATH) return { service: 'analytics', answer: () => this.collector.answerTags(request) };
    if (path === TOOLBOX_PATH) return { service: 'analytics', answer: () => this.collector.answerToolbox(request) };
    if (path === LOGS_PATH) return { service: 'analytics', answer: () => this.logs.answer(request) };
    if (path.startsWith(YOUBORA_PATH)) {
      const answer = () => this.collector.answerYoubora(below(YOUBORA_PATH), request.query);
      return { service: 'analytics', answer };
    }
    if (path === KVO_PATH) return { service: 'analytics', answer: () => this.collector.answerKvo(request) };
    if (path === QUIZ_PATH) return { service: 'cms', answer: answerQuiz };
    if (path === LICENCE_PATH) return { service: 'licences', answer: () => this.licences.answer(request) };
    if (path.startsWith(PAYMENT_PATH)) {
      const answer = () => this.paymentProvider.answer(below(PAYMENT_PATH), request);
      return { service: 'payment-provider', answer };
    }
    if (path.startsWith(ADYEN_PATH)) {
      const answer = () => this.paymentProvider.answerAdyen(below(ADYEN_PATH), request);
      return { service: 'payment-provider', answer };
    }
    if (path.startsWith(`${SIGN_IN_PATH}/`) || path === OLDER_SIGN_IN_PATH) return this.routeSignIn(request);
    if (path.startsWith(BOX_RESET_PATH)) {
      const answer = () => jsonReply({ resetStatus: this.signIn.boxes.isMarkedForReset(below(BOX_RESET_PATH)) });
      return { service: 'sign-in', answer };
    }
    if (path === NOTIFICATIONS_PATH) {
      return {
        service: 'notifications',
        answer: () => errorReply(HttpStatus.BadRequest, 'Only sockets are served here'),
      };
    }
    if (path === LOCATION_PATH) return { service: 'location', answer: () => jsonReply({ geo_code: COUNTRY_CODE }) };
    return this.routeByWireTable(request);
  }

  private async answerScaledPicture(path: string): Promise<Reply> {
    const found = findScaledPicture(this.catalogue, path);
    if (!found) return errorReply(HttpStatus.NotFound, 'No such picture');
    return this.pictures.answerScaled(found.source, found.width);
  }

  private routeQuery(path: string, request: OperatorRequest): Route {
    const answer = () => this.xmlBackOffice.answer(path, request);
    return { service: 'quorin', endpoint: nameQuery(request.body, path), answer, refuse: refuseQuery };
  }

  private routeCommand(request: OperatorRequest): Route {
    const endpoint = COMMAND_NAMES.find((name) => name === request.query.get('cmd'));
    const answer = () => this.pellagon.answerCommand(endpoint, request);
    return { service: 'commands', endpoint, answer, refuse: refuseCommand };
  }

  private routeSignIn(request: OperatorRequest): Route {
    const service = request.path === OLDER_SIGN_IN_PATH ? this.brelkaSignIn : this.signIn;
    const answer = () => {
      this.witness.noteSignIn();
      return service.answer(request);
    };
    return { service: 'sign-in', answer };
  }

  private routeStream(path: string, query: URLSearchParams): Route {
    const action = query.get('action');
    if (action === 'vmap') return { service: 'ads', answer: () => this.ads.answerVmap(path, query) };
    if (action === 'beacon') return { service: 'ads', answer: () => this.ads.answerBeacon(path, query) };
    const answer = () => {
      const reply = this.streams.answer(path);
      if (reply.status === HttpStatus.Ok) this.witness.noteFetched(path);
      return reply;
    };
    return { service: 'streams', endpoint: streamPartOf(path), answer };
  }

  private routeByWireTable(request: OperatorRequest): Route {
    const service = SERVICE_NAMES.find((name) => request.path.startsWith(`/${name}/`));

    const refuse = refusePortalRequest;
    const portalCall = matchEndpoint(SignInPortalEndpoints, request);
    if (portalCall) {
      const answer = () => this.pellagon.answerPortal(portalCall, request);
      return { service: 'portal', endpoint: portalCall.name, answer, refuse };
    }
    const recordingCall = matchEndpoint(RecordingEndpoints, request);
    if (recordingCall) {
      const answer = () => this.pellagon.answerRecordings(recordingCall, request);
      return { service: 'recordings', endpoint: recordingCall.name, answer, refuse };
    }

    const cms = matchEndpoint(CmsEndpoints, request);
    if (cms) return { service, endpoint: cms.name, answer: () => this.content.answer(cms, request) };

    const deviceCall = matchEndpoint(SignInEndpoints, request);
    if (deviceCall) {
      const handle = () =>
        callHandler(deviceCodeHandlers, deviceCall, { signIn: this.signIn, body: jsonBodyOf(request) });
      return { service, endpoint: deviceCall.name, answer: async () => jsonReply(await handle()) };
    }

    const registration = matchEndpoint(RegistrationEndpoints, request);
    if (registration) {
      const answer = () => this.backOffice.answerRegistration(registration, request);
      return { service, endpoint: registration.name, answer };
    }

    const report = matchEndpoint(ReportEndpoints, request);
    if (report) {
      const answer: Route['answer'] = (fault) => this.collector.answer(report.name, request, fault);
      return { service, endpoint: report.name, answer };
    }

    const call = matchEndpoint(BackOfficeEndpoints, request);
    if (call) return { service, endpoint: call.name, answer: () => this.backOffice.answer(call, request) };

    return { service, answer: () => errorReply(HttpStatus.NotFound, `Nothing at ${request.method} ${request.path}`) };
  }
}
