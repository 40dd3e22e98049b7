import type { CSSProperties } from 'react';
import { dimensions } from '../../ui/foundation/dimensions';
import { TextType } from '../../ui/foundation/text/TextType';
import { getFontStyle, getLineHeight } from '../../ui/foundation/text/textStyles';
import { transparent } from '../../ui/foundation/theme/color';
import { StylesUpdater, useStyles } from '../../ui/foundation/theme/StylesUpdater';
import { swimlaneHeaderHeight, tileDimensions } from './tiles/tileDimensions';

function fontVariables(textType: TextType) {
  const { fontSize, fontFamily } = getFontStyle(textType);
  return {
    [`--${textType}-size`]: `${fontSize}px`,
    [`--${textType}-line`]: `${getLineHeight(textType)}px`,
    [`--${textType}-face`]: fontFamily,
  };
}

const themeUpdater = new StylesUpdater(({ tile, swimlane, progressBar, backgroundGradient, shades }) => ({
  ...fontVariables(TextType.SwimlaneTitle),
  ...fontVariables(TextType.TileTitle),
  ...fontVariables(TextType.TileSubhead),
  ...fontVariables(TextType.TileInfo),
  '--space': `${tileDimensions.descriptionMargin}px`,
  '--radius': `${dimensions.radius.large}px`,
  '--header-height': `${swimlaneHeaderHeight}px`,
  '--swimlane-title-color': swimlane.header,
  '--text': tile.contentText.unfocused,
  '--description': tile.description.color,
  '--placeholder': tile.poster.placeholder.background,
  '--cover': transparent(tile.contentText.unfocused, dimensions.opacity.xxlow),
  '--placeholder-icon': transparent(tile.contentText.unfocused, dimensions.opacity.xxlow),
  '--mark': `${tileDimensions.channelMark}px`,
  '--mark-radius': `${dimensions.tile.channelIcon.borderRadius}px`,
  '--mark-ground': shades.channelIcon.background,
  '--deep-shade': transparent(backgroundGradient.start, dimensions.opacity.xxhigh),
  '--shade': transparent(backgroundGradient.start, dimensions.opacity.high),
  '--progress': progressBar.segment.seekablePast,
  '--progress-track': transparent(progressBar.segment.seekableFuture, dimensions.opacity.xlow),
}));

/** The theme as the variables that the style sheets of tiles and rows read. It goes on an element around them. */
export function useBrowseTheme(): CSSProperties {
  return useStyles(themeUpdater) as CSSProperties;
}
