import { useBrowseTheme } from '../../../screens/browse/browseTheme';
import { SwimlaneItemType } from '../../../screens/browse/data/Swimlane';
import { useDefaultMediaSwimlaneTiles } from '../../../screens/pages/swimlanes/useDefaultMediaSwimlaneTiles';
import { action } from '../actionLog';
import { defineStories } from '../defineStories';
import { Specimen, Specimens } from '../Specimen';
import { SAMPLE_FILM_SECONDS, sampleFilm } from '../sampleFilm';

const FILMS = {
  'without a picture': sampleFilm('Long Night'),
  begun: sampleFilm('The Harbour at the Far End of the Northern Sea', { bookmark: SAMPLE_FILM_SECONDS / 3 }),
  locked: sampleFilm('After Dark', { isLocked: true }),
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
