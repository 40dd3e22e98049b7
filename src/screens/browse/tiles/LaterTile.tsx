import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import type { LiveSportEvent } from '../../../model/media/guards';
import { isLiveEvent, isLiveSportEvent, isRecording } from '../../../model/media/guards';
import type { LiveEventObject } from '../../../model/media/LiveEventObject';
import type { TeamObject } from '../../../model/media/metadata';
import type { RecordingObject } from '../../../model/recordings/RecordingObject';
import { RecordingStatus } from '../../../model/recordings/recordingTypes';
import { dimensions } from '../../../ui/foundation/dimensions';
import { useEffectOnceWhen } from '../../../ui/foundation/hooks/useEffectOnceWhen';
import { getLiveEventProps, useLiveEventUpdater } from '../../../ui/foundation/mwHooks/useLiveEventUpdater';
import { transparent } from '../../../ui/foundation/theme/color';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { IconType } from '../../../ui/kit/icon/IconType';
import { getLiveEventInfo, getRecordingInfo } from '../info/laterMediaInfo';
import { getShownName, getSynopsis } from '../info/mediaInfo';
import { useNowMs } from '../now';
import { ChannelMark } from './ChannelMark';
import { FadingPicture } from './FadingPicture';
import type { MediaTileProps } from './mediaTileProps';
import { getTeamLogoUrl, getTilePictureUrl } from './pictures';
import { PlaceholderTile, Tile, TileCover } from './Tile';
import './laterTile.css';

/** The tiles of recordings and live events. */
export function LaterTile(props: MediaTileProps) {
  const { media } = props;
  // The name of the day follows the language.
  useTranslation();
  if (isRecording(media)) return <RecordingTile {...props} media={media} />;
  return isLiveEvent(media) && <LiveEventTile {...props} media={media} />;
}

function RecordingTile(props: MediaTileProps & { readonly media: RecordingObject }) {
  const { media: recording, itemType } = props;
  const { event, status } = recording;
  const channel = event && mw.catalog.getChannelById(event.channelId);
  const hasFailed = status === RecordingStatus.Failed;
  const title = getShownName(recording, props);
  return (
    <Tile
      {...props}
      title={title}
      info={getRecordingInfo(recording)}
      synopsis={getSynopsis(recording)}
      pictureUrl={hasFailed ? '' : getTilePictureUrl(recording, itemType)}
      fallback={<TileCover title={title} icon={hasFailed ? IconType.FailedRecording : undefined} />}
      isBlocked={!hasFailed && recording.isBlocked()}
      progress={recording.progress || undefined}
    >
      {channel && !hasFailed && !props.hideChannelIcon && <ChannelMark channel={channel} />}
    </Tile>
  );
}

function LiveEventTile(props: MediaTileProps & { readonly media: LiveEventObject }) {
  const { media: liveEvent, itemType, hide } = props;
  // It changes with the clock, and when the back office tells.
  useNowMs();
  useLiveEventUpdater(liveEvent);
  const { isFinished = false, pictureFilter } = getLiveEventProps(liveEvent);
  useEffectOnceWhen(() => hide?.(liveEvent), isFinished);
  if (isFinished) return <PlaceholderTile {...props} />;

  const isGame = isLiveSportEvent(liveEvent);
  return (
    <Tile
      {...props}
      title={(isGame && liveEvent.event.metadata.competitionName) || getShownName(liveEvent, props)}
      info={getLiveEventInfo(liveEvent)}
      synopsis={getSynopsis(liveEvent)}
      pictureUrl={getTilePictureUrl(liveEvent, itemType, pictureFilter)}
      isBlocked={liveEvent.isBlocked()}
      progress={liveEvent.isNow ? liveEvent.progress : undefined}
    >
      {isGame && <Teams event={liveEvent} />}
    </Tile>
  );
}

const teamsTheme = new LaterStylesUpdater(({ sportEventTile: { background, teamName } }) => ({
  background: transparent(background, dimensions.opacity.medium),
  color: teamName,
}));

/** The home team first. */
function Teams({ event: { event } }: { readonly event: LiveSportEvent }) {
  const { teams } = event.metadata;
  const inOrder = [...teams.filter(({ isHome }) => isHome), ...teams.filter(({ isHome }) => !isHome)];
  return (
    <div className="tile-teams" style={useStyles(teamsTheme)}>
      {inOrder.map((team) => (
        <Team key={team.name} {...team} />
      ))}
    </div>
  );
}

function Team({ name, logo }: TeamObject) {
  return (
    <div className="tile-team">
      <FadingPicture url={logo ? getTeamLogoUrl(logo) : ''} className="tile-team-logo" />
      <div className="tile-team-name" dir="auto">
        {name}
      </div>
    </div>
  );
}
