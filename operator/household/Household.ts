import { ConsentState } from '../../src/model/account/customer';
import type { AccountRecord } from '../AccountDirectory';
import { MOST_PROFILES } from '../accounts';
import type { Channel } from '../catalogue/assets';
import { PROFILE_RATING_LIMIT, RATING_AUTHORITY } from '../catalogue/assets';
import { MINUTE_MS } from '../catalogue/time';
import { CONSENTS } from '../cms/consents';
import type { JsonRecord } from '../server/request';
import { HeldSubscription } from '../shop/HeldSubscription';
import type { OrderFields, OrderState } from '../shop/Order';
import { Order } from '../shop/Order';
import type { PlanProduct, Price, Product } from '../shop/products';
import { isPlan } from '../shop/products';
import type { StoredMethod } from '../shop/storedMethods';
import { Profile } from './Profile';
import type { Recorder } from './Recorder';

/** Generous, since a page that is reloaded leaves its stream counted for a while. */
export const MOST_STREAMS = 20;
/** Two missed keep-alives, and a little. */
const STREAM_LAPSE_MS = 7 * MINUTE_MS;
/** As Pellagon's clients call the main profile of an account that has none. */
const MADE_UP_PROFILE = 'main';
const SIGN_UP_DATE = '2024-03-01T09:00:00Z';

export interface Device {
  readonly uid: string;
  readonly name: string;
  externalNotificationSystemDeviceId?: string;
  /** By asset: whether its download has been approved. */
  readonly downloads: Map<string, boolean>;
}

/** Is told of each stream as it gets its ticket, is counted and ends. */
export interface StreamWatch {
  noteTicket(streamId: string, accountId: string, assetId: string): void;
  noteCount(streamId: string): void;
  noteEnd(streamId: string): void;
}

/** What the operator remembers of one account, for as long as the operator runs. */
export class Household {
  readonly profiles = new Map<string, Profile>();
  readonly mainProfile: Profile;
  readonly devices = new Map<string, Device>();
  /** The newest last. */
  readonly orders: Order[] = [];
  readonly subscriptions: HeldSubscription[] = [];
  readonly paymentMethods: StoredMethod[] = [];
  readonly redeemedVouchers = new Set<string>();
  /** Free titles that were ordered all the same, as the clients of one maker do. */
  readonly freeTitles = new Set<string>();
  /** When each running stream was last heard of. */
  private readonly streams = new Map<string, number>();
  private ownRecorder?: Recorder;
  private deviceRemovalCount = 0;
  private profileCount = 0;
  private ticketCount = 0;
  private paymentMethodCount = 0;

  constructor(
    readonly account: AccountRecord,
    private readonly openRecorder: (household: Household) => Recorder,
    private readonly watch?: StreamWatch,
  ) {
    const { profileName, furtherProfiles = [], hasNoLimits, hasNoStoredProfiles } = account;
    const limit = hasNoLimits ? undefined : PROFILE_RATING_LIMIT;
    const attributes = { ...this.attributesOf(limit), ShowAdultContent: true };
    const main = { main: true, name: profileName, requiresPin: furtherProfiles.length > 0, attributes };
    this.mainProfile = this.addProfile(main, hasNoStoredProfiles ? MADE_UP_PROFILE : `${account.id}-main`);
    for (const { name, ratingLimit, pin } of furtherProfiles) {
      const requiresPin = pin !== undefined;
      // As one that was made on the operator's website, it has no language, and a text for a switch.
      const attributes = { ...this.attributesOf(ratingLimit), UILanguage: undefined, ShowAdultContent: 'false' };
      this.addProfile({ name, requiresPin, attributes }).pin = pin;
    }
    for (const { name, version, type } of account.hasNewConsents ? [] : CONSENTS) {
      // A new account brings its own answers.
      if (!account.isActivated && type !== 'DISCLAIMER') continue;
      const status = type === 'MANDATORY' ? ConsentState.ACCEPT : ConsentState.REJECT;
      this.mainProfile.consents.set(name, { version, status, date: SIGN_UP_DATE });
    }
  }

  /** With a library from the start, which takes a moment to make. Not every protocol asks for it. */
  get recorder(): Recorder {
    this.ownRecorder ??= this.openRecorder(this);
    return this.ownRecorder;
  }

  /** As everybody, by a package that it has bought, or with a plan for as long as that runs. */
  hasChannel({ uid, isSubscribed }: Channel, nowMs: number): boolean {
    const plans = this.subscriptions.filter((held) => held.isRunning(nowMs)).map((held) => held.getPlan(nowMs));
    const packages = this.orders
      .filter((order) => order.getState(nowMs) === 'DELIVERED')
      .map(({ fields }) => fields.product)
      .filter((product) => !isPlan(product));
    return (
      (isSubscribed && !this.account.hasNoChannels) ||
      [...plans, ...packages].some(({ channelIds }) => channelIds?.includes(uid))
    );
  }

  getTelevision(channels: readonly Channel[], nowMs: number): Channel[] {
    return channels.filter((channel) => channel.kind === 'television' && this.hasChannel(channel, nowMs));
  }

