// @vitest-environment jsdom
import { beforeAll, expect, it } from 'vitest';
import { loadAllTexts } from '../../../i18n/translationLoader';
import type { AppliedVoucher } from '../../../model/commerce/vouchers/voucherTypes';
import { VoucherType } from '../../../model/commerce/vouchers/voucherTypes';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { pressBack, renderWithModals, speakEnglish } from '../../../testing/modalStage';
import { act, fireEvent, screen } from '../../../testing/render';
import { HastyPresses } from '../../../ui/kit/input/HastyPresses';
import { useVoucherCode } from '../vouchers/useVoucherCode';
import { PlanVoucherEntryPiccolo } from './PlanVoucherEntryPiccolo';

beforeAll(async () => {
  bindFakePlatform();
  await speakEnglish();
  await loadAllTexts();
});

let answer = (_: { readonly isValid: boolean }) => {};

function Entry() {
  const voucher = useVoucherCode<AppliedVoucher>();
  const apply = () =>
    new Promise<AppliedVoucher>((resolve, reject) => {
      answer = ({ isValid }) => (isValid ? resolve({ type: VoucherType.Discount, vouchers: [] }) : reject(new Error()));
    });
  return <PlanVoucherEntryPiccolo {...voucher} apply={apply} presses={new HastyPresses(0)} />;
}

const press = (testID: string) => act(async () => void fireEvent.click(screen.getByTestId(testID)));
const isOpen = () => screen.queryByTestId('modal') !== null;

async function tryCode(code: string, isValid: boolean): Promise<void> {
  fireEvent.change(screen.getByTestId('modal').querySelector('input') ?? expect.unreachable(), {
    target: { value: code },
  });
  await press('button_apply_voucher');
  await pressBack();
  expect(isOpen(), 'while the code is checked').toBe(true);
  await act(async () => answer({ isValid }));
  expect(isOpen()).toBe(false);
}

it('shows on the page only a code that has been tried, and lets it be changed', async () => {
  await act(async () => void renderWithModals(<Entry />));
  await press('button_voucher');
  await pressBack();
  expect(isOpen()).toBe(false);

  await press('button_voucher');
  await tryCode('SPENT', false);
  expect(screen.getByDisplayValue('SPENT')).toBeTruthy();

  await press('button_voucher_code');
  await tryCode('HALF', true);
  await press('button_voucher_code');
  expect(screen.getByText('Your voucher')).toBeTruthy();
  await press('button_apply_voucher');
  expect(isOpen()).toBe(false);
  expect(screen.getByTestId('button_voucher')).toBeTruthy();
});
