import type { TextKey } from '../../../i18n/textKeys';
import { isMobile } from '../../../platform/flags';
import { IconType } from '../../../ui/kit/icon/IconType';

export enum PlayerButtonType {
  Back = 'Back',
  Rewind = 'Rewind',
  SkipBack10 = 'SkipBack10',
  Play = 'Play',
  Pause = 'Pause',
  SkipForward10 = 'SkipForward10',
  FastForward = 'FastForward',
  Episodes = 'Episodes',
  Subtitle = 'Subtitle',
  MoreInfo = 'MoreInfo',
  Share = 'Share',
  Epg = 'Epg',
  GoToLive = 'GoToLive',
  Restart = 'Restart',
  Record = 'Record',
  Volume = 'Volume',
  MoreActions = 'MoreActions',
  Cast = 'Cast',
  Stop = 'Stop',
  Collapse = 'Collapse',
  PictureInPicture = 'PictureInPicture',
  Fullscreen = 'Fullscreen',
  ExitFullscreen = 'ExitFullscreen',
}

interface PlayerButtonConfig {
  readonly icon: IconType;
  /** For a step of any other length, which is written into it. */
  readonly iconOfOtherStep?: IconType;
  readonly label: TextKey;
  /** The icon says it all; only a screen reader needs the label. */
  readonly isLabelHidden?: boolean;
  /** It points to where reading starts. All others point along the time, which runs to the right. */
  readonly isMirrored?: boolean;
}

export const playerButtonConfigs: Record<PlayerButtonType, PlayerButtonConfig> = {
  Back: { icon: IconType.BackMobile, label: 'common.back', isMirrored: true },
  Rewind: { icon: IconType.FastBackwards, label: 'player.controls.rewind' },
  SkipBack10: {
    icon: IconType.SkipBack10,
    iconOfOtherStep: IconType.SkipBackBy,
    label: 'player.controls.rewind',
    isLabelHidden: true,
  },
  Play: { icon: IconType.Play, label: 'player.controls.play' },
  Pause: { icon: IconType.Pause, label: 'player.controls.pause' },
  SkipForward10: {
    icon: IconType.SkipForward10,
    iconOfOtherStep: IconType.SkipForwardBy,
    label: 'player.controls.fastForward',
    isLabelHidden: true,
  },
  FastForward: { icon: IconType.FastForward, label: 'player.controls.fastForward' },
  Episodes: { icon: IconType.Episodes, label: 'player.controls.episodes' },
  Subtitle: { icon: isMobile ? IconType.SubtitleMobile : IconType.CCSubtitle, label: 'player.controls.language' },
  MoreInfo: { icon: IconType.MoreInfo, label: 'player.controls.info' },
  Share: { icon: IconType.Share, label: 'player.controls.share', isLabelHidden: true },
  Epg: { icon: IconType.Epg, label: 'player.controls.guide', isLabelHidden: true },
  GoToLive: { icon: IconType.GoToLive, label: 'player.controls.goToLive' },
  Restart: { icon: IconType.Restart, label: 'player.controls.restart' },
  Record: { icon: IconType.RecordDot, label: 'player.controls.record' },
  Volume: { icon: IconType.SoundMax, label: 'player.controls.volume' },
  MoreActions: { icon: IconType.Toggle, label: 'mediaPlayer.moreActions', isLabelHidden: true },
  Cast: { icon: IconType.Cast, label: 'chromecast.deviceSelectionPopup.title', isLabelHidden: true },
  Stop: { icon: IconType.Stop, label: 'chromecast.parentalControl.cancelButton', isLabelHidden: true },
  Collapse: { icon: IconType.Collapse, label: 'common.close', isLabelHidden: true },
  PictureInPicture: { icon: IconType.PictureInPicture, label: 'player.controls.pictureInPicture' },
  Fullscreen: { icon: IconType.FullScreen, label: 'player.controls.fullscreen' },
  ExitFullscreen: { icon: IconType.FullscreenBack, label: 'player.controls.fullscreen' },
};
