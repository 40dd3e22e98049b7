import type { GuideRequest } from '../../core/adapter/GuideOperations';
import { Props, Propset, Relations, Resources } from '../protocol/vocabulary';
import type { Question } from '../QuorinRequest';
import { createResourceQuery, createResourcesQuery, createRootRelationQuery } from '../transport/documents';
import { ofCustomer, ofProfile } from './askers';
import { all, endsAfter, hasTitles, isPayPerView, isViewable, startsBefore } from './filters';
import { channelsPart, seriesPart, withCatchUp } from './parts';

export const getChannels: Question = (facts) =>
  createRootRelationQuery(facts, {
    ...ofCustomer(facts),
    relationName: Relations.Channels,
    query: channelsPart(facts),
  });

export const getChannelsByIds =
  (ids: readonly string[]): Question =>
  (facts) => {
    const channels = { resourceType: Resources.Channel, resourceIds: ids.map((id) => ({ id })) };
    return createResourcesQuery(facts, {
      ...ofCustomer(facts),
      ...channels,
      query: { props: facts.propertyLists.Channel.channel },
    });
  };

/** Only devices with a tuner ask: other streams come with their sessions. */
export const getChannelLocations: Question = (facts) =>
  createRootRelationQuery(facts, {
    identity: { CpeId: facts.deviceId },
    relationName: Relations.ChannelLocations,
    query: { props: Props.Locations, filter: isViewable },
  });

/** Nobody in particular asks, so that the answer is the same for all. */
export const getGuide =
  ({ channels, startTime, endTime }: GuideRequest): Question =>
  (facts) => {
    const { Channel, Event, Title } = facts.propertyLists;
    const events = {
      props: Event.event,
      sort: Props.AvailabilityEnd,
      filter: all(endsAfter('event', startTime.getTime()), startsBefore('event', endTime.getTime()), hasTitles),
      Titles: { props: Title.titleEvent, SeriesCollection: seriesPart(facts) },
    };
    return createResourcesQuery(facts, {
      resourceType: Resources.Channel,
      resourceIds: channels.map(({ id }) => ({ id })),
      query: { props: Channel.events, Events: withCatchUp(facts, events, { isPersonal: false }) },
    });
  };

export const getEvent =
  (id: string): Question =>
  (facts) => {
    const { Event, Product, Title } = facts.propertyLists;
    const event = {
      props: Event.details,
      Titles: { props: Title.detailedTitleEvent, SeriesCollection: seriesPart(facts) },
      Products: { props: Product.personal },
    };
    const resource = { resourceType: Resources.Event, resourceId: id };
    return createResourceQuery(facts, { ...ofProfile(facts.profileId), ...resource, query: withCatchUp(facts, event) });
  };

export const getRecordedMarks =
  (eventIds: readonly string[]): Question =>
  (facts) =>
    createResourcesQuery(facts, {
      ...ofProfile(facts.profileId),
      resourceType: Resources.Event,
      resourceIds: eventIds.map((id) => ({ id })),
      query: { props: 'IsRecorded' },
    });

export const getPayPerViewProducts =
  (eventIds: readonly string[]): Question =>
  (facts) =>
    createResourcesQuery(facts, {
      ...ofProfile(facts.profileId),
      resourceType: Resources.Event,
      resourceIds: eventIds.map((id) => ({ id })),
      query: { propset: Propset.None, Products: { props: facts.propertyLists.Product.personal, filter: isPayPerView } },
    });

export const getEntitledProducts: Question = (facts) => {
  const query = { props: facts.propertyLists.Product.personal };
  const identity = { CustomerId: facts.customerId, CpeId: facts.deviceId };
  return createRootRelationQuery(facts, { identity, relationName: Relations.PurchasedProducts, query });
};
