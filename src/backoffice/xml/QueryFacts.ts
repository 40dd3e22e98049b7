import type { Configuration } from '../../app/config/Configuration';
import type { ChannelObject } from '../../model/media/ChannelObject';
import type { Resources } from './protocol/vocabulary';

/** What a question may depend on besides its arguments. */
export interface QueryFacts {
  /** By the clock of the back office. */
  readonly nowMs: number;
  /** Reading it throws while nobody is signed in. */
  readonly customerId: string;
  /** Reading it throws while nobody has been chosen to watch. */
  readonly profileId: string;
  /** Reading it throws before the device has been given one. */
  readonly deviceId: string;
  /** Of the interface. */
  readonly language: string;
  /** From the one who watches. */
  readonly hidesAdultContent: boolean;
  /** In the order of the ids. Empty until the channels have been loaded. */
  readonly lineUp: readonly Pick<ChannelObject, 'id' | 'lcn' | 'isVirtual'>[];
  /** Of the subscriptions that the customer has. */
  readonly subscriptionAliases: readonly string[];
  readonly settings: Configuration;
  readonly capabilities: Capabilities;
  readonly propertyLists: PropertyLists;
}

export type ResourceName = `${Resources}` | 'CAP' | 'CAPInfo' | 'Content' | 'Policy';

/** What the back office offers. Names are compared without regard to case, and lists of them are joined by commas. */
export interface Capabilities {
  /** As properties or as relations, all of them. */
  hasProperties(resource: ResourceName, names: string): boolean;
  hasRelation(resource: ResourceName, name: string): boolean;
  removeUnknownProperties(resource: ResourceName, names: string): string;
  /** The first that is known, or an empty text. */
  chooseSupportedProperty(resource: ResourceName, names: readonly string[]): string;
  /** The first that is known, or an empty text. */
  chooseSupportedAction(resource: ResourceName, names: readonly string[]): string;
  isActionSupported(resource: ResourceName, name: string): boolean;
  isActionArgumentSupported(resource: ResourceName, action: string, argument: string): boolean;
  isFeatureSupported(name: string): boolean;
}

/** The texts of the option "props", without what the back office doesn't offer: `propertyLists.Title.basic`. */
export type PropertyLists = {
  readonly [Resource in keyof ListNames]: Readonly<Record<ListNames[Resource], string>>;
};

interface ListNames {
  CAP: 'basic';
  CAPInfo: 'basic';
  Category: 'basic' | 'extended' | 'subCategory' | 'rootcategory' | 'adults';
  Channel: 'minimal' | 'basic' | 'channel' | 'events' | 'search';
  Content: 'entitlements' | 'basic' | 'content' | 'personal' | 'tstv';
  Cpe: 'basic';
  Customer: 'basic' | 'quota' | 'consents';
  Event:
    | 'basic'
    | 'tstv'
    | 'personalTstv'
    | 'main'
    | 'wishList'
    | 'event'
    | 'viewedEvent'
    | 'search'
    | 'details'
    | 'bookmark'
    | 'best';
  Message: 'basic';
  Policy: 'basic';
  Product: 'minimal' | 'options' | 'basic' | 'list' | 'personal' | 'subscriptionDetails' | 'relations';
  Profile: 'basic';
  Recording: 'basic' | 'cache' | 'parent' | 'list' | 'details';
  Title:
    | 'tmpBasic'
    | 'rootRecording'
    | 'personal'
    | 'preview'
    | 'basic'
    | 'viewedRecording'
    | 'extendedRecording'
    | 'titleEvent'
    | 'detailedTitleEvent'
    | 'title'
    | 'viewedTitle'
    | 'episode'
    | 'wishList'
    | 'recommendations';
  Series: 'minimal' | 'basic' | 'seriesCollection' | 'series' | 'personal' | 'personalAndTitles';
}
