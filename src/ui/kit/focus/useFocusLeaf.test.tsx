// @vitest-environment jsdom
import { flushSync } from 'react-dom';
import { createRoot } from 'react-dom/client';
import { expect, it, onTestFinished } from 'vitest';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { Interactive } from '../Interactive';
import { FocusLayerManager } from './FocusParent';

// Without the shared renderer, whose `act` would also draw what React leaves for a later frame.
it('shows the next focus in the very task in which the focused element vanishes', async () => {
  bindFakePlatform();
  const host = document.body.appendChild(document.createElement('div'));
  const root = createRoot(host);
  onTestFinished(() => root.unmount());
  for (const names of [['first', 'second'], ['second']]) {
    const leaves = names.map((name) => <Interactive key={name} testID={name} />);
    flushSync(() => root.render(<FocusLayerManager>{leaves}</FocusLayerManager>));
    await Promise.resolve();
    expect(host.querySelector('[data-focused]')?.getAttribute('data-testid')).toBe(names[0]);
  }
});
