import { test as base, expect } from '@playwright/test';
import type { BackOfficeName, PaymentMethodName } from '../operator/deployment';
import type { Operator } from '../operator/startOperator';
import { startOperator } from '../operator/startOperator';
import { serveApplication } from '../scripts/applicationServer';
import type { Device } from './devices';
import type { PageName } from './pages';
import { obtainPage } from './pages';
import { Viewer } from './viewer';

export interface JourneyOptions {
  readonly device: Device;
  /** By default as many as the operator has by itself. */
  readonly channelCount?: number;
  /** Its previews cost half a processor, so only those journeys that are about it have one. */
  readonly hasHeroBannerAtHome: boolean;
  readonly welcomesGuests: boolean;
  readonly backOffice: BackOfficeName;
  /** By default nothing is for sale. */
  readonly paymentMethods: readonly PaymentMethodName[];
  readonly sellsPackages: boolean;
  /** What stands in for the application as it is delivered. */
  readonly standIn?: PageName;
}

/** Each journey has a fresh profile and an operator of its own, so that its troubles reach no other. */
export const test = base.extend<JourneyOptions & { operator: Operator; viewer: Viewer }>({
  device: ['tv', { option: true }],
  channelCount: [undefined, { option: true }],
  hasHeroBannerAtHome: [false, { option: true }],
  welcomesGuests: [false, { option: true }],
  backOffice: ['Vrx8', { option: true }],
  paymentMethods: [[], { option: true }],
  sellsPackages: [false, { option: true }],
  standIn: [undefined, { option: true }],

  async operator(
    { channelCount, hasHeroBannerAtHome, welcomesGuests, backOffice, paymentMethods, sellsPackages },
    use,
  ) {
    const options = { channelCount, hasHeroBannerAtHome, welcomesGuests, backOffice, paymentMethods, sellsPackages };
    const operator = await startOperator(options);
    await use(operator);
    await operator.close();
  },

  async viewer({ page, operator, device, standIn }, use) {
    const application = await serveApplication(operator, { folder: standIn && (await obtainPage(standIn)) });
    const uncaughtErrors: Error[] = [];
    page.on('pageerror', (error) => uncaughtErrors.push(error));
    await use(new Viewer(page, application.url, device));
    await application.close();
    expect(uncaughtErrors, 'errors that nobody caught').toEqual([]);
  },
});

export { expect };
