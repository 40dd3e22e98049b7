import { expect, it, onTestFinished, vi } from 'vitest';
import { BackOfficeEvent } from '../backoffice/core/backOfficeEvents';
import { CredentialsType } from '../backoffice/core/sso/CredentialsType';
import { MWError } from '../core/errors';
import { MWErrorType } from '../core/errorTypes';
import { MWEvent } from '../core/mwEvents';
import { delay } from '../core/timers';
import type { ConsentDefinition } from '../model/account/customer';
import { CatalogEvent } from '../services/catalog/catalogEvents';
import { CustomerEvent } from '../services/customer/customerEvents';
import { SubscriptionEvent } from '../services/subscriptions/subscriptionEvents';
import { UserAgreementEvent } from '../services/userAgreementEvents';
import type { ScriptedMiddleware, World } from '../testing/rootStage';
import { child, finishStart, launchRoot, parent } from '../testing/rootStage';
import { seededRandom } from '../testing/seededRandom';
import type { AppRoot } from './AppRoot';
import { AppState } from './AppState';
import { describeAppError } from './errors/describeAppError';

const RUNS = 1000;
const EVENTS_OF_RUN = 20;

const outage = new MWError(MWErrorType.SSOUnavailableError);
const refusal = new MWError(MWErrorType.SSOServerError);

/** What comes between a sign-in and "initialized". Answers true when the start ends with it. */
type Step = (middleware: ScriptedMiddleware, random: (below: number) => number) => unknown;

const steps: readonly Step[] = [
  () => false,
  ({ customer }) => customer.notify(CustomerEvent.UILanguageChanged, { from: 'en', to: 'he' }),
  ({ bo }) => bo.notify(BackOfficeEvent.BackOfficeUnavailable, outage),
  ({ userAgreement }) =>
    new Promise<void>((resolve) => {
      userAgreement.once(UserAgreementEvent.UidUsageAgreementConfirmed, resolve);
      userAgreement.notify(UserAgreementEvent.UidUsageAgreementRequired);
    }),
  async (middleware, random) => {
    const { subscriptions, session } = middleware;
    subscriptions.notify(SubscriptionEvent.RenewSubscriptionRequired);
    await delay(random(20_000));
    if (session === middleware.session) subscriptions.notify(SubscriptionEvent.SubscriptionStatusValid);
  },
  (middleware) => {
    middleware.failRegistrationOfDevice();
    return true;
  },
  (middleware, random) => {
    middleware.notify(MWEvent.InitializationFailed, random(2) ? outage : refusal);
    return true;
  },
];

/** Does what the screen offers to a viewer who wants to watch. */
function goOn({ getStatus, ...root }: AppRoot, middleware: ScriptedMiddleware, world: World): unknown {
  const { appState, appError, isAgreementRequired } = getStatus();
  if (isAgreementRequired) return root.confirmAgreement();
  switch (appState) {
    case AppState.LoginScreen:
      return void root.signIn.login({ type: CredentialsType.Password, username: 'dana', password: 'secret' });
    case AppState.LoginCustomStep:
      return root.signIn.answerStep({ selectedChoices: [] });
    case AppState.RenewSubscription:
      return root.reinitialize();
    case AppState.Consents:
      return void delay(2000).then(() => {
        world.consents = [];
        root.onConsentsHandled();
      });
    case AppState.AppError: {
      if (appError?.type === MWErrorType.AccountNotActivated) return root.tryLoginAgain();
      const [wayOn] = appError ? describeAppError(appError, middleware.bo.isLoggedIn).waysOn : [];
      if (wayOn) (wayOn === 'logout' ? root.logout : root.reinitialize)();
    }
  }
}

