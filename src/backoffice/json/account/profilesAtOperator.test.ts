import { expect, it, vi } from 'vitest';
import { DEMO_ACCOUNTS, DEMO_PIN } from '../../../../operator/accounts';
import { signedInAtOperator } from '../../../../operator/testing/adapterAtOperator';
import { mw } from '../../../core/mw';
import { Device } from '../../../model/account/Device';
import { PinState, ProfileType } from '../../../model/account/profile';
import { failure } from '../../../testing/failure';
import { BOEvent } from '../../core/backOfficeEvents';
import { Vrx8Api } from '../requests/Vrx8Api';

const { demo, family } = DEMO_ACCOUNTS;

it('creates profiles with their settings until the account is full, and deletes all but the main one', async () => {
  const { adapter, profile: main } = await signedInAtOperator(family);
  const settings = { name: 'Kim', pinState: PinState.ProfilePinRequired, yearOfBirth: 2015, isPCEnabled: true };
  expect(await adapter.createProfile(settings)).toEqual({ profileCreated: true });
  expect(await adapter.createProfile({})).toMatchObject({ error: failure('ProfileCreationFailure') });
  await adapter.createProfile({ name: 'Fifth' });
  expect(await adapter.createProfile({ name: 'Sixth' })).toMatchObject({
    profileCreated: false,
    error: failure('TooManyProfiles'),
  });

  const kim = (await adapter.getProfiles())[3] ?? expect.unreachable();
  expect(kim).toMatchObject({ ...settings, type: ProfileType.Normal });
  await adapter.deleteProfile(kim);
  await expect(adapter.deleteProfile(main)).rejects.toMatchObject(failure('ProfileDeletionFailure'));
  expect((await adapter.getProfiles()).map(({ name }) => name)).toEqual(['Alex', 'Sam', 'Robin', 'Fifth']);
});

it('creates one profile when the answer is lost, and tells of one whose settings were not stored', async () => {
  const { adapter, control } = await signedInAtOperator(demo);
  await control.cause({ kind: 'drop', service: 'accounts', endpoint: 'createProfile', times: 1 });
  await adapter.createProfile({ name: 'Once' });
  await control.cause({ kind: 'status', status: 500, service: 'accounts', endpoint: 'updateProfile' });
  expect(await adapter.createProfile({ name: 'Bare' })).toMatchObject({
    profileCreated: true,
    error: failure('ProfileUpdateFailure'),
  });
  expect((await adapter.getProfiles()).map(({ name }) => name)).toEqual(['Demo', 'Once', 'Bare']);
});

it('keeps every setting of several that are changed at once, except the one that was refused', async () => {
  const { adapter, control, profile } = await signedInAtOperator(demo);
  const updates = { service: 'accounts', endpoint: 'updateProfile', times: 1 } as const;
  await control.cause({ ...updates, kind: 'slow', delayMs: 100 });
  await control.cause({ ...updates, kind: 'status', status: 500 });
  const outcomes = await Promise.allSettled([
    adapter.setDataForProfile(profile, 'audioLanguage', 'he'),
    adapter.setDataForProfile(profile, 'uiColor', 'refused'),
    adapter.setNameForProfile(profile, 'Dana'),
    adapter.setAvatar(profile, { id: 'avatar-3', url: 'three.png', isDefault: false }),
    adapter.setDataForProfile(profile, 'pinState', PinState.ProfilePinRequired),
    adapter.setDataForProfile(profile, 'name', 'Not this way'),
  ]);
  expect(outcomes.flatMap((outcome) => (outcome.status === 'rejected' ? [outcome.reason] : []))).toMatchObject([
    failure('ProfileUpdateFailure'),
    failure('NotImplemented'),
  ]);
  expect(await adapter.getProfile(profile.id)).toEqual({
    ...profile,
    audioLanguage: 'he',
    name: 'Dana',
    avatarId: 'avatar-3',
    avatarUri: 'three.png',
    pinState: PinState.ProfilePinRequired,
  });
});

it('undoes nothing that was changed elsewhere, by a screen that still shows the profile as it was', async () => {
  const { adapter, profile: seen } = await signedInAtOperator(demo);
  const attributes = { IsChildProfile: true, PCRatings: { MPAA: 'PG', TV: 'TV-G' }, FromNewerVersion: 'kept' };
  const elsewhere = { name: 'Dana', requiresPin: true, attributes: { ...attributes, AudioLanguage: 'he' } };
  await adapter.vrx8Requester.sendRequest(Vrx8Api.updateProfile(seen.id, elsewhere));

  await adapter.setDataForProfile(seen, 'subtitleLanguage', 'en');
  await adapter.setDataForProfile(seen, 'audioLanguage', '');
  await adapter.setDataForProfile(seen, 'pcRatings', { ...seen.pcRatings, TV: 'TV-14' });
  expect(await adapter.vrx8Requester.sendRequest(Vrx8Api.getProfile(seen.id))).toMatchObject({
    ...elsewhere,
    attributes: { ...attributes, SubtitleLanguage: 'en', PCRatings: { MPAA: 'PG', TV: 'TV-14' } },
  });
  expect(await adapter.getProfile(seen.id)).toMatchObject({ audioLanguage: '' });

  const gone = { ...seen, id: 'gone' };
  await expect(adapter.setNameForProfile(gone, 'Jo')).rejects.toMatchObject(failure('ProfileUpdateFailure'));
});

