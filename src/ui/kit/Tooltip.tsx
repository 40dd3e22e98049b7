import type { ReactNode } from 'react';
import { isMouseAvailable } from '../../platform/flags';
import { dimensions } from '../foundation/dimensions';
import { TextType } from '../foundation/text/TextType';
import { createStyles } from '../foundation/theme/createStyles';
import { LaterStylesUpdater } from '../foundation/theme/LaterStylesUpdater';
import { useStyles } from '../foundation/theme/StylesUpdater';
import { ZorvanText } from './text/ZorvanText';
import './tooltip.css';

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
  /** An icon that says its name nowhere else. */
  readonly children: ReactNode;
}

/** Names an icon above it while the mouse rests there. */
export function Tooltip({ text, children }: TooltipProps) {
  const { bubble, text: textStyle } = useStyles(stylesUpdater);
  if (!isMouseAvailable) return children;
  return (
    <div className="tooltip-host">
      {children}
      <div className="tooltip" style={bubble} aria-hidden>
        <ZorvanText textType={TextType.Tooltip} numberOfLines={1} style={textStyle}>
          {text}
        </ZorvanText>
      </div>
    </div>
  );
}