  get hasRoomForProfile(): boolean {
    return this.profiles.size < MOST_PROFILES;
  }

  addProfile(fields: JsonRecord, id = `${this.account.id}-profile-${++this.profileCount}`): Profile {
    const avatarId = `avatar-${this.profiles.size + 1}`;
    const profile = new Profile({ id, main: false, requiresPin: false, avatarId, ...fields });
    this.profiles.set(id, profile);
    return profile;
  }

  get hasRoomForDevice(): boolean {
    return this.devices.size < (this.account.limits?.devices ?? Number.POSITIVE_INFINITY);
  }

  get hasDeviceRemovalsLeft(): boolean {
    return this.deviceRemovalCount < (this.account.limits?.deviceRemovals ?? Number.POSITIVE_INFINITY);
  }

  /** Nothing where there is no room for another. */
  registerDevice(fields: Omit<Device, 'downloads'>): Device | undefined {
    const { devices } = this;
    const known = devices.get(fields.uid);
    if (!known && !this.hasRoomForDevice) return undefined;
    const device = { ...fields, downloads: known?.downloads ?? new Map() };
    devices.set(device.uid, device);
    return device;
  }

  /** All of them, or none where that were too many. */
  removeDevices(uids: readonly string[]): boolean {
    const { devices, account } = this;
    const known = uids.filter((uid) => devices.has(uid));
    if (account.limits && this.deviceRemovalCount + known.length > account.limits.deviceRemovals) return false;
    this.deviceRemovalCount += known.length;
    for (const uid of known) devices.delete(uid);
    return true;
  }

  /** Where every profile has its own. Nothing: the main profile's is asked for. */
  getPin(profile: Profile): string | undefined {
    if (profile !== this.mainProfile) return profile.pin;
    return this.account.hasNoPin ? undefined : this.account.pin;
  }

  /** An empty one takes it away, but from the main profile. */
  setPin(profile: Profile, pin: string): void {
    if (profile !== this.mainProfile) profile.pin = pin || undefined;
    else if (pin) Object.assign(this.account, { pin, hasFactoryPin: false, hasNoPin: false });
  }

  addOrder<Sold extends Product>(fields: OrderFields<Sold>, state?: OrderState): Order<Sold> {
    const order = new Order(this.numberOf(this.orders.length + 1), fields, state);
    this.orders.push(order);
    return order;
  }

  /** Theirs at once. */
  buyOnTheBill(product: Product, { amount, currency }: Price, createdMs: number): void {
    this.addOrder({ product, amount, currency, paymentMethodId: 'billing', createdMs }, 'DELIVERED');
  }

  /** It begins once its order is paid. */
  subscribe(fields: OrderFields<PlanProduct>, state?: OrderState): HeldSubscription {
    const userSubscriptionId = `${this.numberOf(this.orders.length + 1)}`;
    const held = new HeldSubscription(userSubscriptionId, this.addOrder({ ...fields, userSubscriptionId }, state));
    this.subscriptions.push(held);
    return held;
  }

  addPaymentMethod(method: Omit<StoredMethod, 'id'>): StoredMethod {
    const stored = { ...method, id: this.numberOf(++this.paymentMethodCount) };
    this.paymentMethods.push(stored);
    return stored;
  }

  /** For the stream of an asset. */
  issueStreamId(assetId: string): string {
    const streamId = this.streamIdOf(++this.ticketCount);
    this.watch?.noteTicket(streamId, this.account.id, assetId);
    return streamId;
  }

  /** Told by its number: a list of the ids would grow with every zap. */
  hasIssued(streamId: string): boolean {
    const number = Number(/[1-9]\d*$/.exec(streamId)?.[0]);
    return number <= this.ticketCount && streamId === this.streamIdOf(number);
  }

  /** Said anew while the stream runs. False where too many others do. */
  countStream(streamId: string, nowMs: number): boolean {
    const { streams, account } = this;
    for (const id of streams.keys()) if (!this.hasStream(id, nowMs)) streams.delete(id);
    if (!streams.has(streamId) && streams.size >= (account.limits?.streams ?? MOST_STREAMS)) return false;
    streams.set(streamId, nowMs);
    this.watch?.noteCount(streamId);
    return true;
  }

  /** Not after a long silence. */
  hasStream(streamId: string, nowMs: number): boolean {
    return nowMs - (this.streams.get(streamId) ?? -Infinity) <= STREAM_LAPSE_MS;
  }

  endStream(streamId: string): void {
    this.streams.delete(streamId);
    this.watch?.noteEnd(streamId);
  }

  private numberOf(count: number): number {
    return Number(/\d+$/.exec(this.account.id)?.[0]) * 1000 + count;
  }

  private streamIdOf(number: number): string {
    return `${this.account.id}-stream-${number}`;
  }

  private attributesOf(ratingLimit: string | undefined): JsonRecord {
    return {
      UILanguage: this.account.language,
      // The name of the switch for parental control, whoever the profile belongs to.
      IsChildProfile: ratingLimit !== undefined,
      PCRatings: ratingLimit && { [RATING_AUTHORITY]: ratingLimit },
    };
  }
}
