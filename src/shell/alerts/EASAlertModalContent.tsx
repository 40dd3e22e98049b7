import { useRef, useState } from 'react';
import type { Translate } from '../../i18n/i18n';
import { getFixedT, hasText } from '../../i18n/i18n';
import { directionOf } from '../../i18n/languageRules';
import { Namespaces } from '../../i18n/Namespaces';
import { loadResourceBundleForLanguage } from '../../i18n/translationLoader';
import { useTranslation } from '../../i18n/useTranslation';
import { isBigScreen, isMobile } from '../../platform/flags';
import type { EASAlert, EASInfo } from '../../services/alerts/alertEvents';
import { dimensions } from '../../ui/foundation/dimensions';
import type { StyleProp } from '../../ui/foundation/elements/style';
import type { ViewProps } from '../../ui/foundation/elements/View';
import { View } from '../../ui/foundation/elements/View';
import { useAsyncRequest } from '../../ui/foundation/hooks/useAsyncRequest';
import { usePropsDependentState } from '../../ui/foundation/hooks/usePropsDependentState';
import { RtlContext } from '../../ui/foundation/hooks/useRtl';
import { size } from '../../ui/foundation/scales';
import { TextType } from '../../ui/foundation/text/TextType';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../ui/foundation/theme/StylesUpdater';
import { ZorvanButton } from '../../ui/kit/buttons/ZorvanButton';
import { FocusParent } from '../../ui/kit/focus/FocusParent';
import type { InteractiveHandle } from '../../ui/kit/Interactive';
import { Icon } from '../../ui/kit/icon/Icon';
import { IconType } from '../../ui/kit/icon/IconType';
import { InteractiveScrollView } from '../../ui/kit/text/InteractiveScrollView';
import { ZorvanText } from '../../ui/kit/text/ZorvanText';
import { ArrowsPageNavigator, DotsPageNavigator, GesturePageNavigator } from './pageNavigators';

export interface EASAlertModalContentProps {
  readonly alert: EASAlert;
  /** Until the viewer may close it. */
  readonly lockedS: number;
  readonly onClose: () => void;
}

const { margins, popup, buttons, icon } = dimensions;

const stylesUpdater = new StylesUpdater(({ easAlertModal }) => ({
  color: easAlertModal.text,
  ...createStyles({
    box: {
      flexShrink: 1,
      padding: size(64, 24, 40),
      borderRadius: popup.borderRadius,
      backgroundColor: easAlertModal.background,
    },
    text: { color: easAlertModal.text },
    header: { flexDirection: 'row', alignItems: 'center', marginBottom: margins.xLarge },
    title: { color: easAlertModal.text, flex: 1, marginHorizontal: margins.medium },
    areas: { color: easAlertModal.text, marginTop: margins.medium },
    message: { color: easAlertModal.text, marginTop: margins.xxLarge },
    // As high on every page, so that the text above doesn't jump when a page is turned.
    actions: {
      height: size(44, 24) + margins.large + buttons.standard,
      marginTop: margins.xLarge,
      alignItems: 'center',
      justifyContent: 'space-between',
    },
    onlyPage: { marginTop: margins.xxLarge, alignItems: 'center' },
    // Its text is to be read: faint, like other buttons that can't be pressed yet, it is lost on the alert's colour.
    locked: { opacity: 1 },
  }),
}));

