import { TitleObject } from '../../../model/media/TitleObject';
import { useBrowseTheme } from '../../../screens/browse/browseTheme';
import { SwimlaneItemType } from '../../../screens/browse/data/Swimlane';
import { useDefaultMediaSwimlaneTiles } from '../../../screens/pages/swimlanes/useDefaultMediaSwimlaneTiles';
import { action } from '../actionLog';
import { defineStories } from '../defineStories';
import { Specimen, Specimens } from '../Specimen';

const LENGTH_SECONDS = 6000;

function filmOf(name: string, { bookmark = 0, isLocked = false } = {}): TitleObject {
  const film = new TitleObject(name, name);
  // Without a profile everything would be locked.
  Object.assign(film, { bookmark, isBlocked: () => isLocked });
  Object.assign(film.metadata, { title: name, duration: LENGTH_SECONDS, productionYear: '2019' });
  return film;
}

const FILMS = {
  'without a picture': filmOf('Long Night'),
  begun: filmOf('The Harbour at the Far End of the Northern Sea', { bookmark: LENGTH_SECONDS / 3 }),
  locked: filmOf('After Dark', { isLocked: true }),
};

function SwimlaneTiles({ itemType, onPress }: { itemType: SwimlaneItemType; onPress: (index: number) => void }) {
  const { createTile, placeholderComponent } = useDefaultMediaSwimlaneTiles({
    swimlaneItemType: itemType,
    onPress: (index) => onPress(index),
  });
  return (
    <div style={useBrowseTheme()}>
      <Specimens>
        {Object.entries(FILMS).map(([name, data], index) => (
          <Specimen key={name} label={name}>
            {createTile({ data, index })(false)}
          </Specimen>
        ))}
        <Specimen label="loading">{placeholderComponent(0)}</Specimen>
      </Specimens>
    </div>
  );
}

export default defineStories({
  component: SwimlaneTiles,
  args: { itemType: SwimlaneItemType.Default, onPress: action('onPress') },
  stories: { Default: {}, Vertical: { itemType: SwimlaneItemType.Vertical } },
});
