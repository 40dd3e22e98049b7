// @vitest-environment jsdom
import { beforeAll, expect, it } from 'vitest';
import { Configuration } from '../../../app/config/Configuration';
import { boProxy } from '../../../backoffice/core/boProxy';
import { mw } from '../../../core/mw';
import { loadAllTexts } from '../../../i18n/translationLoader';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { ReportersBuilder } from '../../../reporting/ReportersBuilder';
import { renderWithModals, speakEnglish } from '../../../testing/modalStage';
import { waitFor } from '../../../testing/render';
import { bindServices, serviceWith } from '../../../testing/serviceStage';
import { FocusLayerManager } from '../../../ui/kit/focus/FocusParent';
import { PaymentMethods } from './PaymentMethods';

beforeAll(async () => {
  bindFakePlatform();
  boProxy.reportersBuilder = new ReportersBuilder();
  await speakEnglish();
  await loadAllTexts();
});

it.each([
  ['the first card', [{ id: 1 }, { id: 2 }], 'item_0'],
  ['the way to add one where there is none', [], 'button_add_a_card'],
])('by remote control the page begins at %s', async (_, cards, focused) => {
  bindServices({
    configuration: new Configuration(),
    customer: { profiles: [] },
    inactivityMonitor: { setFocusedRouteName() {} },
  });
  const payment = serviceWith({
    waitForMethods: async () => {},
    getCustomerCreditCards: async () => cards,
    getRemovableCards: async () => cards,
  });
  Object.assign(mw, { payment });
  renderWithModals(
    <FocusLayerManager>
      <PaymentMethods />
    </FocusLayerManager>,
    {},
  );
  const getFocusedId = () => document.querySelector<HTMLElement>('[data-focused]')?.dataset.testid;
  await waitFor(() => expect(getFocusedId()).toBe(focused));
});
