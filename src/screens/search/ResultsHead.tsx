import { useTranslation } from '../../i18n/useTranslation';
import { dimensions } from '../../ui/foundation/dimensions';
import { View } from '../../ui/foundation/elements/View';
import { TextType } from '../../ui/foundation/text/TextType';
import { createStyles, defaultStyles } from '../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../ui/foundation/theme/StylesUpdater';
import { BackButton } from '../../ui/kit/buttons/BackButton';
import { ZorvanText } from '../../ui/kit/text/ZorvanText';

const { margins, screen } = dimensions;

const stylesUpdater = new LaterStylesUpdater(({ vodScreen }) =>
  createStyles({
    head: { marginHorizontal: screen.container.paddingHorizontal, marginBottom: margins.large },
    button: { position: 'relative', top: 0, start: 0 },
    text: { color: vodScreen.label },
    separator: { color: vodScreen.navigator.separator, marginHorizontal: 22 },
    current: { textDecorationLine: 'underline' },
  }),
);

interface ResultsHeadProps {
  readonly title: string;
  readonly source: string;
}

/** Of a big screen: the way back, what was looked for, and where in the search that is. */
export function ResultsHead({ title, source }: ResultsHeadProps) {
  const { t } = useTranslation();
  const styles = useStyles(stylesUpdater);
  return (
    <View style={styles.head}>
      <BackButton style={styles.button} />
      <ZorvanText role="heading" aria-level={1} textType={TextType.Headline} numberOfLines={1} style={styles.text}>
        {title}
      </ZorvanText>
      <View style={defaultStyles.row}>
        <ZorvanText style={styles.text}>{t('search.search')}</ZorvanText>
        <ZorvanText style={styles.separator}>{'>'}</ZorvanText>
        <ZorvanText style={[styles.text, styles.current]}>{source}</ZorvanText>
      </View>
    </View>
  );
}
