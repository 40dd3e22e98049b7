/*
 * Shows tile tags on several backgrounds, followed by icons, film ratings and a channel without a
 * logo. Marks writes the outlined arg into the shared mw.configuration while it renders, and its
 * children, which React renders after it, find the flag already set. Because the flag is global,
 * one value holds for the whole page, and it is put back to false when the story goes away.
 */
import { useEffect } from 'react';
import { mw } from '../../../core/mw';
import { ChannelObject } from '../../../model/media/ChannelObject';
import { ChannelIcon } from '../../../screens/browse/info/ChannelIcon';
import { ChannelNumber } from '../../../screens/browse/info/ChannelNumber';
import { RatingIconWithAdvisoriesComponent } from '../../../screens/browse/info/RatingIconWithAdvisoriesComponent';
import { TileIconsRow } from '../../../screens/browse/info/TileIcons';
import { availableTileIcons, availableTileTags, TagTypes } from '../../../screens/browse/info/tags';
import { defineStories } from '../defineStories';
import { Specimen, Specimens } from '../Specimen';
import { sampleFilm } from '../sampleFilm';

/**
 * Only the rating tag carries a text; the others get undefined.
 */
const TAGS = availableTileTags.map((type) => ({ type, customText: type === TagTypes.PcRating ? 'PG-13' : undefined }));

const CHANNEL = new ChannelObject('one', 'Northern Lights', '', 101);

/**
 * One film per rating. Everything but the value is the same, so the icons differ by the value
 * alone.
 */
const RATED_FILMS = ['L', '10', '12', '14', '16', '18'].map((value) =>
  Object.assign(sampleFilm(value), { pcRatings: [{ authority: 'DJCTQ', value, minimumAge: 0, advisories: [] }] }),
);

/**
 * Label and CSS background of each specimen; the colours run from white to black so that contrast
 * can be judged.
 */
const PICTURES = { 'on white': 'white', 'on black': 'black', 'on sky': '#7FB4E6', 'on a face': '#C68E6B' };

interface Props {
  readonly isBig: boolean;
  readonly monochromatic: boolean;
  readonly outlined: boolean;
}

/** As the back office wants it. */
function setOutlined(value: boolean): void {
  Object.defineProperty(mw.configuration, 'tagsOutlined', { value, configurable: true });
}

function Marks({ isBig, monochromatic, outlined }: Props) {
  // Has to happen during render: in an effect it would come after the children had drawn with the
  // old value.
  setOutlined(outlined);
  // With no dependencies the cleanup runs on unmount only. A change of the arg needs no cleanup,
  // since the next render overwrites the flag.
  useEffect(() => () => setOutlined(false), []);
  // Goes to the tag and icon rows; the rating icons take only isBig. The icons specimen adds just
  // the third and fourth tags, from slice(2, 4).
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
      <Specimen label="ratings">
        {RATED_FILMS.map((film) => (
          <RatingIconWithAdvisoriesComponent key={film.name} media={film} isBig={isBig} />
        ))}
      </Specimen>
      <Specimen label="a channel without a logo, and its number">
        <ChannelIcon channel={CHANNEL} width={240} />
        <ChannelNumber channel={CHANNEL} />
      </Specimen>
    </Specimens>
  );
}

export default defineStories({
  component: Marks,
  args: { isBig: false, monochromatic: false, outlined: false },
  stories: { Small: {}, Big: { isBig: true }, Monochromatic: { monochromatic: true }, Outlined: { outlined: true } },
});
