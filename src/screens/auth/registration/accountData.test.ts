import { expect, it } from 'vitest';
import type { RegistrationField } from '../../../model/account/registration';
import {
  findIncompleteStep,
  prepareAccountData,
  prepareAccountValidationData,
  prepareFormConfigData,
} from './accountData';

function field(code: string, group: string, required = true): RegistrationField {
  return { code, group, required, type: 'string', tmId: code };
}

const SUB_STEPS = [
  { id: 'person', fields: [field('firstName', 'main'), field('surname', '', false)] },
  { id: 'home', fields: [field('city', 'address'), field('hasChildren', 'attributes'), field('size', 'household')] },
];

it('sends each value in its group, and tells what is still unknown from what is empty', () => {
  const data = { firstName: 'Dana', surname: '', city: '', hasChildren: false, confirmPassword: 'secret' };
  const known = { firstName: 'Dana', address: { city: '' }, attributes: { hasChildren: false } };
  expect(prepareAccountData(SUB_STEPS, data)).toEqual({ ...known, household: { size: '' } });
  expect(prepareAccountValidationData(SUB_STEPS, data)).toEqual({ ...known, household: { size: null } });
});

it('begins with the values of the account, whatever their group and type', () => {
  const account = {
    firstName: 'Dana',
    address: { city: 'Haifa' },
    attributes: { hasChildren: false },
    household: { size: 4 },
  };
  const data = prepareFormConfigData(SUB_STEPS, account);
  expect(data).toEqual({ firstName: 'Dana', surname: undefined, city: 'Haifa', hasChildren: false, size: '4' });
  expect(prepareAccountData(SUB_STEPS, data)).toEqual({ ...account, household: { size: '4' } });
});

it.each([
  [{ firstName: 'Dana' }, 0, 1],
  [{ firstName: 'Dana', surname: 'Levi', attributes: { hasChildren: false } }, 1, 1],
  [
    {
      firstName: 'Dana',
      surname: 'Levi',
      address: { city: 'Haifa' },
      attributes: { hasChildren: false },
      household: { size: 4 },
    },
    -1,
    -1,
  ],
])('of %j step %i is the first that lacks something, or %i where more follows', (account, step, stepBefore) => {
  expect([false, true].map((isFollowed) => findIncompleteStep(SUB_STEPS, account, isFollowed))).toEqual([
    step,
    stepBefore,
  ]);
});
