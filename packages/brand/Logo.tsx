import { brandName } from './brand';

const WIDTH = 316;
const HEIGHT = 64;

/** The first page in `index.html` holds a copy of this drawing, to show it before any script has come. */
export function Logo({ height }: { readonly height: number }) {
  return (
    <svg
      role="img"
      aria-label={brandName}
      width={(height * WIDTH) / HEIGHT}
      height={height}
      viewBox={`0 0 ${WIDTH} ${HEIGHT}`}
      fill="none"
      strokeLinecap="round"
      strokeLinejoin="round"
    >
      <path d="M47 15A24 24 0 1 0 47 49" stroke="#23BED5" strokeWidth={9} />
      <path d="M26 24v16l14-8z" fill="#FCB52A" stroke="#FCB52A" strokeWidth={4} />
      <path
        d="M96.2 22.8a13 13 0 1 0 0 18.4M105 32a13 13 0 1 0 26 0 13 13 0 1 0-26 0M142 45V19m0 13a13 13 0 0 1 13-13M162 32a13 13 0 1 0 26 0 13 13 0 1 0-26 0m26-13v26M200 45V19m0 12a12 12 0 0 1 24 0v14M235 32a13 13 0 1 0 26 0 13 13 0 1 0-26 0m26-26v39M272 32h26a13 13 0 1 0-3.8 9.2M309 6v39"
        stroke="#FFFFFF"
        strokeWidth={6}
      />
    </svg>
  );
}
