/*
 * Shows one SVG component fed from markup, from an address and from an empty string. The no-inline
 * query makes Vite give the logo as a file address and not as a data URL.
 */
import logo from '../../../../packages/brand/logo.svg?no-inline';
import { ZorvanSvg } from '../../../ui/kit/icon/ZorvanSvg';
import { defineStories } from '../defineStories';
import { Specimen, Specimens } from '../Specimen';

/** Without a namespace, with a "#", and with a script that must not run. */
const TEXT = `<svg viewBox="0 0 10 10" onload="console.error('A script ran')"><circle cx="5" cy="5" r="4" fill="#fcb52a"/></svg>`;

/**
 * All three get the same square, so they can be compared.
 */
function Pictures({ size }: { readonly size: number }) {
  return (
    <Specimens>
      {Object.entries({ Text: TEXT, Address: logo, Empty: '' }).map(([label, svg]) => (
        <Specimen key={label} label={label}>
          <ZorvanSvg svg={svg} style={{ width: size, height: size }} />
        </Specimen>
      ))}
    </Specimens>
  );
}

export default defineStories({ component: Pictures, args: { size: 120 }, stories: { Default: {} } });
