/*
 * Changes the devices, profiles, consents and settings of a household. Most actions are wrapped in
 * toEach, which finds all targets before it changes the first; those on the root read their
 * arguments from their one target. The changes are made to the household's own objects, which is
 * why the other protocol sees them too. A profile's json is replaced by a changed copy, never
 * altered in place.
 */
import { HttpStatus } from '../../../src/backoffice/core/http/httpVocabulary';
import { NO_MUTATIONS_LEFT, TOO_MANY_DEVICES } from '../../../src/backoffice/xml/protocol/errorCodes';
import { ConsentState } from '../../../src/model/account/customer';
import { PinState } from '../../../src/model/account/profile';
import type { Profile } from '../../household/Profile';
import { Refusal } from '../../server/jsonReply';
import type { JsonRecord } from '../../server/request';
import { requireText } from '../../server/request';
import type { Arguments } from '../readQuery';
import { settingsOf } from '../schema/account';
import { Resource } from '../schema/Resource';
import type { Action, Actions } from './action';
import { targetOf, textIn, toEach } from './action';

export const accountActions = {
  'Cpe.Delete': (targets, { household }) => {
    // All ids go to the household in one call, so that it can refuse them together. One by one,
    // through toEach, some would be gone before the refusal.
    if (household.removeDevices(targets.map(({ id }) => id))) return undefined;
    throw new Refusal(HttpStatus.Forbidden, NO_MUTATIONS_LEFT);
  },

  /** Sent before a device is registered, too. */
  'Cpe.ForceUpdateLocation': () => undefined,

  AddCpeToCustomer(targets, inquiry) {
    const { args } = targetOf(targets);
    const { household } = inquiry;
    const uid = requireText(textIn(args, 'CpeId'), 'CpeId');
    // Whoever has removed that many has swapped devices too often.
    if (!household.hasDeviceRemovalsLeft) throw new Refusal(HttpStatus.Forbidden, NO_MUTATIONS_LEFT);
    // Without room this is false and nothing is registered. That case and a registration that
    // yields no device both end in the refusal below.
    const device = household.hasRoomForDevice && household.registerDevice({ uid, name: textIn(args, 'Name') });
    if (device) return new Resource('Cpe', device, inquiry);
    throw new Refusal(HttpStatus.Forbidden, TOO_MANY_DEVICES[1]);
  },

  'Customer.AddNamedProperties': toEach('Customer', ({ account }, args) => {
    // New values come last and win over old ones of the same name; properties that aren't sent
    // stay as they are.
    account.attributes = { ...account.attributes, ...Object.fromEntries(namesAndTexts(args)) };
  }),

  'Customer.Update': toEach('Customer', ({ mainProfile }, args, { nowMs }) => {
    // One action can carry several consents: the text of each is the answer, and its attributes
    // tell which consent in which version. Without any, nothing happens.
    for (const { text, attributes } of args.get('Consents') ?? []) {
      // The text has to be exactly one of the known states; any other leaves this undefined and is
      // refused below.
      const status = Object.values(ConsentState).find((state) => state === text);
      const { type, version } = attributes;
      if (!status || !type || !version) throw new Refusal(HttpStatus.BadRequest, 'Not the answer to a consent');
      // Kept by type, so a later answer to the same consent takes the place of the earlier one,
      // with its version.
      mainProfile.consents.set(type, { version, status, date: new Date(nowMs).toISOString() });
    }
  }),

  AddProfileToCustomer(targets, inquiry) {
    const { household } = inquiry;
    if (!household.hasRoomForProfile) {
      throw new Refusal(HttpStatus.Forbidden, 'No room for another profile');
    }
    const name = textIn(targetOf(targets).args, 'Name');
    // A new profile starts in the language of the request that makes it, until Profile.Update
    // changes that.
    const attributes = { UILanguage: inquiry.language };
    return new Resource('Profile', household.addProfile({ name, attributes }), inquiry);
  },

  'Profile.Delete': toEach('Profile', (profile, _args, { household }) => {
    // Consents are kept on the main profile, among other things, so a household can't do without
    // it.
    if (profile === household.mainProfile) throw new Refusal(HttpStatus.Forbidden, 'The main profile stays');
    household.profiles.delete(`${profile.json.id}`);
  }),

  'Profile.Update': toEach('Profile', (profile, args, { household }) => {
    // Whether the argument was sent decides, not whether it has a text: a missing one leaves the
    // value alone, while an empty one is still a change.
    if (args.has('Name')) profile.json = { ...profile.json, name: textIn(args, 'Name') };
    if (args.has('Language')) changeSettings(profile, { UILanguage: textIn(args, 'Language') });
    if (args.has('Pin')) household.setPin(profile, textIn(args, 'Pin'));
  }),

  'Profile.AddNamedProperties': toEach('Profile', (profile, args) => {
    // These two have places of their own in the profile, so they are taken out before the rest is
    // merged into the attributes.
    const { ProfileAuthentication, AvatarId, ...settings } = Object.fromEntries(namesAndTexts(args));
    changeSettings(
      profile,
      Object.fromEntries(Object.entries(settings).map(([name, text]) => [name, settingFrom(text)])),
    );
    if (AvatarId !== undefined) profile.json = { ...profile.json, avatarId: AvatarId };
    // Nothing sent, or an empty text, keeps the present rule. Any other value than
    // ProfilePinRequired switches the pin off.
    if (!ProfileAuthentication) return;
    profile.json = { ...profile.json, requiresPin: ProfileAuthentication === PinState.ProfilePinRequired };
  }),

  'Profile.SetAudioLanguagePreferences': setsLanguage('Audio'),
  'Profile.SetSubtitleLanguagePreferences': setsLanguage('Subtitle'),
  'Profile.DeleteAudioLanguagePreferences': setsLanguage('Audio'),
  'Profile.DeleteSubtitleLanguagePreferences': setsLanguage('Subtitle'),
} satisfies Actions;

/** Without the argument there is no preference any more. */
function setsLanguage(kind: 'Audio' | 'Subtitle'): Action {
  return toEach('Profile', (profile, args) => {
    // Setting and deleting share this. With AudioLanguagePreference 'en' AudioLanguage becomes
    // 'en'; without it the text is empty and undefined overwrites the old value, which leaving the
    // key out would not do.
    changeSettings(profile, { [`${kind}Language`]: textIn(args, `${kind}LanguagePreference`) || undefined });
  });
}

function changeSettings(profile: Profile, changes: JsonRecord): void {
  profile.json = { ...profile.json, attributes: { ...settingsOf(profile), ...changes } };
}

function namesAndTexts(args: Arguments): [name: string, text: string][] {
  // Of an argument with several values the first alone is used, as textIn reads it.
  return Array.from(args.keys(), (name) => [name, textIn(args, name)]);
}

/** As the other back office keeps it: only texts can be named properties. */
function settingFrom(text: string): unknown {
  // 'true' becomes true and '{"CRB":"7"}' an object, but '7' stays a text, since numbers are not
  // among the patterns.
  return /^(true|false|\{.*\})$/.test(text) ? JSON.parse(text) : text;
}
