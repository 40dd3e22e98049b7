// @vitest-environment jsdom
import { expect, it } from 'vitest';
import { getEmojiFlag } from '../../../i18n/emojiFlag';
import { render, screen } from '../../../testing/render';
import { drawFlags } from './drawFlags';
import { colors, flags } from './flags';

it('draws the flags in a text, and shows the code of a country that it can’t draw', async () => {
  const { container } = render(<p>{drawFlags(`20:00 · ${getEmojiFlag('br')} · ${getEmojiFlag('TV')} · Tennis`)}</p>);
  await screen.findByLabelText('BR');
  expect(container.textContent).toBe('20:00 ·  · TV · Tennis');
});

it('knows each colour that a flag names', () => {
  const unknown = Object.entries(flags).filter(([, drawing]) =>
    drawing.split(' ').some((layer) => [...(layer.split(/[:,]/)[1] ?? '')].some((letter) => !colors[letter])),
  );
  expect(unknown).toEqual([]);
});
