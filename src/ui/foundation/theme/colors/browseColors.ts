import { isBigScreen } from '../../../../platform/flags';
import { clear, getTextColorOn, transparent } from '../color';
import type { RatingColors } from '../ratingColors';
import { djctqParentalRatingColors } from '../ratingColors';
import type { Shades } from './shades';

const label = (background: string) => ({ background, text: getTextColorOn(background) });

/** The screens on which the viewer looks for something to watch. */
export function browseColors(palette: Shades) {
  const { white, black, label1, tile, fadedWhite, fadedBlack, fadedLabel, fadedTileText } = palette;
  return {
    tags: {
      hybrid: { border: label1, text: label1 },
      monochromatic: { background: white, text: black },
      now: label(palette.tags.now),
      liveBroadcast: {
        now: label(palette.tags.liveBroadcastNow),
        future: label(palette.tags.liveBroadcastFuture),
      },
      new: label(palette.tags.new),
      purchasablePpv: label(palette.background2),
      purchasedPpv: label(palette.background2),
      newRecording: label(palette.background2),
      pcRating: label(palette.background2),
    },
    tallTile: palette.tallTile,
    sportEventTile: palette.sportEventTile,
    columnTile: {
      time: tile.text.unfocused,
      title: tile.text.unfocused,
      subtitle: fadedTileText.xhigh,
      moreActionsIcon: fadedTileText.xlow,
      border: fadedTileText.xxxlow,
      userIcon: tile.text.unfocused,
      seriesIcon: tile.text.unfocused,
      commonIcons: { focused: black, unfocused: palette.icons },
      liveLabel: label(palette.tags.now),
      poster: {
        playIcon: tile.text.unfocused,
        placeholder: { icon: fadedTileText.xxxlow, background: tile.placeholder.background },
      },
    },
    searchScreen: {
      background: clear,
      header: label1,
      subcategory: label1,
      icon: label1,
      iconBackground: clear,
      history: label1,
      phrase: { text: label1 },
      bigScreen: { button: { background: clear, text: label1 } },
      mobile: { button: { background: palette.background3 } },
    },
    libraryScreen: {
      title: label1,
      background: clear,
      quota: {
        descriptionText: fadedLabel.xhigh,
        valueText: label1,
        bar: { used: palette.base2, remaining: palette.background3, low: palette.red },
      },
    },
    recommendationsScreen: { background: clear },
    mediaInfoView: { background: palette.gradient2.stop },
    notEntitledLabel: { background: palette.background5, text: white },
    mediaDetailsScreen: {
      background: isBigScreen ? clear : black,
      synopsis: { text: label1 },
      label: label1,
      icon: label1,
      episodeTile: { icon: fadedTileText.xhigh },
      poster: { gradientCore: isBigScreen ? black : palette.gradient2.stop },
      buttonsRow: { background: clear, separator: fadedLabel.xxxlow },
      content: { background: clear },
      rental: { color: white },
      seasonPicker: { background: palette.background2 },
    },
    hybridMediaDetails: { additionalInfoTitle: '#777780', additionalInfoValue: white },
    newMediaDetails: {
      title: white,
      synopsis: white,
      label: white,
      separator: fadedWhite.xxhigh,
      icon: fadedBlack.xlow,
      disabledAction: { backgroundColor: fadedWhite.xlow },
      sectionOverlay: { backgroundColor: fadedBlack.xxxhigh },
      tag: label1,
      tile: {
        text: { focused: black, unfocused: white },
        info: { focused: fadedBlack.xxhigh, unfocused: fadedWhite.xxhigh },
        progressBar: { backgroundColor: fadedBlack.xxlow },
        background: { focused: white, unfocused: palette.gray },
        overlay: { backgroundColor: fadedBlack.medium },
      },
    },
    vodScreen: {
      background: clear,
      label: label1,
      navigator: {
        background: clear,
        text: { focused: label1, unfocused: fadedLabel.medium },
        selector: { text: label1 },
        separator: fadedLabel.medium,
      },
      promotionalBanner: {
        progressIndicator: { active: label1, inactive: label1 },
        details: { text: label1 },
      },
    },
    mediaPreview: { button: { background: fadedBlack.xxlow } },
    ratingIcon: { ratingValueText: white, backgroundOverlay: transparent(black, 0.4) },
    parentalRatingIcons: { djctq: djctqParentalRatingColors, ...palette.parentalRatingIcons } as RatingColors,
    seeMoreNavigationArrow: palette.seeMoreNavigationArrow,
  };
}
