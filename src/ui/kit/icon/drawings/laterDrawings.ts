import type { ComponentType } from 'react';
import { ChromecastConnectingIcon } from '../ChromecastConnectingIcon';
import { DownloadProgressRing } from '../DownloadProgressRing';
import { IconType } from '../IconType';
import { actionDrawings } from './actionDrawings';
import { arrowDrawings } from './arrowDrawings';
import { contentDrawings } from './contentDrawings';
import type { Drawing } from './Drawing';
import { playbackDrawings } from './playbackDrawings';
import { recordingDrawings } from './recordingDrawings';
import { settingsDrawings } from './settingsDrawings';
import type { startDrawings } from './startDrawings';

type LaterIconType = Exclude<IconType, keyof typeof startDrawings | IconType.Loading>;

/** A new icon type does not compile until it has its drawing. One that changes is a component. */
export const laterDrawings: Record<LaterIconType, Drawing | ComponentType> = {
  ...actionDrawings,
  ...arrowDrawings,
  ...contentDrawings,
  ...playbackDrawings,
  ...recordingDrawings,
  ...settingsDrawings,
  [IconType.CastConnecting]: ChromecastConnectingIcon,
  [IconType.Downloading]: DownloadProgressRing,
};
