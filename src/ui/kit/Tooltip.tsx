/*
 * Puts a bubble of text beside an icon. There is no hover state or handler here: the component
 * only sets class names, and showing the bubble is left to the stylesheet.
 */
import type { ReactNode } from 'react';
import { isMouseAvailable } from '../../platform/flags';
import { dimensions } from '../foundation/dimensions';
import { TextType } from '../foundation/text/TextType';
import { createStyles } from '../foundation/theme/createStyles';
import { LaterStylesUpdater } from '../foundation/theme/LaterStylesUpdater';
import { useStyles } from '../foundation/theme/StylesUpdater';
import { ZorvanText } from './text/ZorvanText';
import './tooltip.css';

/**
 * `bubble` goes on a plain `div` and stays a plain style object; only the text style passes
 * through `createStyles`.
 */
const stylesUpdater = new LaterStylesUpdater(
  ({
    playerScreen: {
      playerButton: { tooltip },
    },
  }) => ({
    bubble: { backgroundColor: tooltip.background, borderRadius: dimensions.radius.small },
    ...createStyles({ text: { color: tooltip.textColor } }),
  }),
);

interface TooltipProps {
  readonly text: string;
  /** For an icon at the upper edge. */
  readonly isBelow?: boolean;
  /** An icon that says its name nowhere else. */
  readonly children: ReactNode;
}

/** Names an icon while the mouse rests on it. */
export function Tooltip({ text, isBelow, children }: TooltipProps) {
  const { bubble, text: textStyle } = useStyles(stylesUpdater);
  // Without a mouse the children come back bare, so a layout around them must not count on the
  // host element. The return stands after the hook, which has to run in each render.
  if (!isMouseAvailable) return children;
  return (
    <div className="tooltip-host">
      {children}
      <div className={isBelow ? 'tooltip tooltip-below' : 'tooltip'} style={bubble} aria-hidden>
        <ZorvanText textType={TextType.Tooltip} numberOfLines={1} style={textStyle}>
          {text}
        </ZorvanText>
      </div>
    </div>
  );
}
