import { useMemo, useState } from 'react';
import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import type { ProductObject } from '../../../model/media/ProductObject';
import type { Size } from '../../../model/pictures/Picture';
import { PurchaseFlowType } from '../../../platform/appConfig';
import { isBigScreen } from '../../../platform/flags';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { STBMenuState } from '../../../ui/foundation/navigation/STBMenuState';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles, defaultStyles } from '../../../ui/foundation/theme/createStyles';
import { ZorvanScreenContainer } from '../../../ui/frame/screen/ZorvanScreenContainer';
import { Requested } from '../../../ui/frame/settings/Requested';
import { IconType } from '../../../ui/kit/icon/IconType';
import { askInDialog } from '../../../ui/kit/modal/askInDialog';
import { Grid } from '../../../ui/kit/rows/Grid';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { useBrowseTheme } from '../../browse/browseTheme';
import { ListNotice } from '../../browse/collection/ListNotice';
import { PurchaseMessage } from '../manage/PurchaseMessage';
import { PackageCard } from './PackageCard';
import { fetchPackages } from './packages';
import { UpsellManagementWizard } from './UpsellManagementWizard';
import { UPSELL_TILE_SIZE, UpsellTile } from './UpsellTile';

const { mainMenu, margins, screen } = dimensions;

const INSET = screen.container.paddingHorizontal;

const styles = createStyles({
  page: {
    paddingHorizontal: INSET,
    paddingTop: isBigScreen ? mainMenu.height + margins.large : 0,
  },
  title: { textAlign: 'center', marginBottom: margins.xLarge },
});

/** The packages of channels that the operator sells on its bill. */
export function UpsellScreen() {
  const { t } = useTranslation();
  const [room, setRoom] = useState<Size>();
  const title = t('subscription.upsellScreenHeader');
  return (
    <ZorvanScreenContainer
      testID="screen_upsell"
      menuState={STBMenuState.Above}
      mobileHeaderProps={{ title }}
      style={styles.page}
    >
      {isBigScreen && (
        <ZorvanText role="heading" aria-level={1} textType={TextType.Title} upperCase style={styles.title}>
          {title}
        </ZorvanText>
      )}
      {mw.configuration.purchaseFlowType === PurchaseFlowType.Message && (
        <PurchaseMessage text={t('upsell.callToPurchase')} />
      )}
      <View style={defaultStyles.flex1} onLayout={setRoom}>
        {room && (
          <Requested request={fetchPackages} updatesOnReturn>
            {(packages, update) => <Packages room={room} packages={packages} onChanged={update} />}
          </Requested>
        )}
      </View>
    </ZorvanScreenContainer>
  );
}

interface PackagesProps {
  readonly room: Size;
  readonly packages: readonly ProductObject[];
  readonly onChanged: () => Promise<void>;
}

const renderTile = (product: ProductObject, column: number) => (
  <UpsellTile key={column} product={product} column={column} />
);

const renderFocused = (product: ProductObject) => <PackageCard product={product} isFocused />;

const isSameItem = (product: ProductObject, other: ProductObject) => product.id === other.id;

/** New ones come last. */
function byPlaceIn(ids: readonly string[]) {
  const placeOf = ({ id }: ProductObject) => (ids.includes(id) ? ids.indexOf(id) : ids.length);
  return (product: ProductObject, other: ProductObject) => placeOf(product) - placeOf(other);
}

function Packages({ room, packages, onChanged }: PackagesProps) {
  const { t } = useTranslation();
  const theme = useBrowseTheme();
  const [firstOrder] = useState(() => packages.map(({ id }) => id));
  // What has been bought stays where the viewer has left it.
  const items = useMemo(() => [...packages].sort(byPlaceIn(firstOrder)), [packages, firstOrder]);
  const open = useFunction(async (product: ProductObject) => {
    const draw = (answer: (hasTried: boolean) => void) => <UpsellManagementWizard product={product} onEnd={answer} />;
    if (await askInDialog<boolean>(draw, { stays: true })) await onChanged();
  });
  if (packages.length === 0) {
    return (
      <ListNotice
        testID="list_empty"
        icon={IconType.Subscriptions}
        title={t('upsell.none')}
        message={t('upsell.noneHint')}
      />
    );
  }
  return (
    // The ring around the focus reaches into the margins of the page.
    <div style={{ ...theme, height: room.height, margin: `0 ${-INSET}px`, display: 'flex', flexDirection: 'column' }}>
      <Grid
        width={room.width + 2 * INSET}
        inset={INSET}
        height={room.height}
        items={items}
        itemSize={UPSELL_TILE_SIZE}
        minimumSpacing={margins.xLarge}
        maximumSpacing={margins.xLarge}
        sharesWidth={!isBigScreen}
        focusOnAppear
        renderItem={renderTile}
        renderFocused={renderFocused}
        isSameItem={isSameItem}
        onPress={open}
      />
    </div>
  );
}
