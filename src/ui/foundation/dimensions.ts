import { getValue } from './getValue';
import { box, icon, margins, opacity, radius, size, videoSize } from './scales';

const portraitSize = (width: number) => box(width, width * 1.5);

/** Televisions may cut off 5 % on each side. */
const edge = { horizontal: size(96, 16, 32), vertical: size(54, 16, 24) };
const focusLine = size(4, 2);
const control = size(76, 50);
const touchTarget = size(76, 48);
const column = size(640, 400);
const dialog = size(920, 560);
const bar = size(8, 4);

const pill = { borderRadius: radius.max };
const rounded = { borderRadius: radius.large };
const focusFrame = { borderWidth: focusLine, borderPadding: 5 };
/** With the gap inside it. A television's is to be seen from a sofa. */
const frameThickness = getValue({ defaultValue: 9, desktopBrowser: 6 });

// In each class of device a row ends in a cut tile, which tells that there is more.
const poster = videoSize(size(384, 208, 272));
const verticalPoster = portraitSize(size(224, 124, 156));
const tallPoster = videoSize(size(528, 280, 360));
const reelPoster = box(size(252, 126, 162), size(448, 224, 288));
const tileGap = margins.large;
const captionHeight = size(74, 44);

/** A tile is its poster with two lines of text below. */
const tileOf = (picture: ReturnType<typeof box>) => ({
  ...box(picture.width, picture.height + captionHeight),
  poster: picture,
});
const tile = tileOf(poster);
const verticalTile = tileOf(verticalPoster);
const tallTile = tileOf(tallPoster);
const plainTile = {
  ...focusFrame,
  tileHeight: poster.height,
  rectangleTileWidth: poster.width,
};
const largeLogo = box(size(256, 144, 176), size(64, 36, 44));

/**
 * In layout units: pixels of the 1920 x 1080 canvas on big screens, CSS pixels elsewhere. The engines of older
 * televisions lack `gap`, `aspectRatio` and `clamp()`, so layouts use margins and explicit sizes from here.
 */
export const dimensions = {
  margins,
  opacity,
  radius,
  icon,
  shadows: { small: focusLine },
  videoSize,

  canvas: box(1920, 1080),
  overscan: { horizontal: size(96, 0), vertical: size(54, 0) },
  screen: {
    container: { paddingHorizontal: edge.horizontal, paddingTop: edge.vertical },
    header: { height: size(120, 56, 64) },
    recordings: { grid: { marginTop: margins.xLarge } },
    settings: {
      container: { borderTopLeftRadius: radius.xxLarge, paddingTop: margins.xxLarge, paddingBottom: edge.vertical },
    },
  },
  gradientBackground: { rotation: 0, scaleX: 1, scaleY: 1 },
  logo: {
    default: box(size(192, 104, 128), size(48, 26, 32)),
    credentials: largeLogo,
    registration: largeLogo,
    externalLogin: largeLogo,
  },
  mainMenu: { height: size(140, 56), marginHorizontal: edge.horizontal, focusLineHeight: size(6, 3) },
  sideMenu: { width: size(480, 280) },
  tabBar: {
    actionsHeight: 48,
    paddingTop: 6,
    /** A device's own inset leaves room enough. */
    paddingBottomOverSafeArea: (bottomInset: number) => Math.max(0, 6 - bottomInset),
  },
  tabSelector: { height: size(80, 44), ...pill },
  backButton: { size: size(48, 24), top: edge.vertical, left: edge.horizontal },
  notificationPanel: {
    width: size(640, 320),
    box: { ...box(size(576, 288), size(160, 88)), icon: { size: icon.xlarge } },
  },
  popup: {
    borderRadius: radius.xxLarge,
    padding: size(64, 24),
    width: dialog,
    button: { ...box(size(280, 160), control), language: { minWidth: size(360, 200) } },
    icon: { close: { size: icon.medium } },
  },
  toast: rounded,

  buttons: { xsmall: size(44, 32), small: size(56, 40), standard: control, large: size(88, 56), icon: touchTarget },
  button: {
    maxBorderRadius: radius.max,
    selected: { borderWidth: size(3, 2) },
    iconBase: pill,
    tertiaryBase: rounded,
  },
  formButton: { width: size(400, 280), marginTop: margins.xLarge, columnGap: margins.large },
  channelsFilterButton: { marginVertical: margins.medium },
  currencySelectButton: { width: size(240, 120) },
  inputBorderRadius: radius.large,
  inputs: {
    height: size(84, 52),
    padding: size(28, 16),
    focusBorder: focusLine,
    statusBorder: 2,
    width: { login: column, search: size(960, 400, 560), settings: column },
    icons: {
      clearSearch: { padding: size(28, 16), size: icon.small },
      edit: { size: icon.small },
      search: { size: icon.medium },
      status: { backgroundSize: icon.medium, innerPadding: margins.small },
    },
    volumeSlider: { width: size(200, 120) },
  },
  checkbox: { padding: size(7, 3), borderWidth: size(3, 2), borderRadius: radius.small },
  toggleSwitch: {
    ...box(size(116, 52), size(76, 32)),
    focused: { borderWidth: size(10, 2) },
    label: { width: size(480, 220) },
  },
  slider: { height: bar, expandedHeight: 2 * bar },

  tile: {
    ...tile,
    ...focusFrame,
    ...rounded,
    marginHorizontal: tileGap / 2,
    iconHeight: icon.xlarge,
    checkboxSize: icon.small,
    channelIcon: { ...videoSize(size(96, 48)), borderRadius: radius.small },
    checkbox: pill,
    progress: box(poster.width, size(6, 3)),
    vertical: verticalTile,
    videoThumbnail: { width: size(320, 160) },
  },
  mediaTile: { margin: tileGap / 2, padding: tileGap, bottomMargin: margins.medium, frameThickness },
  tallTile: { ...tallTile, paddings: margins.medium },
  reelTile: { vertical: tileOf(reelPoster) },
  menuTile: {
    ...plainTile,
    circleTileWidth: poster.height,
    rectangleTileWidth: size(Math.round((poster.height * 16) / 11), poster.height),
  },
  folderTile: plainTile,
  swimlane: {
    itemWidth: tile.width + tileGap,
    itemHeight: tile.height,
    spaceBetweenComponents: { normal: size(32, 24) },
  },
  swimlaneWithHighlightedBanner: {
    tileWidth: size(288, 144, 192),
    tileHeight: size(432, 216, 288),
    focusedTileWidth: size(768, 384, 512),
  },
  animatedSwimlane: {
    // A television's buttons beside a row's title are higher, and the focus ring below them has room.
    headerDefaultHeight: size(getValue({ defaultValue: 82, desktopBrowser: 70 }), 33),
  },

  /** Screens leave room for it. */
  chromecast: { statusBar: { height: 64 } },
} as const;

/** For CSS transitions and animations. Script-driven animation costs a television several frames a key. */
export const motion = {
  quickMs: 120,
  regularMs: 200,
  easeOut: 'cubic-bezier(0.2, 0, 0, 1)',
} as const;
