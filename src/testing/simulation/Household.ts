import { DEMO_PIN } from '../../../operator/accounts';
import type { BackOfficeName } from '../../../operator/deployment';
import { FACTORY_PIN_FOR_VIEWERS } from '../../../operator/deployment';
import { HOUR_MS, MINUTE_MS, SECOND_MS } from '../../core/time';
import type { Client, ClientGlobals } from './buildClient';
import type { Device } from './Device';
import type { Dice } from './dice';
import { Page } from './Page';
import { SimulatedTime } from './SimulatedTime';
import type { Weather } from './TroubledOperator';
import { TroubledOperator } from './TroubledOperator';

const START_MS = Date.parse('2030-01-15T18:00:00Z');
const LONGEST_MS = 2 * HOUR_MS;

/** Devices of an operator's customers, each page with a whole client. `story` tells what became of them. */
export class Household {
  readonly time = new SimulatedTime(START_MS, LONGEST_MS);
  readonly story: string[] = [];
  /** Of the accounts that its devices have been signed in to. */
  readonly usernames = new Set<string>();
  readonly operator: TroubledOperator;
  private lastNumber = 0;

  constructor(
    readonly backOffice: BackOfficeName,
    readonly dice: Dice,
    readonly startClient: (globals: ClientGlobals) => Client,
  ) {
    this.operator = new TroubledOperator(backOffice, this.time, dice);
  }

  nextNumber(): number {
    return ++this.lastNumber;
  }

  tell(event: string): void {
    this.story.push(`${((this.time.nowMs - START_MS) / SECOND_MS).toFixed(1)} s: ${event}`);
  }

  /** Until `isOver`, the operator is out of reach now and then, or one of the devices has no network. */
  async disturb(devices: readonly Device[], isOver: () => boolean): Promise<void> {
    const { between, pick } = this.dice;
    while (!isOver()) {
      await this.time.wait(between(0, 2 * MINUTE_MS));
      const trouble = pick<Weather | 'offline'>('away', 'lossy', 'offline', 'fine');
      const device = pick(...devices);
      this.tell(trouble === 'offline' ? `--- ${device.name} has no network` : `--- the operator is ${trouble}`);
      if (trouble === 'offline') device.setOnline(false);
      else this.operator.weather = trouble;
      await this.time.wait(between(0, pick(MINUTE_MS, 4 * MINUTE_MS)));
      this.operator.weather = 'fine';
      device.setOnline(true);
      this.tell('--- all is well');
    }
  }

  /** Tries until it succeeds. The first page signs the device in, and the others wait for it. */
  async open(device: Device): Promise<Page> {
    while (true) {
      for (let signIn: typeof device.signIn; signIn !== device.signIn; ) {
        signIn = device.signIn;
        await signIn?.catch(() => {});
      }
      const isSignedIn = device.signIn !== undefined;
      const page = new Page(`${device.name}${this.nextNumber()}`, device, this);
      this.tell(`${page.name} opens`);
      const isClosed = page.closed.then(() => Promise.reject(new Error('It was closed')));
      const start = Promise.race([this.start(page, isSignedIn), isClosed]);
      device.signIn ??= start;
      try {
        await start;
        return page;
      } catch (error) {
        this.tell(`${page.name} can't start: ${error}`);
        page.close();
        if (device.signIn === start) device.signIn = undefined;
        await this.time.wait(20 * SECOND_MS);
      }
    }
  }

  /** As whoever gives the PIN where one is asked for. */
  async chooseProfile({ mw }: Page, id?: string): Promise<void> {
    const profile = mw.customer.getCachedProfileById(id);
    const pin = this.backOffice === 'Pellagon' ? FACTORY_PIN_FOR_VIEWERS : DEMO_PIN;
    await mw.customer.setCurrentProfile(profile, profile?.isPinRequired ? pin : '');
  }

  private async start(page: Page, isSignedIn: boolean): Promise<void> {
    const { client, device } = page;
    await client.loadAllLaterCode();
    await client.populateDeviceInfo();
    client.createMiddleware();
    const { mw } = page;
    await mw.initialize();
    const isReady = new Promise<void>((resolve, reject) => {
      mw.once(client.MWEvent.Initialized, resolve);
      mw.customer.once(client.CustomerEvent.ProfileChoiceRequired, resolve);
      mw.customer.once(client.CustomerEvent.ProfilePinRequired, () => resolve());
      // Or there is a screen with "Try again".
      this.time.startTimer(() => reject(new Error('It takes too long')), MINUTE_MS);
    });
    const { username } = device;
    this.usernames.add(username);
    const signIn = isSignedIn ? mw.bo.autologin() : mw.bo.login(client.passwordCredentials(username, username));
    await Promise.all([isReady, signIn]);
    const [first, second = first] = mw.customer.profiles;
    device.profileId ??= second?.id;
    await this.chooseProfile(page, device.profileId);
    while (!mw.isInitialized) await this.time.wait(SECOND_MS / 10);
  }
}
