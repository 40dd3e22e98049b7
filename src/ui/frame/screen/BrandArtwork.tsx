import { StylesUpdater, useStyles } from '../../foundation/theme/StylesUpdater';

const colorsUpdater = new StylesUpdater((colors) => colors.loginScreen.artwork);

const WAVES = [
  { radius: 150, width: 56, opacity: 1 },
  { radius: 250, width: 48, opacity: 0.5 },
  { radius: 345, width: 40, opacity: 0.26 },
  { radius: 435, width: 32, opacity: 0.14 },
  { radius: 520, width: 24, opacity: 0.08 },
  { radius: 600, width: 16, opacity: 0.05 },
];

const EXTENT = 620;

/** Three quarters of a circle, open like the letter of the brand's mark. */
function arc(radius: number): string {
  const end = Math.round(radius * Math.SQRT1_2);
  return `M${end} ${-end}A${radius} ${radius} 0 1 0 ${end} ${end}`;
}

/** The brand's mark, sending out waves. Flat shapes in the styling's colours: nothing to fetch, and cheap to paint. */
export function BrandArtwork({ size }: { readonly size: number }) {
  const { primary, secondary } = useStyles(colorsUpdater);
  return (
    <svg width={size} height={size} viewBox={`${-EXTENT} ${-EXTENT} ${2 * EXTENT} ${2 * EXTENT}`} aria-hidden="true">
      <g fill="none" stroke={primary} strokeLinecap="round">
        {WAVES.map(({ radius, width, opacity }) => (
          <path key={radius} d={arc(radius)} strokeWidth={width} strokeOpacity={opacity} />
        ))}
      </g>
      <path d="M-25-50v100l88-50z" fill={secondary} stroke={secondary} strokeWidth={25} strokeLinejoin="round" />
    </svg>
  );
}
