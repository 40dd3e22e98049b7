// @vitest-environment jsdom
import { createRef } from 'react';
import { expect, it, vi } from 'vitest';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { fireEvent, render, screen } from '../../../testing/render';
import { BreadcrumbButton } from './BreadcrumbButton';

const category = { label: 'Drama', children: [], inlineSubcategories: false, isAdult: false };

it.each([false, undefined])('tells its category once for each press (staticallyFocused: %s)', (staticallyFocused) => {
  bindFakePlatform();
  const onPress = vi.fn();
  const ref = createRef<{ onPress(): void }>();
  render(<BreadcrumbButton text="Drama" {...{ category, onPress, staticallyFocused, ref }} />);
  fireEvent.click(screen.getByText('Drama'));
  ref.current?.onPress();
  expect(onPress.mock.calls).toEqual([[category], [category]]);
});
