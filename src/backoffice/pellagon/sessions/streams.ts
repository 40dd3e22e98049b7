import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { adapterContext } from '../../core/AdapterContext';
import { requestTo } from '../../core/http/JsonRequest';
import type { PlaybackLimitations } from '../../core/playback/PlaybackSession';
import { selectStream } from '../mappers/streams';
import type { PellagonAdapter } from '../PellagonAdapter';
import { command } from '../protocol/commands';
import { RecordingEndpoints } from '../protocol/portalEndpoints';
import { QdxTvPlaybackType } from '../protocol/vocabulary';
import { requirePellagonSignIn } from '../signIn/requirePellagonSignIn';
import type { Stream, Subject } from './subjects';

/** Channels and trailers brought theirs along. Fails with `PlaybackSourceMissing` where this device plays none. */
export async function findStream(adapter: PellagonAdapter, subject: Subject): Promise<Stream> {
  if (subject.stream) return subject.stream;
  const stream = selectStream(await fetchStreams(adapter, subject), { prefersExtended: true });
  if (!stream) throw new MWError(MWErrorType.PlaybackSourceMissing, `No URL for ${subject.id}`);
  return stream;
}

async function fetchStreams({ commands, recordings }: PellagonAdapter, subject: Subject): Promise<unknown> {
  const { kind, id, vendor = '', recordingId = '' } = subject;
  switch (kind) {
    case 'VOD':
      return (await commands.ask(command('vod_play_url', id, vendor))).playURLs;
    case QdxTvPlaybackType.SOTV:
    case QdxTvPlaybackType.CUTV:
      return (await commands.ask(command('tstv_get_playback_url', id, kind))).playURLs;
    case QdxTvPlaybackType.NDVR: {
      const account = requirePellagonSignIn().getIdentity().id;
      const request = requestTo(RecordingEndpoints.get_recording_playbackurls, { account, recordingId });
      return (await recordings.ask(request)).playbackUrls;
    }
    default:
      return [];
  }
}

/** Some channels can't be paused, and on others what has been paused can't be wound on. */
export function limitationsOf({ kind, channelId = '' }: Subject): PlaybackLimitations {
  const channel = adapterContext.lineUp.getChannelById(channelId)?.customProperties?.domainProperties;
  const { isVodTrickplayEnabled } = adapterContext.settings;
  switch (kind) {
    case QdxTvPlaybackType.LIVE:
      return limit(false, false);
    case QdxTvPlaybackType.PLTV:
      return limit(true, channel?.isFFWDEnabledPLTV);
    case QdxTvPlaybackType.SOTV:
      return limit(true, channel?.isFFWDEnabledSOTV);
    case QdxTvPlaybackType.CUTV:
      return limit(true, channel?.isFFWDEnabledCUTV);
    case 'VOD':
      return limit(isVodTrickplayEnabled, isVodTrickplayEnabled);
    default:
      return limit(true, true);
  }
}

function limit(mayPause: boolean, mayWindOn = false): PlaybackLimitations {
  return {
    allowPause: mayPause,
    allowSkipBackward: mayPause,
    allowRewind: mayPause,
    allowSkipForward: mayWindOn,
    allowFastForward: mayWindOn,
  };
}
