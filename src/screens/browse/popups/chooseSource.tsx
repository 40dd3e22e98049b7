import { loadCode } from '../../../core/loadCode';
import { t } from '../../../i18n/i18n';
import { isEvent } from '../../../model/media/guards';
import { askInDialog } from '../../../ui/kit/modal/askInDialog';
import type { MediaSource } from './eventSelectorProps';

/** Asks for one of several. Answers nothing when the viewer turns back. */
export async function chooseSource(sources: readonly MediaSource[]): Promise<MediaSource | undefined> {
  if (sources.length < 2) return sources[0];
  const { EventSelector } = await loadCode(import('./EventSelector'));
  const title = t(sources.every(isEvent) ? 'common.selectEvent' : 'newMediaDetails.selectChannel');
  return askInDialog((answer) => (
    <EventSelector title={title} sources={sources} onSelect={answer} onClose={() => answer(undefined)} />
  ));
}
