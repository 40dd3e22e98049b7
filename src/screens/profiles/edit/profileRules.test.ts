import { beforeEach, expect, it } from 'vitest';
import { MWErrorType } from '../../../core/errorTypes';
import { bindServices } from '../../../testing/serviceStage';
import { readYearOfBirth, validateProfileName, validateYearOfBirth } from './profileRules';

beforeEach(() => {
  bindServices({ customer: { profiles: [{ name: 'Ann' }] } });
});

it.each([
  ['', MWErrorType.ProfileNameEmpty],
  ['x'.repeat(31), MWErrorType.ProfileNameTooLong],
  ['x'.repeat(30), undefined],
  ['Ann', MWErrorType.ProfileNameAlreadyExists],
  ['ann', undefined],
])('answers the name "%s" with %s', (name, type) => {
  expect(validateProfileName(name)?.type).toBe(type);
});

it.each([
  ['', false, undefined],
  ['', true, MWErrorType.ProfileYearOfBirthMandatory],
  ['-1', false, MWErrorType.ProfileYearOfBirthNotANumber],
  ['1899', false, MWErrorType.ProfileBirthDateTooOld],
  ['1900', true, undefined],
  ['2026', true, undefined],
  ['2027', false, MWErrorType.ProfileBirthDateTooLate],
])('answers the year "%s", which is required: %s, with %s', (year, isRequired, type) => {
  expect(validateYearOfBirth(readYearOfBirth(year), isRequired, 2026)?.type).toBe(type);
});
