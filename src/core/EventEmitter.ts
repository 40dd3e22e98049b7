import { Log } from './log';

/** Event names with the values that their listeners receive, such as `{ loggedOut: [reason?: MWError] }`. */
export type EventMap<Events> = { [Name in keyof Events]: unknown[] };

export type Listener<Values extends unknown[]> = (...values: Values) => void;

export type Unsubscribe = () => void;

export interface EventEmitterOptions {
  /** The first listener has come, counted over all events. */
  readonly onAnyListeners?: () => void;
  /** The last listener has left. */
  readonly onNoListeners?: () => void;
}

/** What a listener needs of an emitter. */
export type EventSource<Events extends EventMap<Events>> = Pick<EventEmitter<Events>, 'on' | 'once' | 'off'>;

interface Subscription {
  readonly listener: Listener<never>;
  readonly isOnce: boolean;
  isActive: boolean;
}

/**
 * Calls its listeners at once, in the order in which they subscribed. One that is added during a dispatch waits for
 * the next; one that is removed is not called any more; one that throws is logged, and the others still run.
 */
export class EventEmitter<Events extends EventMap<Events>> {
  /** Never set: it lets the compiler read the events off a subclass. */
  declare protected readonly eventTypes?: Events;
  // The lists are replaced, never changed, so that a dispatch needs no copy.
  private readonly subscriptionsByName = new Map<unknown, readonly Subscription[]>();

  constructor(private readonly emitterOptions: EventEmitterOptions = {}) {}

  on<Name extends keyof Events>(name: Name, listener: Listener<Events[Name]>): Unsubscribe {
    return this.attach(name, { listener, isOnce: false, isActive: true });
  }

  once<Name extends keyof Events>(name: Name, listener: Listener<Events[Name]>): Unsubscribe {
    return this.attach(name, { listener, isOnce: true, isActive: true });
  }

  off<Name extends keyof Events>(name: Name, listener: Listener<Events[Name]>): void {
    const subscription = this.subscriptionsByName.get(name)?.find((candidate) => candidate.listener === listener);
    if (subscription) this.detach(name, subscription);
  }

  notify<Name extends keyof Events>(name: Name, ...values: Events[Name]): void {
    for (const subscription of this.subscriptionsByName.get(name) ?? []) {
      if (!subscription.isActive) continue;
      if (subscription.isOnce) this.detach(name, subscription);
      try {
        (subscription.listener as Listener<Events[Name]>)(...values);
      } catch (error) {
        Log.error('EventEmitter', 'A listener failed', name, error);
      }
    }
  }

  hasListeners(name: keyof Events): boolean {
    return this.subscriptionsByName.has(name);
  }

  clear(): void {
    for (const [name, subscriptions] of [...this.subscriptionsByName]) {
      for (const subscription of subscriptions) this.detach(name, subscription);
    }
  }

  private attach(name: unknown, subscription: Subscription): Unsubscribe {
    const isFirst = this.subscriptionsByName.size === 0;
    this.subscriptionsByName.set(name, [...(this.subscriptionsByName.get(name) ?? []), subscription]);
    if (isFirst) this.emitterOptions.onAnyListeners?.();
    return () => this.detach(name, subscription);
  }

  private detach(name: unknown, subscription: Subscription): void {
    if (!subscription.isActive) return;
    subscription.isActive = false;
    const remaining = this.subscriptionsByName.get(name)?.filter((other) => other !== subscription) ?? [];
    if (remaining.length > 0) this.subscriptionsByName.set(name, remaining);
    else this.subscriptionsByName.delete(name);
    if (this.subscriptionsByName.size === 0) this.emitterOptions.onNoListeners?.();
  }
}