/** Answers what has happened, where each fault stands in capitals. */
async function runInDisorder(seed: number): Promise<string> {
  const random = seededRandom(seed);
  const pick = <Item>(items: readonly Item[]) => items[random(items.length)] as Item;
  let isCalm = false;
  const world: World = {
    isStored: random(2) === 0,
    loginMs: random(8000),
    logoutMs: random(3000),
    contentMs: random(3000),
    async beforeLogin({ bo }) {
      if (isCalm || random(4) > 0) return;
      await new Promise<void>((resolve) => {
        const answers = { onUserResponse: () => resolve(), onUserCancel: resolve };
        bo.notify(BackOfficeEvent.LoginUserActionRequired, { id: '1', message: '', choices: [], ...answers });
      });
      bo.notify(BackOfficeEvent.LoginInProgress);
    },
    async afterLogin(started) {
      const { session } = started;
      for (const step of isCalm ? [] : [pick(steps), pick(steps)]) {
        await delay(random(2000));
        if (session !== started.session || (await step(started, random)) || session !== started.session) return;
      }
      finishStart(started);
    },
  };
  const { root, middleware } = await launchRoot(world, () => delay(random(3000)));
  const { bo, customer, catalog, subscriptions } = middleware;

  /** The session in which a change of profile is under way. */
  let switching: object | undefined;
  async function switchProfile(): Promise<void> {
    const { session } = middleware;
    const from = customer.currentProfile;
    const to = from === parent ? child : parent;
    switching = session;
    customer.currentProfile = to;
    customer.notify(CustomerEvent.ProfileChangeStarted, { from, to });
    await delay(random(3000));
    if (session !== middleware.session) return;
    switching = undefined;
    if (random(2)) return customer.notify(CustomerEvent.ProfileChangeFinished, { from, to });
    if (random(2)) customer.currentProfile = from;
    customer.notify(CustomerEvent.ProfileChangeFailed, outage);
  }

  const events = {
    goOn: () => goOn(root, middleware, world),
    wait: () => {},
    mountAnew: () => root.onMounted(),
    troubleStarts: () => Object.assign(world, { startFailure: pick([outage, refusal, undefined]) }),
    troubleLogins: () => {
      const { SSOUnauthorized, SSOUnavailableError, AccountNotActivated } = MWErrorType;
      world.loginFailure = pick([SSOUnauthorized, SSOUnavailableError, AccountNotActivated, undefined]);
    },
  };
  const eventsOfSession = {
    askConsents: () => {
      if (customer.currentProfile === parent) world.consents = [{ name: 'terms' } as ConsentDefinition];
      catalog.notify(CatalogEvent.ContentOutdated);
    },
    failRenewal: () => {
      bo.notify(BackOfficeEvent.LoginError, pick([outage, refusal]));
      bo.notify(BackOfficeEvent.LoginRequired);
    },
    loseSession: () => bo.notify(BackOfficeEvent.ShowLogoutPrompt, new MWError(MWErrorType.SSORefreshTokenExpired)),
    loseDevice: () => bo.notify(BackOfficeEvent.DeviceUnregistered),
    relogin: () => bo.notify(BackOfficeEvent.Relogin),
    endSubscription: () => subscriptions.notify(SubscriptionEvent.RenewSubscriptionRequired),
    signOutElsewhere: () => bo.logout(),
  };
  const eventsOfHome = {
    switchProfile,
    changeLanguage: () => customer.notify(CustomerEvent.UILanguageChanged, { from: 'en', to: 'he' }),
    signOut: root.logout,
  };

  const history: string[] = [];
  let state = root.getStatus().appState;
  root.onChange(() => {
    if (state === root.getStatus().appState) return;
    state = root.getStatus().appState;
    history.push(`→ ${state}`);
    const isAtHome = middleware.isInitialized && switching !== middleware.session;
    if (state === AppState.Ready && !isAtHome) history.push('TOO SOON');
    const isAsked = world.consents?.length && customer.currentProfile === parent;
    if (state === AppState.Consents && !isAsked) history.push('NOTHING TO ASK');
  });
  for (let count = 0; count < EVENTS_OF_RUN; count++) {
    const possible: Record<string, () => unknown> = {
      ...events,
      ...(middleware.isInitialized && eventsOfSession),
      ...(state === AppState.Ready && eventsOfHome),
    };
    const name = pick(Object.keys(possible));
    history.push(name);
    void possible[name]?.();
    await vi.advanceTimersByTimeAsync(pick([0, 10, 1000, 10_000]));
  }

  history.push('calm');
  isCalm = true;
  Object.assign(world, { startFailure: undefined, loginFailure: undefined });
  for (let round = 0; round < 5; round++) {
    await vi.advanceTimersByTimeAsync(60_000);
    goOn(root, middleware, world);
  }
  if (state !== AppState.Ready) history.push('STUCK');
  return `${seed}: ${history.join(' ')}`;
}

it('whatever happens in whatever order, the viewer finds the way home, and is not there too soon', async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  for (let seed = 1; seed <= RUNS; seed++) expect(await runInDisorder(seed)).not.toMatch(/[A-Z]{4}/);
});