/** The alert in all of its languages, a page for each, in which everything is said in that language. */
export function EASAlertModalContent({ alert, lockedS, onClose }: EASAlertModalContentProps) {
  const styles = useStyles(stylesUpdater);
  const { infos } = alert;
  const { t: translate } = useTranslation();
  const findTranslate = usePageTranslations(infos);
  // Another text begins at its first page.
  const [page, setPage] = usePropsDependentState(infos[0]);
  const [hasTurned, setHasTurned] = useState(false);
  const closeButton = useRef<InteractiveHandle>(null);
  if (!page) return null;

  // Until the texts have come, and for a language that has none.
  const t = findTranslate(page) ?? translate;
  const pageIndex = infos.indexOf(page);
  const nextPage = infos[pageIndex + 1];
  const numberOfPages = infos.length;
  const hasPages = numberOfPages > 1;
  const pages = { pageIndex, numberOfPages };
  const turnTo = (index: number) => {
    setPage(infos[index]);
    setHasTurned(true);
  };
  const drawText = (type: TextType, text: string, style: StyleProp) =>
    text !== '' && (
      <ZorvanText textType={type} style={style}>
        {text}
      </ZorvanText>
    );
  return (
    <GesturePageNavigator {...pages} onPageSelected={turnTo}>
      <View style={styles.box}>
        <InLanguage language={page.uiLanguage} style={styles.header}>
          <Icon type={IconType.ErrorUnknown} size={icon.medium} color={styles.color} />
          {drawText(TextType.EasAlertCallout, t('eas.header'), styles.title)}
          {hasPages &&
            drawText(
              TextType.EasAlertCallout,
              t('eas.pageNumber', { pageNumber: pageIndex + 1, numberOfPages }),
              styles.text,
            )}
        </InLanguage>
        <ArrowsPageNavigator {...pages} exit={closeButton} onPageSelected={turnTo}>
          <InteractiveScrollView key={pageIndex} focusWhenReady={!hasTurned} showsHorizontalScrollIndicator={false}>
            <InLanguage language={page.uiLanguage} testID="alert_message">
              {drawText(TextType.EasAlertHeader, page.event, styles.text)}
              {drawText(TextType.EasAlertCallout, page.areasDescriptions.join(', '), styles.areas)}
              {drawText(TextType.EasAlertMessage, page.message || composeMessage(page, t).trim(), styles.message)}
            </InLanguage>
          </InteractiveScrollView>
        </ArrowsPageNavigator>
        <FocusParent debugName="EASAlertModalContent.Actions" style={hasPages ? styles.actions : styles.onlyPage}>
          {hasPages && (
            <ZorvanText textType={TextType.EasAlertCallout} style={styles.text}>
              {nextPage && findTranslate(nextPage)?.('eas.delimiter')}
            </ZorvanText>
          )}
          {isMobile && hasPages && <DotsPageNavigator {...pages} />}
          {(isBigScreen || !nextPage) && (
            <ZorvanButton
              ref={closeButton}
              text={
                lockedS > 0 && hasText('eas.closableIn') ? t('eas.closableIn', { seconds: lockedS }) : t('common.close')
              }
              disabled={lockedS > 0}
              style={lockedS > 0 && styles.locked}
              testID="button_close"
              onPress={onClose}
            />
          )}
        </FocusParent>
      </View>
    </GesturePageNavigator>
  );
}

/** The arrows keep the direction of the interface: with that of each page they would change their places. */
function InLanguage({ language, ...props }: ViewProps & { readonly language: string }) {
  const direction = directionOf(language);
  return (
    <RtlContext value={direction === 'rtl'}>
      <View lang={language} dir={direction} {...props} />
    </RtlContext>
  );
}

/** Finds nothing for a page whose language has no texts here. */
function usePageTranslations(infos: EASAlert['infos']): (page: EASInfo) => Translate | undefined {
  const { data: areLoaded } = useAsyncRequest(
    () => Promise.all(infos.map(({ uiLanguage }) => loadResourceBundleForLanguage(uiLanguage))),
    [infos],
  );
  return (page) =>
    areLoaded?.[infos.indexOf(page)]
      ? getFixedT(page.uiLanguage, [Namespaces.Branded, Namespaces.Translation])
      : undefined;
}

/** The bare facts must do while their wording is missing: it may have failed to load. */
function composeMessage({ senderName, event, areasDescriptions, instruction }: EASInfo, t: Translate): string {
  const facts = { senderName, event, areasDescriptions: areasDescriptions.join(', '), instruction };
  return hasText('eas.message') ? t('eas.message', facts) : `${instruction}\n\n${senderName}`;
}
