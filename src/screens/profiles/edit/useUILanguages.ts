import { mw } from '../../../core/mw';
import { findLanguagesWithTexts, isShipped } from '../../../i18n/translationLoader';
import { useAsyncRequest } from '../../../ui/foundation/hooks/useAsyncRequest';

/** Those of the operator's languages in which there is anything to read. Nothing until that is known. */
export function useUILanguages(): readonly string[] | undefined {
  const { uiLanguages } = mw.configuration;
  const areShipped = uiLanguages.every(isShipped);
  const { data } = useAsyncRequest(() => findLanguagesWithTexts(uiLanguages), [], { enabled: !areShipped });
  return areShipped ? uiLanguages : data;
}
