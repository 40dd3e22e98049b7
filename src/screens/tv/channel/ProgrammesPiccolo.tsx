import { useCallback, useState } from 'react';
import { mw } from '../../../core/mw';
import { formatDay } from '../../../i18n/wording/days';
import type { ChannelObject } from '../../../model/media/ChannelObject';
import type { EventObject } from '../../../model/media/EventObject';
import { isTablet } from '../../../platform/flags';
import { ContentLocation } from '../../../playback/playerEvents';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { navigateToZapper, openGuide } from '../../../ui/frame/navigation/destinations';
import type { AppNavigation } from '../../../ui/frame/navigation/useNavigation';
import { useNavigation } from '../../../ui/frame/navigation/useNavigation';
import { ViewMode } from '../../../ui/frame/navigation/ViewMode';
import { List } from '../../../ui/kit/rows/List';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { ChannelIcon } from '../../browse/info/ChannelIcon';
import { useNowMs } from '../../browse/now';
import { MediaMoreActionsPopup } from '../../browse/popups/MediaMoreActionsPopup';
import { ProgressBar } from '../../browse/tiles/ProgressBar';
import { EventTile, eventTileHeight } from '../guides/EventTile';
import { GuidePanel } from '../guides/GuidePanel';
import { isSameMedia } from '../guides/isSameMedia';
import { useCurrentEvent } from '../useCurrentEvent';

const LOGO_WIDTH = 100;

const { margins } = dimensions;

const stylesUpdater = new LaterStylesUpdater(({ channelList }) =>
  createStyles({
    logo: { alignItems: 'center', marginBottom: margins.large },
    day: {
      alignItems: 'center',
      paddingVertical: margins.medium,
      borderTopWidth: 1,
      borderBottomWidth: 1,
      borderColor: channelList.separator,
    },
  }),
);

interface ProgrammesPiccoloProps {
  readonly channel: ChannelObject;
  readonly events: readonly EventObject[];
  readonly onPress: (event: EventObject) => void;
}

/** Below the channel's logo and the day of the topmost programme. */
export function ProgrammesPiccolo({ channel, events, onPress }: ProgrammesPiccoloProps) {
  const styles = useStyles(stylesUpdater);
  const navigation = useNavigation();
  const [topIndex, setTopIndex] = useState(0);
  const [menuEvent, setMenuEvent] = useState<EventObject>();
  const top = events[topIndex] ?? events[0];
  const currentId = useCurrentEvent(channel)?.id;
  const renderItem = useCallback(
    (event: EventObject) => (
      <EventTile
        event={event}
        progress={event.id === currentId ? <AiredProgress event={event} /> : undefined}
        onMoreActionsPress={setMenuEvent}
      />
    ),
    [currentId],
  );
  return (
    <>
      {!mw.configuration.oneChannelUIEnabled && (
        <View style={styles.logo}>
          <ChannelIcon channel={channel} width={LOGO_WIDTH} />
        </View>
      )}
      <View style={styles.day} testID="shown_day">
        <ZorvanText textType={TextType.BodyBold}>{top && formatDay(top.start)}</ZorvanText>
      </View>
      <GuidePanel>
        <div className="guide-page">
          <List
            items={events}
            inset={margins.xLarge}
            spacing={0}
            selectedIndex={events.findIndex(({ id }) => id === currentId)}
            getItemHeight={() => eventTileHeight.default}
            renderItem={renderItem}
            isSameItem={isSameMedia}
            onPress={onPress}
            onTopChange={setTopIndex}
          />
        </div>
      </GuidePanel>
      {menuEvent && (
        <MediaMoreActionsPopup
          media={menuEvent}
          onMoreInfo={() => onPress(menuEvent)}
          onShowGuide={() => showGuide(navigation)}
          onClose={() => setMenuEvent(undefined)}
        />
      )}
    </>
  );
}

/** On its side a tablet has no guide beside the television. */
function showGuide(navigation: AppNavigation): void {
  if (isTablet) openGuide(navigation);
  else navigateToZapper(navigation, { viewMode: ViewMode.Epg, contentLocation: ContentLocation.EPG });
}

function AiredProgress({ event }: { readonly event: EventObject }) {
  useNowMs();
  return <ProgressBar followsText progress={event.progress} />;
}
