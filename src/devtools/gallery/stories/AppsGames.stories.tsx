/*
 * Stages the apps and games screen with made-up applications, so it renders without a device.
 * Their pictures are drawn on a canvas as the module loads, and the story's `read` function
 * becomes the application query of a scripted system bound in place of the current one. Opening an
 * application just logs its name. The stories therefore differ in what `read` resolves to, and one
 * uses a promise that never settles to hold the loading state.
 */
import { scriptedSystem } from '../../../platform/fake/scriptedSystem';
import type { NativeApplication } from '../../../platform/nativeSystem';
import { bindPlatformServices, platformServices } from '../../../platform/platformServices';
import { AppsGamesScreen } from '../../../screens/apps/AppsGamesScreen';
import { useLazyValue } from '../../../ui/foundation/hooks/useLazyValue';
import { action } from '../actionLog';
import { defineStories } from '../defineStories';

/** A PNG with the text on it. */
function draw(text: string, colour: string, width: number, height: number): string {
  const canvas = Object.assign(document.createElement('canvas'), { width, height });
  const context = canvas.getContext('2d');
  if (context) {
    context.fillStyle = colour;
    context.fillRect(0, 0, width, height);
    // With centred alignment the x passed to `fillText` is the middle of the text, and its last
    // argument squeezes long labels: a 320 wide banner allows 296.
    Object.assign(context, { fillStyle: '#fff', font: '600 36px sans-serif', textAlign: 'center' });
    context.fillText(text, width / 2, height / 2 + 12, width - 24);
  }
  // Drops everything up to the comma of the data URL, leaving bare base64.
  return canvas.toDataURL().replace(/^.*,/, '');
}

function sampleApplication(label: string, colour: string, fields: Partial<NativeApplication> = {}): NativeApplication {
  const icon = draw(label.charAt(0), colour, 96, 96);
  // `fields` is spread last, so an explicit `banner: undefined` removes the drawn banner.
  return { packageName: label, label, isGame: false, icon, banner: draw(label, colour, 320, 180), ...fields };
}

const news = sampleApplication('Morning News', '#7a2f45');
const weather = sampleApplication('Weather', '#2f5f7a', { banner: undefined });
const radio = sampleApplication('Radio Marrowen', '', { banner: undefined, icon: '' });
const game = sampleApplication('The Last Harbour', '#3f6b3a', { isGame: true });

function Screen({ read }: { readonly read: () => Promise<readonly NativeApplication[]> }) {
  useLazyValue(() => {
    const open = action('openNativeApplication');
    const system = scriptedSystem({ getNativeApplications: read, openNativeApplication: async (name) => open(name) });
    // Spreading the current services first replaces `system` and keeps the rest as bound.
    bindPlatformServices({ ...platformServices, system });
  });
  return <AppsGamesScreen />;
}

export default defineStories({
  component: Screen,
  args: { read: async () => [news, weather, radio, game] },
  stories: {
    Default: {},
    Many: {
      // The copies share one label, so the index supplies distinct package names; even indexes are
      // games, giving 12 of each kind.
      read: async () =>
        Array.from({ length: 24 }, (_, index) => ({ ...news, packageName: `${index}`, isGame: index % 2 === 0 })),
    },
    Loading: { read: () => new Promise<NativeApplication[]>(() => {}) },
  },
});
