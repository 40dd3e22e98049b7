import { useMemo } from 'react';
import type { EventObject } from '../../../model/media/EventObject';
import { PictureType } from '../../../model/pictures/Picture';
import { isBigScreen, isPhone } from '../../../platform/flags';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { laterDimensions } from '../../../ui/foundation/laterDimensions';
import { useMediaPCBlocked } from '../../../ui/foundation/mwHooks/useMediaPCBlocked';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { ZorvanButton } from '../../../ui/kit/buttons/ZorvanButton';
import { ButtonSize, ZorvanButtonTheme } from '../../../ui/kit/buttons/ZorvanButtonTheme';
import { FocusParent } from '../../../ui/kit/focus/FocusParent';
import { Icon } from '../../../ui/kit/icon/Icon';
import { IconType } from '../../../ui/kit/icon/IconType';
import { Popup } from '../../../ui/kit/modal/Popup';
import { getShownName } from '../../browse/info/mediaInfo';
import type { MoreAction } from '../../browse/popups/MoreActionsPopup';
import { FadingPicture } from '../../browse/tiles/FadingPicture';
import { getPosterUrl } from '../../browse/tiles/pictures';
import '../../browse/tiles/tiles.css';
import { AiringLine, ShortDetails } from '../header/ShortDetails';
import type { EventAction } from './eventActions';
import type { EventPresses } from './useEventActions';
import { useEventActions } from './useEventActions';

const { margins } = dimensions;
const { pictures, epg } = laterDimensions;

const stylesUpdater = new StylesUpdater(({ tile }) =>
  createStyles({
    event: { flexDirection: 'row', width: '100%', textAlign: 'start' },
    poster: {
      ...pictures.epgPopup,
      marginEnd: margins.xLarge,
      borderRadius: dimensions.radius.large,
      overflow: 'hidden',
      backgroundColor: tile.poster.placeholder.background,
    },
    centred: { alignItems: 'center', justifyContent: 'center' },
    details: { flex: 1 },
    actions: {
      flexDirection: isPhone ? 'column' : 'row',
      flexWrap: isPhone ? 'nowrap' : 'wrap',
      // In line with the picture above.
      width: isBigScreen ? '100%' : undefined,
      paddingHorizontal: isBigScreen ? dimensions.popup.padding : 0,
      paddingBottom: isBigScreen ? dimensions.popup.padding : 0,
      marginTop: isBigScreen ? 0 : margins.large,
    },
    action: { marginTop: margins.medium, marginEnd: isPhone ? 0 : margins.medium },
  }),
);

const theme = isBigScreen ? ZorvanButtonTheme.Primary : ZorvanButtonTheme.Secondary;
const MAIN_ACTIONS = new Set<string>(['watchLive', 'watchRecording', 'goBack'] satisfies EventAction[]);

interface EpgMenuPopupProps {
  readonly event: EventObject;
  readonly onClose: () => void;
  readonly ownPresses?: EventPresses;
  /** After those of the programme. */
  readonly moreActions?: readonly MoreAction[];
}

/** Tells about a programme of the guide, and offers what can be done with it. */
export function EpgMenuPopup({ event, onClose, ownPresses, moreActions = [] }: EpgMenuPopupProps) {
  const styles = useStyles(stylesUpdater);
  const actions = [...useEventActions(event, onClose, ownPresses), ...moreActions];
  // What is over is there to be watched, although more about it comes first.
  const main = actions.find(({ key }) => MAIN_ACTIONS.has(key))?.key;
  const isLocked = useMediaPCBlocked(event);
  const poster = useMemo(
    () => (isLocked ? '' : getPosterUrl(event, PictureType.Tile, pictures.epgPopup)),
    [event, isLocked],
  );
  return (
    <Popup
      visible
      accessibilityLabel={getShownName(event)}
      testID="modal_epg_details"
      width={isBigScreen ? epg.detailsPopup.width.bigScreen : undefined}
      menuHasPreferredFocus
      onClose={onClose}
      actions={() => (
        <FocusParent
          focusPriority={1}
          enterStrategy="byPriority"
          debugName="EpgDetailsPopup.Actions"
          style={styles.actions}
        >
          {actions.map(({ key, icon, ...action }, index) => (
            <ZorvanButton
              key={key}
              {...action}
              testID={`button_${key}`}
              size={ButtonSize.M}
              theme={key === main ? ZorvanButtonTheme.Quinary : theme}
              icon={icon && { type: icon }}
              focusPriority={key === main ? 1 : -index}
              style={styles.action}
            />
          ))}
        </FocusParent>
      )}
    >
      <View style={styles.event}>
        {!isPhone && (
          <View style={[styles.poster, isLocked && styles.centred]}>
            {isLocked ? (
              <Icon type={IconType.Lock} size={dimensions.icon.xxxLarge} />
            ) : (
              <FadingPicture url={poster} className="tile-picture" />
            )}
          </View>
        )}
        <View style={styles.details}>
          {!isLocked && <AiringLine event={event} />}
          <ShortDetails media={event} titleNumberOfLines={2} descriptionNumberOfLines={isPhone ? 4 : 5} />
        </View>
      </View>
    </Popup>
  );
}
