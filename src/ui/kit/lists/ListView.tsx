import type { ReactElement } from 'react';
import { Fragment, memo } from 'react';
import { isBigScreen, isMobile } from '../../../platform/flags';
import { dimensions } from '../../foundation/dimensions';
import type { StyleProp } from '../../foundation/elements/style';
import { View } from '../../foundation/elements/View';
import { TextType } from '../../foundation/text/TextType';
import { createStyles } from '../../foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../foundation/theme/StylesUpdater';
import { ZorvanText } from '../text/ZorvanText';
import type { ListItemProps } from './ListItem';
import { ListItem } from './ListItem';
import { ZorvanScrollView } from './ZorvanScrollView';

export interface ListViewItem extends ListItemProps {
  /** Drawn in place of the entry. */
  readonly component?: ReactElement;
}

export interface ListViewProps {
  readonly items: readonly ListViewItem[];
  readonly containerStyle?: StyleProp;
  readonly itemContainerStyle?: StyleProp;
}

export interface ListViewSectionProps extends ListViewProps {
  readonly title?: string;
  readonly titleStyle?: StyleProp;
}

const { margins } = dimensions;

/** Keeps lists, their headings and the side menu in line. */
export const listViewHorizontalSpace = isBigScreen ? margins.xxxLarge : margins.xxLarge;

const stylesUpdater = new LaterStylesUpdater((colors) =>
  createStyles({
    list: { justifyContent: 'center', flexShrink: 1 },
    title: {
      marginHorizontal: listViewHorizontalSpace,
      marginBottom: isBigScreen ? margins.medium : 0,
      color: colors.settingsScreen.mobile.list.tabletSubtitle,
    },
    // With a button's own padding, its content then stands in line with the title.
    buttons: { marginStart: isBigScreen ? margins.xLarge : 0 },
    indented: { paddingHorizontal: listViewHorizontalSpace },
  }),
);

function ListView({ items, containerStyle, itemContainerStyle }: ListViewProps) {
  const styles = useStyles(stylesUpdater);
  const entries = items.map(({ component, ...item }) => (
    <Fragment key={item.id}>
      {component ?? <ListItem {...item} defaultContainerStyle={[item.defaultContainerStyle, itemContainerStyle]} />}
    </Fragment>
  ));
  return (
    <View style={[styles.list, containerStyle]}>
      {isMobile ? <ZorvanScrollView showsVerticalScrollIndicator={false}>{entries}</ZorvanScrollView> : entries}
    </View>
  );
}

export const ListViewSection = memo(function ListViewSection(props: ListViewSectionProps) {
  const styles = useStyles(stylesUpdater);
  return (
    <View style={props.containerStyle}>
      {Boolean(props.title) && (
        <ZorvanText
          upperCase={isBigScreen}
          textType={TextType.SideMenuHeadline}
          style={[styles.title, props.titleStyle]}
        >
          {props.title}
        </ZorvanText>
      )}
      <ListView
        items={props.items}
        containerStyle={styles.buttons}
        itemContainerStyle={[styles.indented, props.itemContainerStyle]}
      />
    </View>
  );
});
