import { mw } from '../../../core/mw';
import { isEvent } from '../../../model/media/guards';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles, defaultStyles } from '../../../ui/foundation/theme/createStyles';
import { ModalSelect } from '../../../ui/kit/modal/selection/ModalSelect';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { ChannelIcon } from '../info/ChannelIcon';
import { TileIconsRow } from '../info/TileIcons';
import type { EventSelectorProps, MediaSource } from './eventSelectorProps';
import { describeSource } from './eventSelectorProps';

const LOGO_WIDTH = dimensions.tile.channelIcon.width * 1.5;

const styles = createStyles({
  option: { paddingVertical: dimensions.margins.medium },
});

export function EventSelectorPiccolo({ title, sources, onSelect, onClose }: EventSelectorProps) {
  const renderLogo = (source: MediaSource) => {
    const channel = isEvent(source) && mw.catalog.getChannelById(source.channelId);
    return channel && <ChannelIcon channel={channel} width={LOGO_WIDTH} />;
  };
  return (
    <ModalSelect
      title={title}
      options={sources.map((source) => ({
        key: source.id,
        value: source,
        label: describeSource(source).name,
        style: styles.option,
      }))}
      renderOptionIcon={renderLogo}
      renderButtonChild={(source) => {
        const { day, info, mediaIcons } = describeSource(source);
        const detail = day ?? info;
        return (
          <View style={defaultStyles.row}>
            {detail && <ZorvanText textType={TextType.Callout}>{detail}</ZorvanText>}
            {mediaIcons && <TileIconsRow mediaIcons={mediaIcons} />}
          </View>
        );
      }}
      onChange={onSelect}
      onClose={onClose}
    />
  );
}
