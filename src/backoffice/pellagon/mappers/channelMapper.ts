import type { Fields } from '../../../core/lenient';
import { fieldsOf, numberOf, textOf } from '../../../core/lenient';
import { MINUTE_MS } from '../../../core/time';
import { readEach, readRecord } from '../../../core/wire';
import { ChannelObject, NO_CHANNEL_NUMBER } from '../../../model/media/ChannelObject';
import type { CustomProperties } from '../../../model/media/CustomProperties';
import { OngoingEventRecording } from '../../../model/recordings/recordingTypes';
import { channelLogo } from './pictures';
import { selectStream } from './streams';

export function channelsFromJson({ channels }: Fields): ChannelObject[] {
  return readEach(channels, 'channels', channelFromJson);
}

function channelFromJson(json: unknown): ChannelObject {
  const wire = readRecord(json, 'channel');
  const { callLetters, caption, majorNumber, subscribed, sourceSummary, domainProperties } = wire.fields;
  const lcn = numberOf(majorNumber, NO_CHANNEL_NUMBER);
  const rules = fieldsOf(domainProperties);
  const channel = new ChannelObject(wire.id('id'), textOf(callLetters) || undefined, textOf(caption), lcn);
  channel.pictures = channelLogo(wire.fields);
  channel.isNetworkRecordingAllowed = flagIn(rules.isRecordableNDVR);
  channel.ongoingEventRecording = OngoingEventRecording.FromStart;
  channel.isSubscribed = Array.isArray(subscribed) && subscribed.length > 0;
  channel.customProperties = { domainProperties: rulesFromJson(rules), playbackStream: selectStream(sourceSummary) };
  return channel;
}

/** Each value is JSON within a text. */
function rulesFromJson(rules: Fields): CustomProperties['domainProperties'] {
  const restart = textOf(rules.isRestartTVAvailable);
  const restartMinutes = Number(restart) || 0;
  return {
    isPLTVAvailable: flagIn(rules.isPLTVAvailable),
    isFFWDEnabledPLTV: flagIn(rules.isFFWDEnabledPLTV, true),
    isFFWDEnabledCUTV: flagIn(rules.isFFWDEnabledCUTV),
    isFFWDEnabledSOTV: flagIn(rules.isFFWDEnabledSOTV),
    // For as long as it is on, or for a time.
    restartTVAvailable: restart === 'current' || restartMinutes > 0,
    restartTVWindow: Math.max(restartMinutes, 0) * MINUTE_MS,
  };
}

function flagIn(text: unknown, fallback = false): boolean {
  return text === 'true' || (text !== 'false' && fallback);
}