it('checks and changes the two PINs apart, logs neither, and takes no outage for a wrong one', async () => {
  const { adapter, control, log, profile } = await signedInAtOperator(family);
  expect(profile.pinState).toBe(PinState.ProfilePinRequired);
  await adapter.verifyProfilePin(profile, DEMO_PIN);
  await adapter.setPinForProfile(profile, '9753');
  await adapter.verifyPurchasePin(DEMO_PIN);
  await adapter.setPurchasePin('8642');

  await Promise.all([adapter.verifyProfilePin(profile, '9753'), adapter.verifyPurchasePin('8642')]);
  await expect(adapter.verifyProfilePin(profile, DEMO_PIN)).rejects.toMatchObject(failure('IncorrectPin'));
  await expect(adapter.verifyPurchasePin('9753')).rejects.toMatchObject(failure('IncorrectPin'));
  const other = (await adapter.getProfiles())[1] ?? expect.unreachable();
  await expect(adapter.setPinForProfile(other, '1111')).rejects.toMatchObject(failure('ProfileUpdateFailure'));
  await expect(adapter.setPinForProfile(profile, '1')).rejects.toMatchObject(failure('ProfileUpdateFailure'));
  await control.cause({ kind: 'status', status: 500, service: 'accounts' });
  await expect(adapter.verifyProfilePin(profile, '9753')).rejects.toMatchObject(failure('BOBadResponse'));
  expect(log()).not.toMatch(/["'](9753|8642)/);
});

it("keeps the answers to consents, and tells the agreement's version only while it is accepted", async () => {
  const { adapter } = await signedInAtOperator(demo);
  Object.defineProperty(mw.configuration, 'enabledEULA', { value: true });
  await adapter.setConsent('zorvan-eula', '2', true);
  expect((await adapter.getCustomer()).acceptedEULAVersion).toBe('2');
  await adapter.setConsent('zorvan-eula', '3', false);
  await adapter.setConsent('consent-marketing', '1', true);
  expect((await adapter.getCustomer()).acceptedEULAVersion).toBeUndefined();
  expect((await adapter.getConsentInfoList()).slice(0, 2)).toEqual([
    { name: 'zorvan-eula', version: '3', accepted: false, timestamp: expect.any(Date) },
    { name: 'consent-marketing', version: '1', accepted: true, timestamp: expect.any(Date) },
  ]);
});

it('tells of the removal of this device, and not of that of another', async () => {
  const { adapter, control, device } = await signedInAtOperator(demo);
  const phone = new Device('phone', 'Phone');
  await adapter.registerDevice(phone);
  const onUnregistered = vi.fn();
  adapter.on(BOEvent.DeviceUnregistered, onUnregistered);

  // A gateway doesn't wait until it is done.
  await control.cause({
    kind: 'lost',
    status: 504,
    service: 'device-manager',
    endpoint: 'unregisterDevices',
    times: 1,
  });
  await adapter.unregisterDevices([phone]);
  expect(onUnregistered).not.toHaveBeenCalled();
  await adapter.unregisterDevices([device]);
  expect(onUnregistered).toHaveBeenCalledOnce();
});

it('registers devices up to the limit, and makes room for as long as removals are left', async () => {
  const { adapter, device, log } = await signedInAtOperator(family);
  const [phone, tablet, laptop] = [new Device('phone', 'Phone'), new Device('tab', 'Tablet'), new Device('pc', 'PC')];
  await adapter.registerDevice(phone);
  await adapter.registerDevice(tablet);
  await expect(adapter.registerDevice(laptop)).rejects.toMatchObject(failure('TooManyDevices'));

  await adapter.unregisterDevices([phone, tablet], DEMO_PIN);
  await adapter.registerDevice(laptop);
  await expect(adapter.unregisterDevices([laptop])).rejects.toMatchObject(
    failure('DeviceRemovalLimitExceededException'),
  );
  await adapter.updateDeviceNotificationId(device, 'push-token');
  expect(await adapter.getDevices()).toEqual([{ ...device, externalNotificationSystemDeviceId: 'push-token' }, laptop]);
  expect(log()).not.toContain('push-token');
});
