import type { CmsEndpoints } from '../../src/backoffice/core/content/contentEndpoints';
import { CONTENT_SERVICE } from '../../src/backoffice/core/content/contentEndpoints';
import type { SignInEndpoints } from '../../src/backoffice/core/sso/deviceCode/deviceCodeRequests';
import { DEVICE_CODE_SERVICE } from '../../src/backoffice/core/sso/deviceCode/deviceCodeRequests';
import { Vrx8Service } from '../../src/backoffice/json/protocol/paths';
import type { RegistrationEndpoints } from '../../src/backoffice/json/protocol/registrationEndpoints';
import type { ReportEndpoints } from '../../src/backoffice/json/protocol/reportEndpoints';
import type { CommandName } from '../../src/backoffice/pellagon/protocol/commands';
import type { RecordingEndpoints, SignInPortalEndpoints } from '../../src/backoffice/pellagon/protocol/portalEndpoints';
import type { QueryName } from '../../src/backoffice/xml/protocol/queryNames';
import type { BackOfficeEndpoints } from '../backOffice/call';
import type { StreamPart } from '../streams/streamSource';

export const CONTROL_PATH = '/control/';

/** "pictures" is the image service, "quorin" the XML back office. "portal", "commands", "recordings" are Pellagon's. */
export type ServiceName =
  | `${Exclude<Vrx8Service, Vrx8Service.DynamicImageService>}`
  | typeof CONTENT_SERVICE
  | typeof DEVICE_CODE_SERVICE
  | 'quorin'
  | 'portal'
  | 'commands'
  | 'recordings'
  | 'sign-in'
  | 'location'
  | 'pictures'
  | 'streams'
  | 'licences'
  | 'notifications'
  | 'payment-provider'
  | 'ads';

export const SERVICE_NAMES: readonly ServiceName[] = [
  ...Object.values(Vrx8Service).filter((service) => service !== Vrx8Service.DynamicImageService),
  CONTENT_SERVICE,
  DEVICE_CODE_SERVICE,
  'quorin',
  'portal',
  'commands',
  'recordings',
  'sign-in',
  'location',
  'pictures',
  'streams',
  'licences',
  'notifications',
  'payment-provider',
  'ads',
];

export type EndpointName =
  | keyof typeof BackOfficeEndpoints
  | keyof typeof RegistrationEndpoints
  | keyof typeof ReportEndpoints
  | keyof typeof CmsEndpoints
  | keyof typeof SignInEndpoints
  | keyof typeof SignInPortalEndpoints
  | keyof typeof RecordingEndpoints
  | CommandName
  | QueryName
  | StreamPart;

export type Fault =
  | { readonly kind: 'slow'; readonly delayMs: number }
  /** No answer until the troubles are cleared; then a late one. */
  | { readonly kind: 'hang' }
  /** The connection is closed without a word. */
  | { readonly kind: 'refuse' }
  /** The message is for the viewer, from a service that can say so. */
  | { readonly kind: 'status'; readonly status: number; readonly errorCode?: string; readonly message?: string }
  | { readonly kind: 'brokenJson' }
  /** What a gateway says of an outage, with a good status. */
  | { readonly kind: 'page' }
  /** The request takes effect, and the connection ends in the middle of the answer's body. */
  | { readonly kind: 'drop' }
  /** The request takes effect, and a gateway answers in place of the service. */
  | { readonly kind: 'lost'; readonly status: number };

export interface RequestSelector {
  readonly service: ServiceName | 'all';
  readonly endpoint?: EndpointName;
  /** Looked for in the path and its query. */
  readonly pathIncludes?: string;
}

/** Without `times` it lasts until it is cleared. */
export type Trouble = Fault & RequestSelector & { readonly times?: number };

export interface LoggedRequest {
  readonly method: string;
  /** With its query. */
  readonly path: string;
  readonly service?: ServiceName;
  readonly endpoint?: EndpointName;
  fault?: Fault['kind'];
  /** Absent while there is no answer. */
  status?: number;
}

export type TokenKinds = 'access' | 'accessAndRefresh';

export const WHEREABOUTS = ['home', 'abroad', 'behindProxy'] as const;
export type Whereabouts = (typeof WHEREABOUTS)[number];

export function isSelected(request: LoggedRequest, { service, endpoint, pathIncludes = '' }: RequestSelector): boolean {
  return (
    (service === 'all' || service === request.service) &&
    (endpoint === undefined || endpoint === request.endpoint) &&
    request.path.includes(pathIncludes)
  );
}
