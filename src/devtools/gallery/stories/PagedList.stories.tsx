/*
 * Shows a paged list of offers with a radio button in each tile. Pressing a tile stores its id in
 * Story, and the list gets that id back as selectedId.
 */
import { useState } from 'react';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { box } from '../../../ui/foundation/scales';
import { RadioButton } from '../../../ui/kit/controls/RadioButton';
import { PagedList } from '../../../ui/kit/lists/PagedList';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { defineStories } from '../defineStories';

interface Offer {
  readonly id: string;
}

const TILE = box(240, 160);

/**
 * Draws the selection from its second argument and keeps no state, so it can live outside the
 * component and stay the same function across renders.
 */
const renderOffer = ({ id }: Offer, isSelected: boolean) => (
  <View style={{ alignItems: 'center', padding: dimensions.margins.large }}>
    <ZorvanText>{`Offer ${id}`}</ZorvanText>
    <RadioButton selected={isSelected} />
  </View>
);

/** The last tile can't be chosen. */
function Story({ count }: { readonly count: number }) {
  // Starts undefined, so no offer is chosen until the first press.
  const [selectedId, setSelectedId] = useState<string>();
  // The initializer runs once, so later renders reuse the same array. Ids start at 1: a count of 7
  // gives "1" to "7", and "7" is the disabled one because it equals the count.
  const [items] = useState(() => Array.from({ length: count }, (_, index): Offer => ({ id: `${index + 1}` })));
  return (
    <PagedList
      items={items}
      selectedId={selectedId}
      tileSize={TILE}
      visibleCount={3}
      label="Offers"
      focusOnAppear
      renderItem={renderOffer}
      isDisabled={({ id }) => id === `${count}`}
      onPress={({ id }) => setSelectedId(id)}
    />
  );
}

export default defineStories({ component: Story, args: { count: 7 }, stories: { Several: {}, Two: { count: 2 } } });
