import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import type { EventObject } from '../../../model/media/EventObject';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { ModalSelect } from '../../../ui/kit/modal/selection/ModalSelect';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { ChannelIcon } from '../info/ChannelIcon';
import { TileIconsRow } from '../info/TileIcons';
import type { EventSelectorProps } from './eventSelectorProps';
import { describeShowing } from './eventSelectorProps';

const LOGO_WIDTH = dimensions.tile.channelIcon.width * 1.5;

const styles = createStyles({
  option: { paddingVertical: dimensions.margins.medium },
  details: { flexDirection: 'row', alignItems: 'center' },
});

export function EventSelectorPiccolo({ events, onSelect, onClose }: EventSelectorProps) {
  const { t } = useTranslation();
  const renderLogo = ({ channelId }: EventObject) => {
    const channel = mw.catalog.getChannelById(channelId);
    return channel && <ChannelIcon channel={channel} width={LOGO_WIDTH} />;
  };
  return (
    <ModalSelect
      title={t('common.selectEvent')}
      options={events.map((event) => ({
        key: event.id,
        value: event,
        label: describeShowing(event).hours,
        style: styles.option,
      }))}
      renderOptionIcon={renderLogo}
      renderButtonChild={(event) => {
        const { date, mediaIcons } = describeShowing(event);
        return (
          <View style={styles.details}>
            {date && <ZorvanText textType={TextType.Callout}>{date}</ZorvanText>}
            <TileIconsRow mediaIcons={mediaIcons} />
          </View>
        );
      }}
      onChange={onSelect}
      onClose={onClose}
    />
  );
}
