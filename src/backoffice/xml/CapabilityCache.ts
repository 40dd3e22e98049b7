/*
 * Learns which properties, relations, actions and features a back office offers, and answers
 * questions about them from memory. `prepare` takes the copy on the device if it can and loads
 * anew half a minute later; otherwise it waits for the back office. Either way ends in `read`,
 * which replaces what is known and drops the property lists made from it. Whoever is refused
 * passes the lists that were used to `renew`, and learns whether it is worth asking again with new
 * ones.
 */
import type { Fields } from '../../core/lenient';
import { fieldsOf, recordsOf, textOf } from '../../core/lenient';
import { makeArray } from '../../core/lists';
import { Log } from '../../core/log';
import { HOUR_MS, SECOND_MS } from '../../core/time';
import { startTimer } from '../../core/timers';
import { WireError } from '../../core/wire';
import { Storage } from '../../platform/asyncStorage';
import { adapterContext } from '../core/AdapterContext';
import { createPropertyLists } from './propertyLists';
import { CapabilityPath } from './protocol/vocabulary';
import type { Capabilities, PropertyLists, ResourceName } from './QueryFacts';
import type { QuorinRequest } from './QuorinRequest';

const TAG = 'CapabilityCache';

/** A start has other things to ask. */
const RELOAD_DELAY_MS = 30 * SECOND_MS;

/** All names are in lower case. */
interface ResourceDescription {
  readonly properties: readonly string[];
  readonly relations: readonly string[];
  /** By name, the arguments that not every back office takes. */
  readonly actions: ReadonlyMap<string, readonly string[]>;
}

/**
 * What the back office says of itself: installations differ, and refuse a question for what they lack. It is kept on the
 * device, so that only the first start waits for it.
 */
export class CapabilityCache implements Capabilities {
  private resources: ReadonlyMap<string, ResourceDescription> = new Map();
  private features: readonly string[] = [];
  /** Until it ends, nobody knows what can be asked for. */
  preparation?: Promise<void>;
  private lists?: PropertyLists;
  /**
   * Reading the copy leaves this as it is. The age then comes out as infinite, so the first
   * refusal after such a start loads at once.
   */
  private loadedMs = Number.NEGATIVE_INFINITY;
  private loading?: Promise<void>;
  private stopTimer?: () => void;
  /**
   * Nothing sets it back: once cleared, this object takes in no more answers from the back office.
   */
  private isCleared = false;

  constructor(private readonly send: (request: QuorinRequest) => Promise<Fields>) {}

  /** After each sign-in, as it may lead to another back office. */
  prepare(): Promise<void> {
    this.preparation = this.readOrLoad();
    return this.preparation;
  }

  private async readOrLoad(): Promise<void> {
    // Otherwise the timer of an earlier sign-in would go on beside the new one.
    this.stopTimer?.();
    try {
      const { resources, root } = fieldsOf(await openStorage().get());
      this.read(fieldsOf(resources), fieldsOf(root));
    } catch (error) {
      Log.debug(TAG, 'There is no copy that can be used', error);
      // A failure here rejects `preparation`, as there is nothing to fall back on. The delayed
      // load below only logs its failure, because the copy still serves.
      return this.load();
    }
    this.stopTimer = startTimer(RELOAD_DELAY_MS, () => {
      this.load().catch((error: unknown) => Log.warn(TAG, 'Could not load anew', error));
    });
  }

  clear(): void {
    this.isCleared = true;
    this.stopTimer?.();
  }

  /** The same object until they change. */
  get propertyLists(): PropertyLists {
    this.lists ??= createPropertyLists(this, adapterContext.settings);
    return this.lists;
  }

  /** For a question that went by these lists and asked for what isn't offered. Tells whether there are others now. */
  async renew(refused: PropertyLists): Promise<boolean> {
    // If the lists have changed since the question was put, there is no need to load. If they are
    // the same and were loaded 20 minutes ago, the answer is false without asking. After a load
    // the lists are a new object even if the back office said the same as before.
    if (this.propertyLists === refused && Date.now() - this.loadedMs > HOUR_MS) await this.load();
    return this.propertyLists !== refused;
  }

  hasProperties(resource: ResourceName, names: string): boolean {
    return names !== '' && names.split(',').every((name) => this.isKnown(resource, name));
  }

  hasRelation(resource: ResourceName, name: string): boolean {
    return this.find(resource)?.relations.includes(name.toLowerCase()) ?? false;
  }

  removeUnknownProperties(resource: ResourceName, names: string): string {
    // Order and spelling stay the caller's: of "Name,Genres,EVENTS", with no genres on offer,
    // "Name,EVENTS" remains. Names are not trimmed, so a space after a comma makes one unknown.
    return names
      .split(',')
      .filter((name) => this.isKnown(resource, name))
      .join(',');
  }

