import { mw } from '../../core/mw';
import type { PlayChoice } from '../../ui/frame/PlayRequest';
import { hasReceiver } from '../player/cast/castLink';

/** What is on the device needs neither a network nor a right to stream it. A receiver plays only what can be streamed. */
export function preferDownload(choice: PlayChoice): PlayChoice {
  if (!choice.media || (hasReceiver() && choice.media.isPlayAllowed())) return choice;
  const download = mw.downloadManager.findDownload(choice.media.id);
  return download?.isPlayable() ? { ...choice, media: download } : choice;
}
