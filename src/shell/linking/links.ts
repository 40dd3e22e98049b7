import { AppRoutes } from '../../core/AppRoutes';
import { removeLeadingTrailingSlashes } from '../../core/url';
import { MediaType } from '../../model/media/mediaTypes';
import { getPlatformFeatures } from '../../platform/platformFeatures';
import { parseQueryString, parseRegistrationRouteQueryParams } from '../../ui/frame/navigation/routeQuery';
import { ExternalRoute } from '../../ui/frame/navigation/shareLinks';
import type { LinkedRoute } from './linkedRoutes';

interface LinkKind {
  readonly route: AppRoutes;
  /** Answers nothing when the link lacks what the screen can't do without. */
  readonly readParams?: (query: URLSearchParams) => object | undefined;
}

/** No service issues longer ones. */
const LONGEST_LINK = 8000;

const registration: LinkKind = {
  route: AppRoutes.Registration,
  readParams: (query) => parseRegistrationRouteQueryParams(parseQueryString(query.toString())),
};

/** A payment page returns to the address that the application had, which names no route. */
const checkoutReturn: LinkKind = {
  route: AppRoutes.Registration,
  readParams: (query) => (query.has('checkoutDeviceToken') ? registration.readParams?.(query) : undefined),
};

const kinds: ReadonlyMap<string, LinkKind> = new Map<string, LinkKind>([
  [
    ExternalRoute.Asset,
    {
      route: AppRoutes.MediaDetail,
      readParams: (query) =>
        withText(query, 'id', (mediaId) => ({
          mediaId,
          mediaType: query.get('type') ?? MediaType.Title,
          contentLocation: '',
          vendor: query.get('vendor') ?? '',
        })),
    },
  ],
  [ExternalRoute.Reel, { route: AppRoutes.Reel, readParams: (query) => withText(query, 'id', (id) => ({ id })) }],
  [
    ExternalRoute.EmailChange,
    { route: AppRoutes.ActivateNewEmail, readParams: (query) => withText(query, 'token', (token) => ({ token })) },
  ],
  [
    ExternalRoute.PasswordReset,
    { route: AppRoutes.PasswordReset, readParams: (query) => withText(query, 'token', (token) => ({ token })) ?? {} },
  ],
  [ExternalRoute.PasswordResetTrigger, { route: AppRoutes.PasswordResetTriggerScreen }],
  [ExternalRoute.ActivateAccount, { route: AppRoutes.ActivateAccount }],
  [ExternalRoute.AppStoreBanner, { route: AppRoutes.AppStoreBannerScreen }],
  [ExternalRoute.ExternalRegistrationTest, { route: AppRoutes.ExternalRegistrationTest }],
  [
    AppRoutes.Device,
    {
      route: AppRoutes.Device,
      readParams: (query) => ({
        sessionTransferEnabled: true,
        ...withText(query, 'user_code', (code) => ({ user_code: code })),
      }),
    },
  ],
  [AppRoutes.Credentials, { route: AppRoutes.Credentials, readParams: readAuthorizationCode }],
  [AppRoutes.Registration, registration],
  ['', checkoutReturn],
  [`${AppRoutes.Credentials}/${AppRoutes.Registration}`, registration],
]);

function withText<Params>(query: URLSearchParams, name: string, use: (text: string) => Params): Params | undefined {
  const text = query.get(name);
  return text ? use(text) : undefined;
}

/** The build names the key, so that the code of another service isn't taken for ours. */
function readAuthorizationCode(query: URLSearchParams): object {
  const { authenticationLabel, authenticationLength } =
    getPlatformFeatures().AuthenticationAdditionalConfiguration ?? {};
  const authorizationCode = authenticationLabel && query.get(authenticationLabel);
  if (!authorizationCode || (authenticationLength && authorizationCode.length > authenticationLength)) return {};
  return { authorizationCode };
}

/** Behind the first "#". The rest of a link only leads to the application. */
export function getNavigationPath(link: string): string {
  const start = link.indexOf('#');
  return start < 0 ? '' : link.slice(start + 1);
}

/** Nothing for a link that isn't for the application. */
export function parseLink(link: string): LinkedRoute | undefined {
  if (link.length > LONGEST_LINK) return undefined;
  const [name = '', query] = removeLeadingTrailingSlashes(getNavigationPath(link)).split('?');
  const kind = kinds.get(name);
  const params = kind?.readParams ? kind.readParams(new URLSearchParams(query)) : {};
  return kind && params && { route: kind.route, params };
}

/** For the log, which may be sent to others: tokens and codes stay out of it. */
export function describeLink(link: string): string {
  return getNavigationPath(link)
    .slice(0, 200)
    .replace(/=[^&?]*/g, '=…');
}
