import type { Page } from '@playwright/test';
import { test as base, expect } from '@playwright/test';
import type { BackOfficeName, Deployment, PaymentMethodName } from '../operator/deployment';
import type { VerdictOptions } from '../operator/reports/verdict';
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
  readonly signInService: Deployment['signInService'];
  /** By default nothing is for sale. */
  readonly paymentMethods: readonly PaymentMethodName[];
  readonly sellsPackages: boolean;
  /**
   * Clients report, and at the end that must agree with what the operator has seen. Where channels also play in
   * previews, they are judged only by what was reported of them.
   */
  readonly collectsReports: boolean | 'besidePreviews';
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
  signInService: ['Kelvora', { option: true }],
  paymentMethods: [[], { option: true }],
  sellsPackages: [false, { option: true }],
  collectsReports: [false, { option: true }],
  standIn: [undefined, { option: true }],

  async operator(
    {
      channelCount,
      hasHeroBannerAtHome,
      welcomesGuests,
      backOffice,
      signInService,
      paymentMethods,
      sellsPackages,
      collectsReports,
    },
    use,
  ) {
    const operator = await startOperator({
      channelCount,
      hasHeroBannerAtHome,
      welcomesGuests,
      backOffice,
      signInService,
      paymentMethods,
      sellsPackages,
      collectsReports: Boolean(collectsReports),
    });
    await use(operator);
    await operator.close();
  },

  async viewer({ page, operator, device, standIn, collectsReports }, use, info) {
    const application = await serveApplication(operator, { folder: standIn && (await obtainPage(standIn)) });
    const uncaughtErrors: Error[] = [];
    const context = page.context();
    context.on('weberror', (failure) => uncaughtErrors.push(failure.error()));
    await context.addInitScript(() =>
      addEventListener('securitypolicyviolation', ({ effectiveDirective, blockedURI }) => {
        throw new Error(`The content security policy refuses ${blockedURI} by ${effectiveDirective}`);
      }),
    );
    const viewer = new Viewer(page, application.url, device);
    await use(viewer);
    if (collectsReports && info.status === info.expectedStatus) {
      await expectRightReports(viewer, page, operator, { besidePreviews: collectsReports === 'besidePreviews' });
    }
    await application.close();
    expect(uncaughtErrors, 'errors that nobody caught').toEqual([]);
  },
});

/** What still plays ends with its page, and is reported by the next one. */
async function expectRightReports(viewer: Viewer, page: Page, operator: Operator, options: VerdictOptions) {
  await operator.control.clearTroubles();
  await page.goto('about:blank');
  await viewer.open();
  // From a new sign-in on, the verdict misses whatever is still to be reported. Who has signed out reported it before.
  await expect(page.getByTestId(/^(screen_home|input_username)$/)).toBeVisible({ timeout: 30_000 });
  await expect.poll(() => operator.control.judgeReports(options), { timeout: 15_000 }).toEqual([]);
}

export { expect };
