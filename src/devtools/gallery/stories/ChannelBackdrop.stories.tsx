/*
 * Shows the backdrop of one made-up channel in two states, before playback starts and while it is
 * playing.
 */
import { ChannelObject } from '../../../model/media/ChannelObject';
import { ChannelBackdrop } from '../../../screens/tv/ChannelBackdrop';
import { defineStories } from '../defineStories';

export default defineStories({
  component: ChannelBackdrop,
  args: { channel: new ChannelObject('one', 'Northern Lights', '', 101), isPlaying: false },
  stories: { Tuning: {}, Radio: { isPlaying: true } },
});
