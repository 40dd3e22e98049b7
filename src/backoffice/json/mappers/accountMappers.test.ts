/*
 * Checks the mappers around an account: its devices, profiles and registration form. The
 * registration cases cover the parser alone, which must refuse unusable steps, and the parser
 * after the function that puts the steps in order.
 */
import { describe, expect, it } from 'vitest';
import { MWErrorType } from '../../../core/errorTypes';
import { profilesFromJson } from '../../core/profiles/profileMapper';
import { extraDetailsFromProfileProperties } from '../../core/profiles/profileToJson';
import { devicesFromJson } from './DeviceMapper';
import { fixOrderOfRegistrationSteps, registrationConfigurationFromJson } from './RegistrationConfigurationMapper';

// No devices at all, a single record in place of a list, and a list with an entry that can't be
// read.
it.each([
  [undefined, []],
  [{ uid: 'one' }, ['one']],
  [[null, { uid: 'two' }], ['two']],
])('reads the devices of %j', (json, ids) => {
  expect(devicesFromJson(json).map(({ id }) => id)).toEqual(ids);
});

it('writes a switch that is off, but no language or year that is unknown', () => {
  // An empty language and a year of -1 stand for unknown and are left out, while false is a value
  // and is written. The strict comparison would also fail on a key that is present but undefined.
  const properties = { isPCEnabled: false, uiLanguage: '', audioLanguage: 'he', yearOfBirth: -1, pcRatings: {} };
  expect(extraDetailsFromProfileProperties(properties)).toStrictEqual({
    IsChildProfile: false,
    AudioLanguage: 'he',
    PCRatings: {},
  });
});

it('does not take an answer that is no list for an account without profiles', () => {
  // An empty list here would look like an account that has no profiles, so the answer has to fail
  // as a parsing error.
  expect(() => profilesFromJson({})).toThrow(expect.objectContaining({ type: MWErrorType.ParsingError }));
});

describe('the registration', () => {
  const form = (action: string, id = 'form') => ({ action, subSteps: [{ id, fields: [{ code: 'email' }] }] });
  const external = (url: object) => ({ action: 'external-create-account', externalRegistration: { url } });

  // The steps go straight to the parser, without being sorted, so a select step ahead of the
  // create step is refused. The unknown action is dropped first, which leaves no step at all.
  it.each([
    [[{ action: 'select-package' }, form('create-account')], 'First step is not a create account step'],
    [[{ action: 'dance' }], 'Configuration does not contain any step'],
    [[{ action: 'create-account', subSteps: [] }], 'Step create-account does not have sub steps'],
    [[external({ tizen: 'https://example.com' })], 'External create account step does not have default URL'],
  ])('refuses %j', (steps, message) => {
    expect(() => registrationConfigurationFromJson({ steps })).toThrow(message);
  });

  it('keeps groups and types that the client does not know', () => {
    const fields = [
      { code: 'city', group: 'address', type: 'string' },
      { code: 'born', group: 'household', type: 'date' },
      { code: 'nickname' },
    ];
    const { steps } = registrationConfigurationFromJson({
      steps: [{ action: 'create-account', subSteps: [{ fields }] }],
    });
    // The first two fields keep their group and type as given, and the third, which has neither,
    // gets empty strings.
    expect(steps).toMatchObject([{ subSteps: [{ fields: [fields[0], fields[1], { group: '', type: '' }] }] }]);
  });

  it('puts the steps in order, and drops second ones and forms without fields', () => {
    const url = { default: 'https://example.com', tizen: 'https://example.com/tv' };
    // The sub step without fields comes first, so the expected result shows that it is dropped and
    // the one after it is kept.
    const update = { ...form('update-account'), subSteps: [{ id: 'empty', fields: [] }, ...form('').subSteps] };
    // Listed out of order and with a second update step, of which only the first may remain.
    const steps = [{ action: 'select-package' }, update, external(url), form('update-account', 'second')];
    expect(
      registrationConfigurationFromJson(fixOrderOfRegistrationSteps({ steps, emailAsUsername: true })),
    ).toMatchObject({
      steps: [external(url), form('update-account'), { action: 'select-package' }],
      emailAsUsername: true,
    });
  });
});
