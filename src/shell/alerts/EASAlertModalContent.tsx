import { useState } from 'react';
import type { Translate } from '../../i18n/i18n';
import { getFixedT, hasText } from '../../i18n/i18n';
import { directionOf } from '../../i18n/languageRules';
import { Namespaces } from '../../i18n/Namespaces';
import { PostProcessors } from '../../i18n/PostProcessors';
import { loadResourceBundleForLanguage } from '../../i18n/translationLoader';
import { useTranslation } from '../../i18n/useTranslation';
import { isBigScreen, isMobile } from '../../platform/flags';
import type { EASAlert, EASInfo } from '../../services/alerts/alertEvents';
import { dimensions } from '../../ui/foundation/dimensions';
import { View } from '../../ui/foundation/elements/View';
import { useAsyncRequest } from '../../ui/foundation/hooks/useAsyncRequest';
import { RtlContext } from '../../ui/foundation/hooks/useRtl';
import { size } from '../../ui/foundation/scales';
import { TextType } from '../../ui/foundation/text/TextType';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../ui/foundation/theme/StylesUpdater';
import { ZorvanButton } from '../../ui/kit/buttons/ZorvanButton';
import { FocusParent } from '../../ui/kit/focus/FocusParent';
import { InteractiveScrollView } from '../../ui/kit/text/InteractiveScrollView';
import { ZorvanText } from '../../ui/kit/text/ZorvanText';
import { ArrowsPageNavigator, DotsPageNavigator, GesturePageNavigator } from './pageNavigators';

export interface EASAlertModalContentProps {
  readonly alert: EASAlert;
  readonly preventClosing: boolean;
  readonly onClose: () => void;
}

const { margins, popup, buttons } = dimensions;

const stylesUpdater = new StylesUpdater(({ easAlertModal }) =>
  createStyles({
    box: {
      flex: 1,
      padding: size(48, 16, 24),
      borderRadius: popup.borderRadius,
      backgroundColor: easAlertModal.background,
    },
    centred: { color: easAlertModal.text, textAlign: 'center' },
    callout: { marginTop: margins.small },
    message: { color: easAlertModal.text, paddingHorizontal: margins.small },
    scrollView: { marginVertical: margins.large },
    // As high on every page, so that the text above doesn't jump when a page is turned.
    actions: {
      height: size(32, 20) + margins.xLarge + buttons.standard,
      alignItems: 'center',
      justifyContent: 'space-between',
    },
  }),
);

/** The alert in all of its languages, a page for each, in which everything is said in that language. */
export function EASAlertModalContent({ alert, preventClosing, onClose }: EASAlertModalContentProps) {
  const styles = useStyles(stylesUpdater);
  const { infos } = alert;
  const translateFor = usePageTranslations(infos);
  const [pageIndex, setPageIndex] = useState(0);
  const [hasTurned, setHasTurned] = useState(false);
  const page = infos[pageIndex];
  const nextPage = infos[pageIndex + 1];
  if (!page) return null;

  const t = translateFor(page);
  const numberOfPages = infos.length;
  const pages = { pageIndex, numberOfPages };
  const turnTo = (index: number) => {
    setPageIndex(index);
    setHasTurned(true);
  };
  return (
    <GesturePageNavigator {...pages} onPageSelected={turnTo}>
      <View style={styles.box}>
        <ZorvanText textType={TextType.EasAlertHeader} style={styles.centred}>
          {t('eas.header', { postProcess: PostProcessors.ToUpperCase })}
        </ZorvanText>
        <ZorvanText textType={TextType.EasAlertCallout} style={[styles.centred, styles.callout]}>
          {t('eas.pageNumber', { pageNumber: pageIndex + 1, numberOfPages })}
        </ZorvanText>
        <ArrowsPageNavigator {...pages} onPageSelected={turnTo}>
          <InteractiveScrollView
            key={pageIndex}
            focusWhenReady={!hasTurned}
            showsHorizontalScrollIndicator={false}
            style={styles.scrollView}
          >
            <RtlContext value={directionOf(page.uiLanguage) === 'rtl'}>
              <ZorvanText textType={TextType.EasAlertMessage} style={styles.message} testID="alert_message">
                {page.message || composeMessage(page, t)}
              </ZorvanText>
            </RtlContext>
          </InteractiveScrollView>
        </ArrowsPageNavigator>
        <FocusParent debugName="EASAlertModalContent.Actions" style={styles.actions}>
          <ZorvanText textType={TextType.EasAlertCallout} style={styles.centred}>
            {nextPage && translateFor(nextPage)('eas.delimiter')}
          </ZorvanText>
          {isMobile && numberOfPages > 1 && <DotsPageNavigator {...pages} />}
          {(isBigScreen || !nextPage) && (
            <ZorvanButton text={t('common.close')} disabled={preventClosing} testID="button_close" onPress={onClose} />
          )}
        </FocusParent>
      </View>
    </GesturePageNavigator>
  );
}

/** The interface's language stands in until the texts have come, and for a language that has none. */
function usePageTranslations(infos: EASAlert['infos']): (page: EASInfo) => Translate {
  const { t } = useTranslation();
  const { data: areLoaded } = useAsyncRequest(
    () => Promise.all(infos.map(({ uiLanguage }) => loadResourceBundleForLanguage(uiLanguage))),
    [infos],
  );
  return (page) =>
    areLoaded?.[infos.indexOf(page)] ? getFixedT(page.uiLanguage, [Namespaces.Branded, Namespaces.Translation]) : t;
}

/** The bare facts must do while their wording is missing: it may have failed to load. */
function composeMessage({ senderName, event, areasDescriptions, instruction }: EASInfo, t: Translate): string {
  const facts = { senderName, event, areasDescriptions: areasDescriptions.join(', '), instruction };
  return hasText('eas.message') ? t('eas.message', facts) : Object.values(facts).join('\n');
}
