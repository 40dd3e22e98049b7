import { TileIconsRow } from '../../../screens/browse/info/TileIcons';
import { availableTileIcons, availableTileTags, TagTypes } from '../../../screens/browse/info/tags';
import { defineStories } from '../defineStories';
import { Specimen, Specimens } from '../Specimen';

const TAGS = availableTileTags.map((type) => ({ type, customText: type === TagTypes.PcRating ? 'PG-13' : undefined }));

const PICTURES = { 'on white': 'white', 'on black': 'black', 'on sky': '#7FB4E6', 'on a face': '#C68E6B' };

function Marks({ isBig, monochromatic }: { readonly isBig: boolean; readonly monochromatic: boolean }) {
  const looks = { isBig, monochromatic };
  return (
    <Specimens>
      {Object.entries(PICTURES).map(([name, background]) => (
        <Specimen key={name} label={name}>
          <div style={{ padding: 16, background }}>
            <TileIconsRow mediaIcons={{ tags: TAGS }} {...looks} />
          </div>
        </Specimen>
      ))}
      <Specimen label="icons">
        <TileIconsRow mediaIcons={{ tags: TAGS.slice(2, 4), icons: availableTileIcons }} {...looks} />
      </Specimen>
    </Specimens>
  );
}

export default defineStories({
  component: Marks,
  args: { isBig: false, monochromatic: false },
  stories: { Small: {}, Big: { isBig: true }, Monochromatic: { monochromatic: true } },
});
