import { accentColor } from '../../packages/brand/brand';

const BRAND = 'zorvan5';
const VERSION = '5';

type Colors = Readonly<Record<string, string>>;

/** The same as the application's built-in palette, so that nothing changes colour when the styling arrives. */
const FIRST_COLORS: Colors = { base1: accentColor, label1: '#FFFFFF', background2: '#313436' };

/** The brand's look, of which new revisions can be published. */
export class Styling {
  private revision = 1;
  private colors = FIRST_COLORS;

  findJson(brand: string, version: string): object | undefined {
    if (brand !== BRAND || version !== VERSION) return undefined;
    return { brand, version, revision: this.revision, colorSchema: this.colors, images: [] };
  }

  publish(changes: Colors): number {
    this.colors = { ...this.colors, ...changes };
    return ++this.revision;
  }
}
