import { AppRoutes } from '../../core/AppRoutes';
import { removeLeadingTrailingSlashes } from '../../core/url';
import { MediaType } from '../../model/media/mediaTypes';
import { getPlatformFeatures } from '../../platform/platformFeatures';
import { platformServices } from '../../platform/platformServices';
import {
  parseQueryString,
  parseRegistrationRouteQueryParams,
  parseSubscriptionsQuery,
} from '../../ui/frame/navigation/routeQuery';
import { ExternalRoute } from '../../ui/frame/navigation/shareLinks';
import { WebOnlyRoutes } from '../../ui/frame/navigation/webRoutes';
import { findScreen } from '../../ui/frame/screenTable';
import type { LinkedRoute } from './linkedRoutes';

/** Answers nothing when the link lacks what its screen can't do without. */
type ParamsReader = (query: URLSearchParams) => object | undefined;

/** No service issues longer ones. */
const LONGEST_LINK = 8000;

const readNothing: ParamsReader = () => ({});

function readText(name: string): ParamsReader {
  return (query) => {
    const text = query.get(name);
    return text ? { [name]: text } : undefined;
  };
}

const readToken = readText('token');
/** As it may have been typed, with the slash that ends an address. */
const readUserCode: ParamsReader = (query) => {
  const code = removeLeadingTrailingSlashes(query.get('user_code') ?? '');
  return code ? { user_code: code } : undefined;
};
const readActivation: ParamsReader = (query) => ({ ...readText('accountId')(query), ...readText('code')(query) });

const readMedia: ParamsReader = (query) => {
  const mediaId = query.get('id');
  const mediaType = query.get('type') ?? MediaType.Title;
  return mediaId
    ? {
        mediaId,
        mediaType,
        contentLocation: '',
        vendor: query.get('vendor') ?? '',
        ...readText('redirectResult')(query),
        ...readText('orderId')(query),
      }
    : undefined;
};

/** The build names the key, so that the code of another service isn't taken for ours. */
const readAuthorizationCode: ParamsReader = (query) => {
  const { authenticationLabel, authenticationLength } =
    getPlatformFeatures().AuthenticationAdditionalConfiguration ?? {};
  const authorizationCode = authenticationLabel && query.get(authenticationLabel);
  if (!authorizationCode || (authenticationLength && authorizationCode.length > authenticationLength)) return {};
  return { authorizationCode };
};

const readRegistration = (query: URLSearchParams) =>
  parseRegistrationRouteQueryParams(parseQueryString(query.toString()));

const readSubscriptions: ParamsReader = (query) => parseSubscriptionsQuery(parseQueryString(query.toString()));

const kinds: ReadonlyMap<string, readonly [AppRoutes, ParamsReader]> = new Map([
  [ExternalRoute.Asset, [AppRoutes.MediaDetail, readMedia]],
  [ExternalRoute.Reel, [AppRoutes.Reel, readText('id')]],
  [WebOnlyRoutes.ActivateNewEmail, [AppRoutes.ActivateNewEmail, (query) => readToken(query) ?? { token: '' }]],
  [WebOnlyRoutes.PasswordReset, [AppRoutes.PasswordReset, (query) => readToken(query) ?? {}]],
  [WebOnlyRoutes.PasswordResetTrigger, [AppRoutes.PasswordResetTriggerScreen, readNothing]],
  [WebOnlyRoutes.ActivateAccount, [AppRoutes.ActivateAccount, readActivation]],
  [WebOnlyRoutes.AppStoreBanner, [AppRoutes.AppStoreBannerScreen, readNothing]],
  [WebOnlyRoutes.ExternalRegistrationTest, [AppRoutes.ExternalRegistrationTest, readNothing]],
  [AppRoutes.Device, [AppRoutes.Device, (query) => ({ sessionTransferEnabled: true, ...readUserCode(query) })]],
  [AppRoutes.Credentials, [AppRoutes.Credentials, readAuthorizationCode]],
  [AppRoutes.Registration, [AppRoutes.Registration, readRegistration]],
  [`${AppRoutes.Credentials}/${AppRoutes.Registration}`, [AppRoutes.Registration, readRegistration]],
  [AppRoutes.SettingsSubscriptions, [AppRoutes.SettingsSubscriptions, readSubscriptions]],
  [AppRoutes.PaymentMethods, [AppRoutes.PaymentMethods, readText('checkoutDeviceToken')]],
  // A payment page returns to the address that the application had, which names no screen.
  ['', [AppRoutes.Registration, (query) => (query.has('checkoutDeviceToken') ? readRegistration(query) : undefined)]],
] satisfies [string, [AppRoutes, ParamsReader]][]);

/** Of the links in mails, whose writers don't always escape a plus. It would be read as a blank. */
const TAKEN_AS_WRITTEN = /(^|&)(token|code|accountId|email|username)=[^&]*/g;

/** Behind the first "#". The rest of a link only leads to the application. */
function getNavigationPath(link: string): string {
  const start = link.indexOf('#');
  return start < 0 ? '' : link.slice(start + 1);
}

/** What a bank says of a payment: some add it to the page's own query, and others at the end. The last is the newest. */
function findRedirectResult(link: string): string | undefined {
  return /.*[?&](redirectResult=[^&#]+)/.exec(link)?.[1];
}

/** Nothing for a link that isn't for the application. */
export function parseLink(link: string): LinkedRoute | undefined {
  if (link.length > LONGEST_LINK) return undefined;
  const path = getNavigationPath(link);
  const [name = ''] = removeLeadingTrailingSlashes(path).split('?');
  const [, written = ''] = path.split('?');
  const [route, readParams] = kinds.get(name) ?? [];
  const query = written.replace(TAKEN_AS_WRITTEN, (pair) => pair.replace(/\+/g, '%2B'));
  const params = readParams?.(new URLSearchParams(`${findRedirectResult(link) ?? ''}&${query}`));
  return route && params && { route, params };
}

/** For one that has been shown or refused, which must not come again with a restart. */
export async function forgetLink(link: string, { route }: LinkedRoute): Promise<void> {
  // What a bank or payment provider sends back stays in the address until it is taken up: a reload must not lose it.
  if (/redirectResult=|checkoutDeviceToken=/.test(link)) return;
  // Where a new version has taken the screen's code away, the viewer is offered to reload, and still has to get there. If
  // that didn't help, the next reload must lead away: the offer can't be refused.
  const screen = findScreen(route);
  const isCodeGone = screen && !(await screen.preload());
  if (isCodeGone && !(await platformServices.lifecycle.getReloadState()).reloaded) return;
  platformServices.links?.forget(link);
}

/** For the log, which may be sent to others: tokens and codes stay out of it. */
export function describeLink(link: string): string {
  return getNavigationPath(link)
    .slice(0, 200)
    .replace(/=[^&?]*/g, '=…');
}
