import { getValue } from './getValue';
import { icon, margins, opacity, radius, size } from './scales';

const box = (width: number, height = width) => ({ width, height }) as const;
const videoSize = (width: number) => box(width, Math.round((width * 9) / 16));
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
const card = { borderWidth: focusLine, borderRadius: radius.xLarge };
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
  rectangleTileBorderRadius: radius.large,
};
const offer = box(size(480, 300), size(560, 360));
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
      removeProfileWarning: { minHeight: size(120, 64) },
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
  tabSelector: { height: size(64, 44), ...pill },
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
  toast: { ...rounded, borderWidth: size(2, 1) },

  buttons: { xsmall: size(44, 32), small: size(56, 40), standard: control, large: size(88, 56), icon: touchTarget },
  button: {
    maxBorderRadius: radius.max,
    selected: { borderWidth: focusLine },
    feedbackReason: rounded,
    iconBase: pill,
    tertiaryBase: rounded,
    welcomeScreen: pill,
  },
  actionButton: {
    regular: { minWidth: size(240, 120) },
    short: { minWidth: size(160, 80) },
    iconSize: { big: icon.medium, small: icon.small },
  },
  formButton: { width: size(400, 280), marginTop: margins.xLarge, columnGap: margins.large },
  signUpSignInButton: box(size(400, 280), control),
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
    ...box(size(88, 52), size(52, 32)),
    focused: { borderWidth: focusLine },
    label: { width: size(480, 220) },
  },
  slider: { height: bar, expandedHeight: 2 * bar },
  search: { history: pill },
  statusLabel: box(size(220, 112), size(44, 24)),
  tag: { borderRadius: radius.small, poster: { position: margins.small } },
  progressTracker: { height: size(56, 32), commonStep: pill },
  table: {
    head: size(64, 40),
    rowHeight: size(80, 48),
    rowOffset: margins.large,
    rowSpacing: margins.small,
    separator: size(2, 1),
  },

  tile: {
    ...tile,
    ...focusFrame,
    ...rounded,
    marginHorizontal: tileGap / 2,
    iconHeight: icon.xlarge,
    checkboxSize: icon.small,
    descriptionHorizontalPadding: margins.small,
    enlargementScale: 1.06,
    channelIcon: { ...videoSize(size(96, 48)), borderRadius: radius.small },
    checkbox: pill,
    highlightedBanner: { borderRadius: radius.xLarge },
    progress: box(poster.width, size(6, 3)),
    vertical: verticalTile,
    videoThumbnail: { width: size(320, 160) },
  },
  tileFocusFrame: { borderRadius: radius.large + frameThickness },
  eventTile: { height: size(120, 72) },
  mediaTile: { margin: tileGap / 2, padding: tileGap, bottomMargin: margins.medium, frameThickness },
  tallTile: { ...tallTile, paddings: margins.medium },
  reelTile: { vertical: tileOf(reelPoster) },
  menuTile: {
    ...plainTile,
    circleTileWidth: poster.height,
    rectangleTileWidth: size(Math.round((poster.height * 16) / 11), poster.height),
    gridTileMargin: tileGap / 2,
    numberOfTileInHorizontalGrid: size(4, 3, 4),
    numberOfTileInPortraitGrid: size(4, 2, 3),
  },
  folderTile: plainTile,
  applicationTile: { ...videoSize(size(288, 144, 192)), borderWidth: focusLine, labelHeight: size(48, 28) },
  channelTile: { logoWidthRatio: 0.5, logoHeightRatio: 0.5 },
  swimlane: {
    itemWidth: tile.width + tileGap,
    itemHeight: tile.height,
    verticalItemWidth: verticalTile.width + tileGap,
    verticalItemHeight: verticalTile.height,
    horizontalMargin: edge.horizontal,
    verticalMargin: margins.medium,
    defaultInsets: { top: margins.medium, bottom: margins.medium, left: edge.horizontal, right: 0 },
    spaceBetweenComponents: { normal: size(32, 24) },
  },
  swimlaneWithHighlightedBanner: {
    tileWidth: size(288, 144, 192),
    tileHeight: size(432, 216, 288),
    focusedTileWidth: size(768, 384, 512),
    tileBorderWidth: focusLine,
    nameBottomOffset: margins.large,
  },
  swimlaneWithTallTiles: { itemWidth: tallTile.width + tileGap, itemHeight: tallTile.height },
  animatedSwimlane: {
    headerDefaultHeight: size(70, 33),
    headerSize: { height: size(36, 18), verticalMargin: margins.medium, icon: icon.medium },
  },
  pictures: {
    channelLogo: { upsellPopup: videoSize(size(160, 80)) },
    detailPage: { default: videoSize(size(1280, 480, 832)), tabletLandscape: videoSize(640) },
    epgPopup: videoSize(size(480, 320)),
    mobileTile: { default: videoSize(size(256, 128, 176)), series: videoSize(size(320, 144, 208)) },
    newDetailPage: {
      infoSectionPoster: videoSize(size(1280, 480, 832)),
      extrasSectionPoster: poster,
      fullSynopsisOverlayPoster: portraitSize(size(400, 160, 240)),
    },
    standardTile: { tabletLandscapeBinge_16_9: videoSize(320) },
  },

  player: {
    bigScreenPadding: { top: 54, bottom: 54, horizontal: 96 },
    smallScreenPadding: { top: 16 },
    tstvControls: { bottom: margins.xxLarge },
    progressBar: { default: { progressHeight: bar, expandedHeight: 2 * bar } },
  },
  /** The label of a big screen's button stands under its circle. */
  playerButton: { ...box(touchTarget, size(112, 48)), iconSize: icon.medium, circle: box(touchTarget) },
  playerMediaDetails: {
    width: size(1200, 320, 560),
    containerHeight: size(240, 120),
    smallContainerHeight: size(144, 72),
  },
  /** Of the arrows that page a list with a pointer. */
  webArrowWidth: 72,
  mediaInfoView: {
    view: { marginTop: margins.xxLarge },
    synopsis: { width: dialog },
    channelIconContainer: { height: icon.xlarge },
    progressBar: { ...box(size(320, 160), bar), paddingTop: margins.medium },
  },
  epg: {
    timeBarHeight: size(56, 36),
    timeBarCurrentTimeHeight: size(40, 24),
    timeLine: { ...box(size(3, 2), size(1080, 1400)), top: size(56, 36) },
    detailsPopup: {
      width: { bigScreen: 1120, tabletLandscape: 640, tabletPortrait: 560 },
      button: { iconSize: icon.small },
    },
  },
  chromecast: {
    floatingButton: { height: 56, right: 16, bottom: 72 },
    statusBar: { height: 64, paddingTop: 8 },
    volumeBar: { height: 44, barHeight: 4 },
    remoteControl: {
      collapseIcon: { width: 32 },
      container: { maxHeight: 720 },
      expanded: { iconTop: { height: 44 }, innerContainer: { maxWidth: 560 } },
    },
  },

  registration: {
    imageWidth: size(720, 240, 360),
    maxScreenWidth: size(1280, 560),
    stepContainer: { marginTop: margins.xxLarge, marginBottom: margins.xLarge },
    errorPopup: { width: dialog },
    createAccount: { icon: pill },
  },
  wizard: {
    title: { height: size(120, 56) },
    configScreen: { horizontalPadding: edge.horizontal, doubleBackgroundOverlap: margins.xxxLarge },
    summaryScreen: {
      header: { marginTop: margins.xxLarge },
      profileSwitcher: { margin: margins.xLarge, icon: icon.xxxLarge, actionButton: { minWidth: size(280, 160) } },
    },
  },
  subscription: {
    tile: { width: offer.width, button: { width: size(384, 252) } },
    mainTile: { height: offer.height },
    summaryTile: { ...box(size(640, 328), size(280, 168)), maxMobileWidth: 400 },
    popup: { width: size(1120, 560), payForBilling: { title: { maxWidth: size(760, 320) } } },
    barcode: box(size(560, 280), size(160, 80)),
    voucherContainerHeight: size(160, 104),
    voucherInitialButton: { width: size(400, 240) },
  },
  payments: {
    order: { contentWidth: dialog },
    listPager: { size: icon.micro },
    productsList: { marginEnd: tileGap },
    voucher: { popup: { width: dialog } },
    card: { tile: { ...poster, ...card }, selectableTile: { ...poster, ...card } },
    creditCard: { cardElementWidth: { bigScreen: 640, tablet: 400, mobile: 300 } },
    product: {
      tile: box(size(400, 240), size(320, 200)),
      upsellTile: box(offer.width, size(360, 220)),
      subscriptionTile: { ...offer, ...card, heightWithAdditionalPriceInfo: offer.height + margins.xxxLarge },
    },
    subscription: {
      label: { borderRadius: radius.small },
      messageContainer: rounded,
      paymentForm: { maxWidth: dialog },
    },
  },
} as const;

/** For CSS transitions and animations. Script-driven animation costs a television several frames a key. */
export const motion = {
  quickMs: 120,
  regularMs: 200,
  easeOut: 'cubic-bezier(0.2, 0, 0, 1)',
} as const;
