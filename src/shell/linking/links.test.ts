import { describe, expect, it, vi } from 'vitest';
import { AppRoutes } from '../../core/AppRoutes';
import { TitleType } from '../../model/media/mediaTypes';
import { TitleObject } from '../../model/media/TitleObject';
import type { PlatformFeatures } from '../../platform/appConfig';
import { getMediaUrl, getReelUrl } from '../../ui/frame/navigation/shareLinks';
import { describeLink, parseLink } from './links';

const features = vi.hoisted((): { -readonly [Name in keyof PlatformFeatures]: PlatformFeatures[Name] } => ({}));
vi.mock('../../platform/platformFeatures', () => ({ getPlatformFeatures: () => features }));

const PAGE = 'https://tv.example/app/';
const film = { mediaId: '7', mediaType: 'Title', contentLocation: '', vendor: '' };

describe('a link', () => {
  it.each([
    ['#email-change?token=a%2Bb', AppRoutes.ActivateNewEmail, { token: 'a+b' }],
    ['#email-change?token=', AppRoutes.ActivateNewEmail, { token: '' }],
    ['#/password-reset?token=a+b/c==', AppRoutes.PasswordReset, { token: 'a+b/c==' }],
    ['#password-reset?token=a+b/', AppRoutes.PasswordReset, { token: 'a+b/' }],
    ['#password-reset', AppRoutes.PasswordReset, {}],
    ['#/device?user_code=12-34/', AppRoutes.Device, { sessionTransferEnabled: true, user_code: '12-34' }],
    ['#device?user_code=', AppRoutes.Device, { sessionTransferEnabled: true }],
    ['#credentials?code=123456', AppRoutes.Credentials, {}],
    ['#asset?id=7&type=Series&vendor=x', AppRoutes.MediaDetail, { ...film, mediaType: 'Series', vendor: 'x' }],
    ['#asset?id=7?id=8', AppRoutes.MediaDetail, film],
    ['#/asset?id=7&redirectResult=a%2Bb', AppRoutes.MediaDetail, { ...film, redirectResult: 'a+b' }],
    ['?redirectResult=r#/asset?id=7&orderId=9', AppRoutes.MediaDetail, { ...film, redirectResult: 'r', orderId: '9' }],
    ['?redirectResult=old&redirectResult=new#/asset?id=7', AppRoutes.MediaDetail, { ...film, redirectResult: 'new' }],
    ['#reel?id=7', AppRoutes.Reel, { id: '7' }],
    ['#account-activation', AppRoutes.ActivateAccount, {}],
    ['#account-activation?accountId=a&code=1', AppRoutes.ActivateAccount, { accountId: 'a', code: '1' }],
    [
      '#credentials/registration?offer=new+films&email=ann+tv@example.com',
      AppRoutes.Registration,
      { offer: 'new films', email: 'ann+tv@example.com' },
    ],
    [
      '#/settings-subscriptions?checkoutSessionId=s&checkoutStatus=success&checkoutDeviceToken=t',
      AppRoutes.SettingsSubscriptions,
      { checkoutSessionId: 's', checkoutStatus: 'success', checkoutDeviceToken: 't' },
    ],
    [
      '?redirectResult=r#/settings-subscriptions?orderId=7&checkoutDeviceToken=t&isWayHome=true',
      AppRoutes.SettingsSubscriptions,
      { orderId: '7', redirectResult: 'r', checkoutDeviceToken: 't', isWayHome: true },
    ],
    [
      '#/settings-subscriptions?resumeType=recurringPayment&subscriptionId=3&paymentId=3.10',
      AppRoutes.SettingsSubscriptions,
      { resumeType: 'recurringPayment', subscriptionId: '3', paymentId: '3.10' },
    ],
    ['#/payment-methods?checkoutDeviceToken=t', AppRoutes.PaymentMethods, { checkoutDeviceToken: 't' }],
    ['#/settings-subscriptions?orderId=7&redirectResult=r&paymentId=1', AppRoutes.SettingsSubscriptions, {}],
    [
      '#/?checkoutDeviceToken=t&checkoutOrderId=o',
      AppRoutes.Registration,
      { checkoutDeviceToken: 't', checkoutOrderId: 'o' },
    ],
  ])('%s opens %s', (link, route, params) => {
    expect(parseLink(PAGE + link)).toEqual({ route, params });
  });

  it.each([
    '',
    '#',
    '#/',
    '#/?language=he',
    '#asset',
    '#asset?id=',
    '#Asset?id=7',
    '#device/?user_code=1',
    '#settings',
    '#__proto__?id=7',
    '#constructor',
    '#javascript:alert(1)',
    `#asset?id=${'7'.repeat(10_000)}`,
    `#${'/'.repeat(10_000)}x`,
  ])('%.30s opens nothing', (link) => expect(parseLink(PAGE + link)).toBeUndefined());

  it('reaches no more than the parameters of its screen, however it is written', () => {
    const params = parseLink(
      `${PAGE}#asset?id=%&id=8&onBackPress=x&screen=settings&__proto__[a]=1&type=%E0%A4%A`,
    )?.params;
    expect(params).toEqual({ mediaId: '%', mediaType: expect.any(String), contentLocation: '', vendor: '' });
    const registration = parseLink(`${PAGE}#registration?__proto__={"isAdult":true}`)?.params;
    expect(registration).toEqual({});
    expect(Object.getPrototypeOf(registration)).toBe(Object.prototype);
  });

  it.each([
    { code: '123456', params: { authorizationCode: '123456' } },
    { code: '1234567', params: {} },
  ])('gives the sign-in only a code of the length that the build names: $code', ({ code, params }) => {
    features.AuthenticationAdditionalConfiguration = { authenticationLabel: 'code', authenticationLength: 6 };
    expect(parseLink(`${PAGE}#credentials?code=${code}`)?.params).toEqual(params);
  });

  it('that the application shares leads back to the same media', () => {
    const media = Object.assign(new TitleObject('a&b #1', 'Film', TitleType.VOD), { vendor: 'x/y' });
    expect(parseLink(getMediaUrl(media))?.params).toMatchObject({
      mediaId: 'a&b #1',
      mediaType: 'Title',
      vendor: 'x/y',
    });
    expect(parseLink(getReelUrl({ id: 'ü' }))).toEqual({ route: AppRoutes.Reel, params: { id: 'ü' } });
  });

  it('is logged without its values', () => {
    expect(describeLink(`${PAGE}#email-change?token=secret&x=y`)).toBe('email-change?token=…&x=…');
    expect(describeLink(`${PAGE}#access_token=secret`)).toBe('access_token=…');
  });
});
