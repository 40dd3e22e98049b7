/*
 * Gives the settings that shape the screens: slugs, tiles, styling, picture types and inactivity
 * times. Nearly all of it is read straight from the UI section at each call. Two answers are
 * worked out: the picture types are looked up in a table by media and picture type, and the
 * streaming limits may gain an entry for "no limit". Optional display members get a fallback here,
 * so that callers needn't test for undefined.
 */
import type { MediaType } from '../../../model/media/mediaTypes';
import type { PictureType } from '../../../model/pictures/Picture';
import { ParentalSettings } from './ParentalSettings';
import { rememberLast } from './rememberLast';

/**
 * One shared list for every miss, so that repeated reads give the same reference and a comparison
 * by identity sees no change.
 */
const NO_PICTURE_TYPES: readonly string[] = [];

/**
 * Appends 0 only where each limit is above 0: [60, 120] becomes [60, 120, 0], while [60, 0] stays
 * as it is. The length test is needed because `every` is true for an empty list, which would
 * otherwise become [0] and look like a choice. Appending builds a new list and leaves the one in
 * the tree untouched.
 */
const withNoLimitChoice = rememberLast((minutes: readonly number[]) =>
  minutes.length > 0 && minutes.every((limit) => limit > 0) ? [...minutes, 0] : minutes,
);

/** Pages, tiles, pictures, styling and inactivity. An empty slug or address hides its page. */
export abstract class InterfaceSettings extends ParentalSettings {
  /** In the order in which they are tried. */
  getPictureTypes(mediaType: MediaType, pictureType: PictureType): readonly string[] {
    // The table is open: a media type may be missing, or may lack this picture type. Both end in
    // the empty list.
    return this.tree.UI.PicturesSelectionSchema[mediaType]?.[pictureType] ?? NO_PICTURE_TYPES;
  }

  /** The limits that a viewer may choose, in minutes. Where there is a choice, one is 0 or less: no limit. */
  get uiStreamingInactivityTimeout(): readonly number[] {
    return withNoLimitChoice(this.tree.UI.StreamingInactivityTimeouts);
  }

  get newMediaDetailsEnabled() {
    return this.tree.UI.EnabledNewMediaDetails;
  }

  get isLegalFooterEnabled() {
    return this.tree.UI.EnabledLegalFooter;
  }

  get welcomePage() {
    return this.tree.UI.PagoraWelcomePageSlug;
  }

  get loginSlug() {
    return this.tree.UI.PagoraLoginSlug;
  }

  get customerFeedbackSlug() {
    return this.tree.UI.PagoraCustomerFeedbackSlug;
  }

  get purchaseMessageSlug() {
    return this.tree.UI.PagoraPurchaseMessageSlug;
  }

  get purchaseTermsSlug() {
    return this.tree.UI.PagoraPurchaseTermsSlug;
  }

  get oxxoPurchaseTermsSlug() {
    return this.tree.UI.PagoraOxxoPurchaseTermsSlug;
  }

  get helpURL() {
    return this.tree.UI.HelpURL;
  }

  get oneChannelUIEnabled() {
    return this.tree.UI.EnabledOneChannelUI;
  }

  get hideEpisodeMetadata() {
    // Metadata is one record, so a layer that says only { ShowEpisodeDuration: true } also drops a
    // HideEpisodeMetadata set beneath it, which then reads as false here.
    return this.tree.UI.Metadata.HideEpisodeMetadata ?? false;
  }

  get showEpisodeDuration() {
    return this.tree.UI.Metadata.ShowEpisodeDuration ?? false;
  }

  get showProductionDatesInDetails() {
    return this.tree.UI.Metadata.ShowProductionDatesInDetails ?? false;
  }

  get showEpisodeTitleInsteadOfSeriesTitle() {
    return this.tree.UI.ShowEpisodeTitle;
  }

  get shareMediaEnabled() {
    return this.tree.UI.EnabledShareMedia;
  }

  get newMediaPlayerEnabled() {
    return this.tree.UI.EnabledNewMediaPlayer;
  }

  get watchNotEntitledContentEnabled() {
    return this.tree.UI.EnabledWatchNotEntitledContent;
  }

  /** The name of a spacing, such as "normal". */
  get spaceBetweenComponents() {
    return this.tree.UI.SpaceBetweenComponents;
  }

  get PositionOfLiveLabel() {
    return this.tree.UI.Tile.LiveLabelPosition ?? 'under';
  }

  get homeScreenComponentsCacheTimeInMinutes() {
    // The unit stands only in the getter's name; the number passes through unconverted.
    return this.tree.UI.HomeScreenCacheTime;
  }

  get swimlaneAutorefreshIdleTime() {
    return this.tree.UI.SwimlaneAutorefreshIdleTime;
  }

  get swimlaneContentLimit() {
    return this.tree.UI.SwimlaneContentLimit;
  }

  get swimlaneEventsLimit() {
    return this.tree.UI.SwimlaneEventsLimit;
  }

  get showMoreIndicatorOnHomeEnabled() {
    return this.tree.UI.EnabledShowMoreIndicatorOnHome;
  }

  get uiStylingDefaultName() {
    return this.tree.UI.StylingDefaultName;
  }

  get uiStylingRefreshInterval() {
    return this.tree.UI.StylingRefreshInterval;
  }

  get uiStylingClearOnLogout() {
    return this.tree.UI.StylingClearOnLogout;
  }

  get uiInactivityTimeout() {
    return this.tree.UI.InactivityTimeout;
  }

  get uiInactivityHomeScreenTimeout() {
    return this.tree.UI.InactivityHomeScreenTimeout;
  }

  get uiInactivityReactionTimeout() {
    return this.tree.UI.InactivityReactionTimeout;
  }

  /** 0: the general inactivity timeout applies. */
  get uiDefaultStreamingInactivityTimeout() {
    // The 0 is passed on as it stands, so the caller has to apply that rule.
    return this.tree.UI.DefaultStreamingInactivityTimeout;
  }
}
