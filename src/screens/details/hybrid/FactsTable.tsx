import { useTranslation } from '../../../i18n/useTranslation';
import type { MediaObject } from '../../../model/media/MediaObject';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { getAdditionalFacts } from './hybridFacts';

const { margins } = dimensions;

const stylesUpdater = new LaterStylesUpdater(({ hybridMediaDetails }) =>
  createStyles({
    row: { flexDirection: 'row', marginBottom: margins.large },
    label: { width: 235, color: hybridMediaDetails.additionalInfoTitle },
    value: { flex: 1, marginStart: margins.xxxLarge, color: hybridMediaDetails.additionalInfoValue },
  }),
);

export function FactsTable({ media }: { readonly media: MediaObject }) {
  const { t } = useTranslation();
  const styles = useStyles(stylesUpdater);
  return getAdditionalFacts(media, t).map(([label, value]) => (
    <View key={label} style={styles.row}>
      <ZorvanText textType={TextType.BodyBold} numberOfLines={1} style={styles.label}>
        {label}
      </ZorvanText>
      <ZorvanText textType={TextType.Body} numberOfLines={1} style={styles.value}>
        {value}
      </ZorvanText>
    </View>
  ));
}
