import { Configuration } from '../../../app/config/Configuration';
import { rememberLast } from '../../../app/config/settings/rememberLast';
import { PCPolicy } from '../../../model/parental/PCPolicy';
import type { PCRatingConfiguration } from '../../../model/parental/PCRatingConfiguration';
import { PCType } from '../../../model/parental/ratings';
import { isDesktopBrowser } from '../../../platform/flags';
import { QdxFeature } from '../protocol/vocabulary';
import { RatingScale, ratingScaleFromJson } from './RatingScale';
import type { UserProperties } from './UserProperties';

interface Account {
  readonly entitlements: { hasFeature(feature: QdxFeature): boolean };
  getUserProperties(): UserProperties;
}

/**
 * The settings of the whole application at this back office, where the viewer's products switch features on. It is made
 * before anybody has signed in, so it asks at each read.
 */
export class PellagonConfiguration extends Configuration {
  private scale = new RatingScale();
  private systems: readonly PCRatingConfiguration[] = [this.scale.system];

  constructor(private readonly account: Account) {
    super();
  }

  get ratingScale(): RatingScale {
    return this.scale;
  }

  /** As `get_ratings_list` has them. One that can't be read changes nothing. */
  setRatings(json: unknown): void {
    const scale = ratingScaleFromJson(json, this.account.getUserProperties().ratingGroups);
    if (!scale) return;
    this.scale = scale;
    this.systems = [scale.system];
    // One that was asked before has kept the scale of then.
    PCPolicy.reset();
  }

  override get supportedPCRatings() {
    return this.systems;
  }

  override get parentalControlPolicy() {
    return PCType.RatingsBased;
  }

  override get npltvEnabled() {
    const { entitlements } = this.account;
    const isKept = this.account.getUserProperties().pauseMinutes > 0;
    return super.npltvEnabled && isKept && entitlements.hasFeature(QdxFeature.PauseLiveTV);
  }

  get restartEnabled(): boolean {
    return this.account.entitlements.hasFeature(QdxFeature.Restart);
  }

  get catchupEnabled(): boolean {
    return this.account.entitlements.hasFeature(QdxFeature.Catchup);
  }

  /** It can record the new episodes of a series, but not the next ones. */
  override get newEpisodesOptionEnabled() {
    return true;
  }

  /** Films are sold, one by one. */
  override get arePackagesOnBill() {
    return false;
  }

  override get areSearchFiltersEnabled() {
    return false;
  }

  override get searchTabs() {
    return withoutChannels(super.searchTabs);
  }

  get isWatchListOnDemandOnly(): boolean {
    return true;
  }

  override get watchlistTabs() {
    return withoutTelevision(super.watchlistTabs);
  }

  override shouldShowHowToSubscribe() {
    return this.isLauncher || isDesktopBrowser;
  }

  override getPhoneForActivity() {
    return this.account.getUserProperties().subscriptionPhone;
  }
}

const leaveOut = (name: string) =>
  rememberLast((tabs: readonly string[]): readonly string[] => tabs.filter((tab) => tab !== name));

const withoutChannels = leaveOut('channels');
const withoutTelevision = leaveOut('tv');
