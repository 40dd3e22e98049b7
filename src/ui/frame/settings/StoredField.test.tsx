// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { fireEvent, render, screen } from '../../../testing/render';
import { bindServices } from '../../../testing/serviceStage';
import { StoredField } from './StoredField';

it('stores what was typed when its editing ends, or once when the part is closed before that', () => {
  const customer = { currentProfile: { id: 'Ann' } };
  bindServices({ customer });
  const onStore = vi.fn();
  const draw = () => render(<StoredField dataKey="name" title="Name" initialValue="Ann" onStore={onStore} />);
  const type = (value: string) => fireEvent.change(screen.getByTestId('text_input'), { target: { value } });

  draw().unmount();
  expect(onStore).not.toHaveBeenCalled();

  const first = draw();
  fireEvent.focus(screen.getByTestId('text_input'));
  type('Anna');
  fireEvent.blur(screen.getByTestId('text_input'));
  first.unmount();
  expect(onStore.mock.calls).toEqual([['Anna']]);

  const second = draw();
  type('Annie');
  second.unmount();
  expect(onStore.mock.calls).toEqual([['Anna'], ['Annie']]);

  const third = draw();
  type('Anne');
  customer.currentProfile = { id: 'Ben' };
  third.unmount();
  expect(onStore).toHaveBeenCalledTimes(2);
});
