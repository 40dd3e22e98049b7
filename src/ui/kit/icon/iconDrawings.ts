import { IconType } from './IconType';

export interface IconDrawing {
  /** Lines of width 2 with round ends, on a grid of 24 x 24. */
  readonly path: string;
  /** It points along the direction of reading, and so is mirrored with the layout. */
  readonly isBidirectional?: boolean;
}

export const iconDrawings: Record<IconType, IconDrawing> = {
  [IconType.BackArrow]: { path: 'M20 12H4m7-7-7 7 7 7', isBidirectional: true },
  [IconType.ChevronBack]: { path: 'm15 5-7 7 7 7', isBidirectional: true },
  [IconType.ChevronDown]: { path: 'm5 9 7 7 7-7' },
  [IconType.ChevronForward]: { path: 'm9 5 7 7-7 7', isBidirectional: true },
  [IconType.ChevronUp]: { path: 'm5 15 7-7 7 7' },
  [IconType.ErrorInternetConnection]: {
    path: 'M2 9a15 15 0 0 1 3.5-2.4M10 5.3A15 15 0 0 1 22 9M5.3 12.6a10 10 0 0 1 3.9-2.2M15.5 10.7a10 10 0 0 1 3.2 1.9M8.6 16.1a5 5 0 0 1 6.8 0M12 20h.01M3 3l18 18',
  },
  [IconType.ErrorUnknown]: {
    path: 'M10.3 4.2 2.6 17.5a2 2 0 0 0 1.7 3h15.4a2 2 0 0 0 1.7-3L13.7 4.2a2 2 0 0 0-3.4 0ZM12 9.5v4m0 3.5h.01',
  },
  [IconType.Film]: {
    path: 'M5 4h14a2 2 0 0 1 2 2v12a2 2 0 0 1-2 2H5a2 2 0 0 1-2-2V6a2 2 0 0 1 2-2Zm2.5 0v16m9-16v16M3 9.3h4.5M3 14.7h4.5m9-5.4H21m-4.5 5.4H21',
  },
  [IconType.Lock]: {
    path: 'M7 11h10a2 2 0 0 1 2 2v6a2 2 0 0 1-2 2H7a2 2 0 0 1-2-2v-6a2 2 0 0 1 2-2Zm1 0V7a4 4 0 0 1 8 0v4',
  },
  [IconType.MenuLogout]: {
    path: 'M10 4H6a2 2 0 0 0-2 2v12a2 2 0 0 0 2 2h4m0-8h11m-4-4 4 4-4 4',
    isBidirectional: true,
  },
  [IconType.Check]: { path: 'm5 13 4.5 4.5L19 7' },
  [IconType.Pause]: { path: 'M8 5v14m8-14v14' },
  [IconType.Play]: { path: 'M8 5v14l11-7Z' },
  [IconType.SkipBack10]: { path: 'm11 7-5 5 5 5m7-10-5 5 5 5' },
  [IconType.SkipForward10]: { path: 'm6 7 5 5-5 5m7-10 5 5-5 5' },
  [IconType.Subtitle]: { path: 'M3 5h18v14H3Zm4 7h2m4 0h4M7 15.5h6' },
  [IconType.Refresh]: { path: 'M20 12a8 8 0 1 1-2.6-5.9L20 8.5m0-5v5h-5' },
  [IconType.Tv]: { path: 'M4 4h16a2 2 0 0 1 2 2v9a2 2 0 0 1-2 2H4a2 2 0 0 1-2-2V6a2 2 0 0 1 2-2Zm4 17h8' },
  [IconType.WarningCircle]: { path: 'M12 2.5a9.5 9.5 0 1 0 0 19 9.5 9.5 0 0 0 0-19ZM12 7.5v5m0 4h.01' },
};
