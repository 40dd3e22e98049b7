import { expect, it, vi } from 'vitest';
import { DEMO_ACCOUNTS, DEMO_PIN } from '../../../../operator/accounts';
import { signedInAtXmlOperator } from '../../../../operator/testing/adapterAtOperator';
import { KeyedQueue } from '../../../core/KeyedQueue';
import { mw } from '../../../core/mw';
import { Device } from '../../../model/account/Device';
import { PinProtectionLevel, PinState, ProfileType } from '../../../model/account/profile';
import { platformServices } from '../../../platform/platformServices';
import { failure } from '../../../testing/failure';
import { BOEvent } from '../../core/backOfficeEvents';

const { demo, newcomer, pins } = DEMO_ACCOUNTS;

it('gives each profile its PIN, and none to who has none', async () => {
  const { adapter, log } = await signedInAtXmlOperator(pins);
  const [noor, ben, mila] = await adapter.getProfiles();
  if (!noor || !ben || !mila) return expect.unreachable();
  expect([noor, ben, mila].map(({ type, pinState }) => [type, pinState])).toEqual([
    [ProfileType.Main, PinState.ProfilePinRequired],
    [ProfileType.Normal, PinState.ProfilePinRequired],
    [ProfileType.Normal, PinState.ProfilePinNotSet],
  ]);
  await adapter.verifyProfilePin(ben, '4321');
  await expect(adapter.verifyProfilePin(ben, '1234')).rejects.toMatchObject(failure('IncorrectPin'));
  vi.spyOn(mw.configuration, 'pinProtectionLevel', 'get').mockReturnValueOnce(PinProtectionLevel.Account);
  // The account's one PIN is the main profile's.
  await adapter.verifyProfilePin(mila, DEMO_PIN);
  await adapter.setPinForProfile(mila, '8765');
  await adapter.verifyProfilePin(mila, '8765');
  // As a whole number: the operator's port may contain one.
  expect(log()).not.toMatch(/\b(4321|1234|8765)\b/);
});

it('takes a sole profile for the main one, which may have no PIN yet', async () => {
  const { adapter, profile } = await signedInAtXmlOperator(newcomer);
  expect(profile).toMatchObject({ type: ProfileType.Main, pinState: PinState.ProfilePinNotSet });
  await adapter.setPinForProfile(profile, '2468');
  await adapter.verifyProfilePin(profile, '2468');
});

it('keeps every setting of several that are changed at once', async () => {
  const { adapter, profile } = await signedInAtXmlOperator(demo);
  await Promise.all([
    adapter.setDataForProfile(profile, 'audioLanguage', 'he'),
    adapter.setDataForProfile(profile, 'pcRatings', { CRB: '12' }),
    adapter.setDataForProfile(profile, 'uiColor', 'red'),
    adapter.setNameForProfile(profile, 'Dana'),
    adapter.setAvatar(profile, { id: 'avatar-3', url: '', isDefault: false }),
  ]);
  expect(await adapter.getProfile(profile.id)).toEqual({
    ...profile,
    ...{ audioLanguage: 'he', pcRatings: { CRB: '12' }, uiColor: 'red', name: 'Dana', avatarId: 'avatar-3' },
  });
  await adapter.setDataForProfile(profile, 'audioLanguage', 'auto');
  // Kept as no preference: the operator's default must not come back in its place.
  expect(await adapter.getProfile(profile.id)).toMatchObject({ audioLanguage: 'auto', subtitleLanguage: 'off' });
  await adapter.setDataForProfile(profile, 'yearOfBirth', 1980);
  expect(await adapter.getProfile(profile.id)).toMatchObject({ yearOfBirth: 1980 });
  await adapter.setDataForProfile(profile, 'yearOfBirth', -1);
  await adapter.setDataForProfile(profile, 'uiColor', '');
  // By a screen that still shows the profile as it was.
  await adapter.setDataForProfile(profile, 'pcRatings', { ...profile.pcRatings, TV: '7' });
  const kept = { yearOfBirth: undefined, uiColor: '', pcRatings: { CRB: '12', TV: '7' } };
  expect(await adapter.getProfile(profile.id)).toMatchObject(kept);
});

it('keeps the limits that two tabs set in two rating systems at once', async () => {
  const { adapter, profile } = await signedInAtXmlOperator(demo);
  const turns = new KeyedQueue();
  const holdTurn = (name: string) =>
    new Promise<() => void>((hold) => void turns.run(name, () => new Promise<void>((end) => hold(end))));
  Object.assign(platformServices.storage, { holdTurn });
  await Promise.all([
    adapter.setDataForProfile(profile, 'pcRatings', { CRB: '12' }),
    adapter.setDataForProfile(profile, 'pcRatings', { TV: '7' }),
  ]);
  expect(await adapter.getProfile(profile.id)).toMatchObject({ pcRatings: { CRB: '12', TV: '7' } });
});

it('creates a profile once, also when the answer is lost, and deletes all but the main one', async () => {
  const { adapter, control, profile } = await signedInAtXmlOperator(demo);
  await control.cause({ kind: 'drop', service: 'quorin', endpoint: 'AddProfileToCustomer', times: 1 });
  expect(await adapter.createProfile({ name: 'Once' })).toMatchObject({ profileCreated: false });
  expect(await adapter.createProfile({ name: 'Kim', isPCEnabled: true })).toEqual({ profileCreated: true });
  const [, once, kim] = await adapter.getProfiles();
  expect([once?.name, kim?.isPCEnabled]).toEqual(['Once', true]);
  await control.cause({ kind: 'drop', service: 'quorin', endpoint: 'Profile.Delete', times: 1 });
  await adapter.deleteProfile(kim ?? expect.unreachable());
  await expect(adapter.deleteProfile(profile)).rejects.toMatchObject(failure('ProfileDeletionFailure'));
  expect((await adapter.getProfiles()).map(({ name }) => name)).toEqual(['Demo', 'Once']);
});

it('registers devices and removes them, and says when it was this one', async () => {
  const { adapter, control, device } = await signedInAtXmlOperator(demo);
  const phone = new Device('phone', 'Phone');
  await adapter.registerDevice(phone);
  const onUnregistered = vi.fn();
  adapter.on(BOEvent.DeviceUnregistered, onUnregistered);
  await control.cause({ kind: 'lost', status: 502, service: 'quorin', endpoint: 'Cpe.Delete', times: 1 });
  await adapter.unregisterDevices([phone]);
  expect(onUnregistered).not.toHaveBeenCalled();
  expect((await adapter.getDevices()).map(({ id }) => id)).toEqual([device.id]);
  await adapter.unregisterDevices([device]);
  expect(onUnregistered).toHaveBeenCalled();
});

it('stores consents', async () => {
  const { adapter } = await signedInAtXmlOperator(demo);
  await adapter.setConsent('consent-marketing', '2', true);
  expect(await adapter.getConsentInfoList()).toContainEqual(
    expect.objectContaining({ name: 'consent-marketing', version: '2', accepted: true }),
  );
});
