import { createNavigationContainerRef } from '@react-navigation/core';
import { expect, it, vi } from 'vitest';
import { NavigationDelegate } from './NavigationDelegate';

it('answers neutrally while there is no navigation', () => {
  const { canGoBack, isFocused, getState, navigate, goBack, addListener } = new NavigationDelegate();
  expect([canGoBack(), isFocused(), getState().routes]).toEqual([false, true, []]);
  navigate('home');
  goBack();
  addListener('focus', () => {})();
});

it('acts on the container of all navigators as soon as there is one', () => {
  const container = createNavigationContainerRef();
  const { navigate, getId } = new NavigationDelegate(container);
  const dispatch = vi.fn();
  container.current = { dispatch } as unknown as typeof container.current;
  navigate('media-details', { mediaId: '5' });
  const payload = { name: 'media-details', params: { mediaId: '5' } };
  expect(dispatch.mock.lastCall).toMatchObject([{ type: 'NAVIGATE', payload }]);
  expect(getId()).toBeUndefined();
});
