import type { Configuration } from '../../app/config/Configuration';
import type { Capabilities, PropertyLists, ResourceName } from './QueryFacts';

/**
 * The lists of one resource by name, each a string of names with commas between them. The type
 * promises a string for any key, but a missing key gives undefined, which `expand` has to cope
 * with.
 */
type Lists = Readonly<Record<string, string>>;
type Settings = Pick<Configuration, 'isNPVREnabled'>;

/** A name after "@" stands for another list of the same resource. */
function describeLists(capabilities: Capabilities, { isNPVREnabled }: Settings): PropertyLists {
  const forRecording = (names: string) => (isNPVREnabled ? names : '');
  // The test is made on `Event`, though the names it guards belong to `Product`. Those that pass
  // are still checked against `Product` when the lists are pruned.
  const forPayPerView = (names: string) => (capabilities.hasProperties('Event', 'IsPpv') ? names : '');
  // For properties that go by one of two names, depending on the back office. The question is put
  // for `Title`, so the result belongs only in lists of `Title`.
  const choose = (...names: string[]) => capabilities.chooseSupportedProperty('Title', names);
  const bookmark = choose('PersonalBookmark', 'Bookmark');
  return {
    CAP: { basic: 'CAPInfos,MsgType,Scope,Sender,Status' },
    CAPInfo: {
      basic:
        'Language,SenderName,Event,Effective,Expires,Headline,Instruction,Description,CAPResources,CAPParameters,CAPAreas',
    },
    Category: {
      basic: 'Name,Pictures,IsAdult,ShortSynopsis,CustomProperties,ChildCategoryCount,MinimumAge',
      extended: '@basic,SoftLinks',
      subCategory: '@basic,Ordinal,SortName',
      rootcategory: '@subCategory,IsRoot,SoftLinks',
      adults: 'Aliases,IsAdult',
    },
    Channel: {
      minimal: 'LogicalChannelNumber,IsViewableOnCpe',
      basic: '@minimal,Name,Pictures',
      channel:
        '@basic,LongName,Products,IsAdult,Policies,AllGenres,CustomProperties,SoftLinks,ShortSynopsis,IsPpv,PpvRanges,' +
        `${forRecording('IsNetworkRecordingAllowed,RecordingInThePastLimit')},OngoingEventRecording`,
      events: 'Events',
      search: 'Name,LongName,Owners',
    },
    Content: {
      entitlements:
        'Aliases,EntitlementState,EntitlementEnd,FirstAvailability,LastAvailability,IsAdult,DurationInSeconds,CustomProperties',
      basic: 'FirstAvailability,LastAvailability,CustomProperties',
      content: '@basic,DurationInSeconds,IsAdult,Products,Aliases,PlayInfos',
      personal: '@content,EntitlementState,EntitlementEnd',
      tstv: 'Aliases,Products,DurationInSeconds,RecommendedPlaybackNPT,FirstAvailability,LastAvailability,IsAdult',
    },
    Cpe: { basic: 'Name,CustomerManaged' },
    Customer: {
      basic: 'Aliases,SimSubRegionId,NamedProperties,NpvrQuota,NpvrQuotaRemaining,DefaultProfiles,CustomData,Consents',
      quota: 'NpvrQuota,NpvrQuotaRemaining',
      consents: 'Consents',
    },
    Event: {
      basic: 'ChannelId,AvailabilityStart,AvailabilityEnd,DurationInSeconds,IsPpv,IsFirstShowing,IsLive',
      tstv: 'IsRepeat,TstvContents',
      personalTstv: '@tstv,@bookmark',
      main: `@basic,${forRecording('IsNetworkRecordingAllowed')}`,
      wishList: `@basic,${forRecording('IsRecorded')}`,
      event: '@main,Titles',
      viewedEvent: '@event,LastViewDate',
      search: '@main',
      details: `@event,${forRecording('IsRecorded')}`,
      bookmark: 'PersonalBookmark,IsPersonallyViewedCompletely',
      best: '@wishList,@personalTstv,TstvEventCount',
    },
    Message: { basic: 'MessageType,CAP' },
    Policy: { basic: 'IsAvailableByPolicy' },
    Product: {
      minimal: 'Type',
      options: 'ChannelCount',
      basic:
        'Type,Aliases,ListPrice,OfferPrice,Currency,IsAvailable,Name,RentalPeriod,IsRentalPeriodIndefinite,' +
        forPayPerView('RelationAvailabilityStart,RelationAvailabilityEnd,IsPpv,AvailabilityStart,AvailabilityEnd'),
      list: '@basic,EntitlementState,EntitlementStart,EntitlementEnd,PurchasedPrice,isAdult',
      personal:
        '@basic,EntitlementState,EntitlementStart,EntitlementEnd,PurchasedPrice,LongSynopsis,MediumSynopsis,ShortSynopsis',
      subscriptionDetails:
        '@minimal,Name,EntitlementState,OfferPrice,Currency,IsAvailable,ListPrice,LongSynopsis,MediumSynopsis,' +
        'ShortSynopsis,PurchasedPrice,IsUnsubscriptionPending,OnlineUnsubscriptionAllowed',
      relations: 'RelationAvailabilityStart,RelationAvailabilityEnd,Aliases',
    },
    Profile: {
      basic: 'Aliases,Name,Language,Pin,AudioLanguagePreferences,SubtitleLanguagePreferences,NamedProperties',
    },
    Recording: {
      basic:
        'ChannelId,Name,Type,State,IsPersonal,Duration,GuardTimeStart,GuardTimeEnd,Channels,StartTime,EndTime,EventId,' +
        'FactoryState,ProfileId,PersonalBookmark,IsPersonallyViewedCompletely,ActualStartTime,ActualEndTime,Contents,' +
        'SeedSeriesNumber,ErrorCode,SeriesId,RecordOnlyNewSince,IsDeleteProtected,ExcludeFromContinueWatching',
      // The last two tell a series recording, and one of new episodes only, from that of a single programme.
      cache: 'Name,Type,State,EventId,SeriesId,FactoryState,ParentRecordings,RecordOnlyNewSince',
      parent: 'FactoryState,State,Type,IsPersonal,ProfileId',
      list: '@basic,ChildRecordings',
      details: '@basic,ParentRecordings',
    },
    Title: {
      tmpBasic: 'Name,IsAdult,Ratings,Pictures,Genres,EpisodeName,ProductionDate,ShortSynopsis',
      rootRecording:
        'Name,ShortSynopsis,IsAdult,Ordinal,EpisodeName,OriginalSeasonNumber,OriginalEpisodeNumber,Pictures,Ratings,' +
        'Genres,ProductionDate',
      personal: `${bookmark},${choose('IsPersonallyViewedCompletely', 'IsViewedCompletely')}`,
      preview: 'Name,Ratings,Contents,IsPreview,Pictures',
      basic: '@tmpBasic,Contents,Previews',
      viewedRecording: '@rootRecording,LastViewDate',
      extendedRecording: `@viewedRecording,MediumSynopsis,LongSynopsis,${bookmark}`,
      titleEvent: '@tmpBasic,MediumSynopsis,LongSynopsis,SeriesCollection,ProductionLocations',
      detailedTitleEvent: '@titleEvent,ActorsCharacters,DirectorNames,OnWishList,PersonalRating',
      title:
        '@tmpBasic,@personal,ShortName,IsPreview,IsFeature,IsViewableOnCpe,Actors,Directors,BroadcastDate,Previews,' +
        'Contents,DurationInSeconds,MediumSynopsis,LongSynopsis,MinimumAge,SeriesCollection,ProductionLocations,' +
        'OriginalLanguages,Ordinal,PersonalRating,AllGenres,OriginalSeasonNumber,OriginalEpisodeNumber',
      viewedTitle: '@episode,LastViewDate',
      episode: '@title,ExcludeFromContinueWatching',
      wishList: '@title,EventCount,Events,ContentCount,OnWishList',
      recommendations: '@title,EventCount,Events,ContentCount',
    },
    Series: {
      minimal: 'Name,Ordinal,RelationOrdinal,Type,ParentSeriesCount,Pictures',
      basic:
        '@minimal,IsAdult,ShortSynopsis,MediumSynopsis,LongSynopsis,NumberOfEpisodes,TitleCount,Genres,ProductionDate',
      seriesCollection: '@basic,ParentSeriesCollection',
      series: '@basic,ChildSeriesCollection',
      personal: '@series,PersonalRating',
      personalAndTitles: '@personal,Titles',
    },
  };
}

/** Without what the back office doesn't offer: it refuses a question for that. */
export function createPropertyLists(capabilities: Capabilities, settings: Settings): PropertyLists {
  const pruned = Object.entries<Lists>(describeLists(capabilities, settings)).map(([resource, lists]) => {
    // Replaces each reference where it stands, so the order of the names is kept. The pattern
    // stops at the comma, as `\w` doesn't match one. A reference to a list that doesn't exist
    // becomes an empty string through the default value, without an error, so a misspelt one just
    // loses its properties.
    const expand = (names = ''): string => names.replace(/@(\w+)/g, (_, name) => expand(lists[name]));
    // Expands first, so that support is judged by single property names and for this resource: the
    // same name may be known for one type and unknown for another.
    const prune = (names: string) => capabilities.removeUnknownProperties(resource as ResourceName, expand(names));
    // Every list keeps its key, whatever is removed from it, so queries can look it up by the same
    // name on any back office.
    return [resource, Object.fromEntries(Object.entries(lists).map(([name, names]) => [name, prune(names)]))];
  });
  return Object.fromEntries(pruned);
}
