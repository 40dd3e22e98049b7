/*
 * Keeps a guest's profile properties and bookmarks in two storages on the device. The bookmarks
 * form one record with a list under each media type; reading flattens the lists, drops entries
 * without a media id and sorts the rest by time. Writing goes through changeList, which hands the
 * stored list of one type to an edit function and leaves the other types as they are. Profile
 * defaults are laid under the stored values at each read and are not written.
 */
import { fieldsOf, numberOf, recordsOf, textOf } from '../../../core/lenient';
import type { ProfileProperties } from '../../../model/account/profile';
import { PinState } from '../../../model/account/profile';
import { isTitle } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { Storage } from '../../../platform/asyncStorage';
import { adapterContext } from '../../core/AdapterContext';
import { isViewedCompletely } from '../../core/bookmarks';

export interface GuestBookmark {
  readonly mediaId: string;
  /** Only of an episode. */
  readonly seriesId?: string;
  /** The episode after it. */
  readonly nextMediaId?: string;
  readonly type: string;
  /** In seconds. */
  readonly position: number;
  /**
   * Settled when the bookmark is written, as the media needed to work it out isn't stored with it.
   */
  readonly isViewedCompletely: boolean;
  /** In milliseconds since the epoch. */
  readonly lastModified: number;
}

function bookmarkFromFields(fields: Readonly<Record<string, unknown>>): GuestBookmark {
  return {
    mediaId: textOf(fields.mediaId),
    seriesId: textOf(fields.seriesId) || undefined,
    nextMediaId: textOf(fields.nextMediaId) || undefined,
    type: textOf(fields.type),
    position: numberOf(fields.position),
    isViewedCompletely: fields.isViewedCompletely === true,
    lastModified: numberOf(fields.lastModified),
  };
}

/** The newest first. */
function bookmarksFromStorage(stored: unknown): GuestBookmark[] {
  return Object.values(fieldsOf(stored))
    .flatMap(recordsOf)
    .map(bookmarkFromFields)
    .filter(({ mediaId }) => mediaId)
    .sort((a, b) => b.lastModified - a.lastModified);
}

/** What a guest leaves on the device, where no account keeps it. */
export class AnonymousStorage {
  private readonly profile = new Storage('AnonymousStorage_Profile');
  private readonly bookmarks = new Storage('AnonymousStorage_Bookmarks');

  async getProfileProperties(): Promise<ProfileProperties> {
    // Stored fields come last and win. A guest who has stored only uiLanguage still gets the other
    // properties from the defaults.
    return { ...getDefaultProfileProperties(), ...fieldsOf(await this.profile.get()) };
  }

  setProfileProperties(changes: Partial<ProfileProperties>): Promise<void> {
    // Merges inside change, from the stored value, so a property that isn't among the changes
    // keeps what it had.
    return this.profile.change((stored) => ({ ...fieldsOf(stored), ...changes }));
  }

  /** The newest first. */
  async getBookmarks(): Promise<GuestBookmark[]> {
    return bookmarksFromStorage(await this.bookmarks.get());
  }

  async getBookmark({ id }: MediaObject): Promise<number> {
    return (await this.getBookmarks()).find(({ mediaId }) => mediaId === id)?.position ?? 0;
  }

  /** One for each type of media. What was watched to its end has none, unless it is an episode. */
  setBookmark(media: MediaObject, position: number, nextMediaId?: string): Promise<void> {
    // False, an empty id and a missing episode all become undefined, so the check below treats
    // them alike.
    const seriesId = (isTitle(media) && media.episode?.seriesId) || undefined;
    const isOver = isViewedCompletely(media, position);
    const bookmark = {
      mediaId: media.id,
      seriesId,
      nextMediaId,
      type: media.getType(),
      position,
      isViewedCompletely: isOver,
      lastModified: Date.now(),
    };
    // The others come newest first, so new media pushes out the oldest of its type: with A stored,
    // beginning B leaves just B. Media that already has an entry replaces that one and pushes out
    // nothing.
    return this.changeList(media, (others, former) => {
      // The former entry isn't among the others, so returning them alone deletes it. A finished
      // episode stays, because its nextMediaId is still needed to lead on.
      if (isOver && !seriesId) return others;
      return former ? [...others, bookmark] : [...others.slice(0, -1), bookmark];
    });
  }

  deleteBookmark(media: MediaObject): Promise<void> {
    return this.changeList(media, (others) => others);
  }

  private changeList(
    media: MediaObject,
    edit: (others: GuestBookmark[], former?: GuestBookmark) => GuestBookmark[],
  ): Promise<void> {
    return this.bookmarks.change((stored) => {
      const ofType = bookmarksFromStorage(stored).filter(({ type }) => type === media.getType());
      const former = ofType.find(({ mediaId }) => mediaId === media.id);
      // Compares by identity, which works because former comes from the same array. Without a
      // former entry nothing is filtered out.
      const others = ofType.filter((bookmark) => bookmark !== former);
      // Replaces the list of this type only. A list that has become empty stays under its key and
      // adds nothing on reading.
      return { ...fieldsOf(stored), [media.getType()]: edit(others, former) };
    });
  }
}

/**
 * Built anew for each read, so a change of the settings or the language reaches a guest who has
 * stored no choice of their own.
 */
function getDefaultProfileProperties(): ProfileProperties {
  const settings = adapterContext.settings;
  return {
    name: '',
    avatarUri: '',
    uiColor: '',
    yearOfBirth: -1,
    pinState: PinState.ProfilePinNotRequired,
    ccEnabled: false,
    protectAdultContent: false,
    isPCEnabled: false,
    showAdultContent: false,
    blockUnratedEvents: false,
    blockUnratedMovies: false,
    pcRatings: {},
    dateFormat: settings.defaultDateFormat,
    timeFormat: settings.defaultTimeFormat,
    // The guest has just read the sign-in screen in it.
    uiLanguage: adapterContext.language,
    audioLanguage: settings.defaultAudioLanguage,
    subtitleLanguage: settings.defaultSubtitlesLanguage,
  };
}