  chooseSupportedProperty(resource: ResourceName, names: readonly string[]): string {
    // The names are in order of preference; an empty text means that none is offered.
    return names.find((name) => this.isKnown(resource, name)) ?? '';
  }

  chooseSupportedAction(resource: ResourceName, names: readonly string[]): string {
    return names.find((name) => this.isActionSupported(resource, name)) ?? '';
  }

  isActionSupported(resource: ResourceName, name: string): boolean {
    return this.find(resource)?.actions.has(name.toLowerCase()) ?? false;
  }

  isActionArgumentSupported(resource: ResourceName, action: string, argument: string): boolean {
    const known = this.find(resource)?.actions.get(action.toLowerCase());
    // False also for an action that is offered but lists no arguments.
    return known?.includes(argument.toLowerCase()) ?? false;
  }

  isFeatureSupported(name: string): boolean {
    // Unlike the names of resources, properties and actions, those of features must match in case.
    return this.features.includes(name);
  }

  private find(resource: ResourceName): ResourceDescription | undefined {
    return this.resources.get(resource.toLowerCase());
  }

  private isKnown(resource: ResourceName, name: string): boolean {
    return this.find(resource)?.properties.includes(name.toLowerCase()) || this.hasRelation(resource, name);
  }

  private load(): Promise<void> {
    // Callers that come during a load share it. It is forgotten when it ends, even by failing, so
    // that the next call can try again.
    this.loading ??= this.loadOnce().finally(() => {
      this.loading = undefined;
    });
    return this.loading;
  }

  private async loadOnce(): Promise<void> {
    // Opened before the first wait, because its name comes from the settings: should they change
    // meanwhile, the answer is still kept under the back office that was asked.
    const storage = openStorage();
    const ask = (path: CapabilityPath) => this.send({ method: 'GET', path: `${path}?Output=JSON` });
    const resources = await ask(CapabilityPath.Resources);
    // This also throws on an answer without resources, before the second question is sent.
    const hasFeatures = describeResources(resources).get('root')?.properties.includes('features');
    const root = hasFeatures ? await ask(CapabilityPath.Features) : {};
    // An answer that comes after a sign-out may be that of another back office.
    if (this.isCleared) return;
    this.read(resources, root);
    this.loadedMs = Date.now();
    // The answers are kept as they came and go through `read` again at the next start. Nobody
    // waits for the saving, and its failure costs only the copy.
    storage.save({ resources, root }).catch((error: unknown) => Log.warn(TAG, 'Could not keep a copy', error));
  }

  private read(resources: Fields, root: Fields): void {
    // Comes first because it may throw: then resources, features and lists all stay as they were.
    this.resources = describeResources(resources);
    // `{ Feature: ['Other', 'PhraseSearch'] }` gives a list within a list, which `flat` opens; a
    // single feature that is no list comes through as well.
    this.features = Object.values(fieldsOf(fieldsOf(root.Root).Features))
      .flat()
      .map(textOf);
    this.lists = undefined;
  }
}

function openStorage(): Storage {
  const { zvffProfileName, backOfficeCode } = adapterContext.settings;
  return new Storage(`Quorin_${zvffProfileName}_${backOfficeCode}-Resources`);
}

function describeResources(answer: Fields): ReadonlyMap<string, ResourceDescription> {
  const resources = recordsOf(fieldsOf(answer.Resources).Resource);
  // An empty list is treated as an unusable answer, so it can't wipe out what is known. For a
  // copy, this is what leads `readOrLoad` to load.
  if (resources.length === 0) throw new WireError('Resources.Resource', 'expected a list');
  return new Map(
    resources.map(({ id, Properties, Relations, Actions }) => {
      const { Action, ActionExtensions } = fieldsOf(Actions);
      const extensions = recordsOf(ActionExtensions).map(
        ({ actionName, Arguments }) =>
          [textOf(actionName).toLowerCase(), namesIn(fieldsOf(Arguments).Argument)] as const,
      );
      // In the map of actions the extensions come last, as a later entry replaces an earlier one
      // with the same key: "record" with no arguments gives way to "record" with its list.
      const description = {
        properties: namesIn(fieldsOf(Properties).Property),
        relations: namesIn(fieldsOf(Relations).Relation),
        actions: new Map<string, readonly string[]>([
          ...namesIn(Action).map((name) => [name, []] as const),
          ...extensions,
        ]),
      };
      return [textOf(id).toLowerCase(), description];
    }),
  );
}

/** An answer that came as XML has the names themselves. */
function namesIn(items: unknown): string[] {
  // Both `{ Value: 'Name' }` and the bare text 'Name' become "name".
  return makeArray(items).map((item) => textOf(fieldsOf(item).Value ?? item).toLowerCase());
}
