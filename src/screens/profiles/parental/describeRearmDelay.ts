import { mw } from '../../../core/mw';
import { DurationTranslationType } from '../../../i18n/wording/DurationTranslationType';
import { formatDuration } from '../../../i18n/wording/durations';

/** How long parental control stays lifted. */
export function describeRearmDelay(): string {
  return formatDuration(mw.configuration.rearmDelay, {
    durationTranslationType: DurationTranslationType.Long,
    formatSeconds: true,
  });
}
