import type { FakeNetwork } from '../../platform/fake/fakePlatform';
import type { HttpClient } from '../../platform/http';
import type { Client, ClientGlobals } from './buildClient';
import type { Device } from './Device';
import { TabStorage } from './Device';
import type { Household } from './Household';

/** A tab, or the one page of a television, with the whole client in it. Once closed, it does nothing any more. */
export class Page {
  readonly client: Client;
  isOpen = true;
  readonly openedMs: number;
  /** When the operator was done with its last request, also after it was closed. */
  lastServedMs = 0;
  readonly closed: Promise<void>;
  close!: () => void;
  private readonly network: FakeNetwork;

  constructor(
    readonly name: string,
    readonly device: Device,
    readonly household: Household,
  ) {
    this.openedMs = household.time.nowMs;
    this.closed = new Promise((resolve) => {
      this.close = () => {
        this.isOpen = false;
        device.pages.delete(this);
        resolve();
      };
    });
    this.client = household.startClient(this.createGlobals());
    const { Log, LogLevel, bindFakePlatform, fakeDevice } = this.client;
    Log.setLogLevel(LogLevel.SILENT);
    const http: HttpClient = {
      fetch: (url, request) => this.whileOpen(() => household.operator.fetch(device, url, request)),
    };
    const { network } = bindFakePlatform({
      http,
      storage: new TabStorage(this),
      device: { ...fakeDevice, getUniqueId: async () => device.name },
    });
    this.network = network;
    this.tellNetwork();
    device.pages.add(this);
  }

  get mw() {
    return this.client.mw;
  }

  tellNetwork(): void {
    const { isOnline } = this.device;
    this.network.setState({ isConnected: isOnline, isInternetReachable: isOnline });
  }

  private async whileOpen<Result>(ask: () => Promise<Result>): Promise<Result> {
    const [answer] = this.isOpen ? await Promise.allSettled([ask()]) : [];
    if (answer) this.lastServedMs = this.household.time.nowMs;
    if (!this.isOpen || !answer) return new Promise(() => {});
    if (answer.status === 'rejected') throw answer.reason;
    return answer.value;
  }

  private createGlobals(): ClientGlobals {
    const { time, dice } = this.household;
    const { clockErrorMs } = this.device;
    class PageDate extends Date {
      static override now = () => time.nowMs + clockErrorMs;

      constructor(...values: []) {
        super(...((values.length > 0 ? values : [PageDate.now()]) as []));
      }
    }
    const startTimer =
      (isRepeated: boolean) =>
      (run: (...values: unknown[]) => void, ms?: number, ...values: unknown[]) =>
        time.startTimer(() => this.isOpen && run(...values), ms, isRepeated ? ms : undefined);
    const globals = {
      setTimeout: startTimer(false),
      clearTimeout: time.stopTimer,
      setInterval: startTimer(true),
      clearInterval: time.stopTimer,
      Date: PageDate,
      performance: { now: () => time.nowMs - time.startMs, mark() {}, measure() {}, timeOrigin: time.startMs },
      Math: Object.create(Math, { random: { value: dice.random } }),
    };
    return globals as unknown as ClientGlobals;
  }
}
