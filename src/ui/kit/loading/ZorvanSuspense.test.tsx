// @vitest-environment jsdom
import type { ReactNode } from 'react';
import { Component } from 'react';
import { beforeEach, expect, it, vi } from 'vitest';
import { mw } from '../../../core/mw';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { platformServices } from '../../../platform/platformServices';
import { captureLog } from '../../../testing/captureLog';
import { pressBack, renderWithModals, speakEnglish } from '../../../testing/modalStage';
import { fireEvent, screen } from '../../../testing/render';
import { If } from '../If';
import { zorvanLazy } from '../zorvanLazy';
import { ZorvanSuspense } from './ZorvanSuspense';

class Outer extends Component<{ readonly children: ReactNode }, { error?: Error }> {
  override state: { error?: Error } = {};
  static getDerivedStateFromError = (error: Error) => ({ error });
  override render = () => this.state.error?.name ?? this.props.children;
}

const loadMissing = () => Promise.reject(new Error('404'));

function renderChunk(load: Parameters<typeof zorvanLazy>[0]) {
  const Lazy = zorvanLazy(load);
  renderWithModals(
    <Outer>
      <ZorvanSuspense>
        <Lazy />
      </ZorvanSuspense>
    </Outer>,
  );
}

beforeEach(async () => {
  bindFakePlatform();
  await speakEnglish();
  Object.assign(mw, { customer: { findSelectedProfileId: () => 'ann' } });
});

it('loads a chunk once, when its condition first holds, behind one spinner', async () => {
  const load = vi.fn(async () => ({ default: () => <p data-testid="loaded" /> }));
  const Lazy = zorvanLazy(load);
  const draw = (condition: boolean) => (
    <If lazy condition={condition}>
      <Lazy />
      <Lazy />
    </If>
  );
  const { rerender } = renderWithModals(draw(false));
  expect(load).not.toHaveBeenCalled();
  rerender(draw(true));
  expect(screen.getAllByTestId('spinner')).toHaveLength(1);
  await screen.findAllByTestId('loaded');
  expect(screen.queryByTestId('spinner')).toBeNull();
  expect(screen.getAllByTestId('loaded')).toHaveLength(2);
  expect(load).toHaveBeenCalledOnce();
});

it('offers only a restart for a chunk that fails while online, and keeps the profile', async () => {
  const readLog = captureLog();
  renderChunk(loadMissing);
  const reload = await screen.findByText('Reload');
  pressBack();
  fireEvent.click(reload);
  const getReloadState = () => platformServices.lifecycle.getReloadState();
  await vi.waitFor(async () => expect(await getReloadState()).toEqual({ reloaded: true, selectedProfileId: 'ann' }));
  expect(readLog()).toContain('Recognizing as missing chunk error.');
});

it('lets the viewer go on where a network without internet has taken a chunk', async () => {
  captureLog();
  vi.spyOn(platformServices.lifecycle, 'awaitServer').mockRejectedValue(new Error('no answer'));
  renderChunk(loadMissing);
  expect((await screen.findByTestId('popup_title')).textContent).toBe('No connection');
  pressBack();
  await screen.findByText('ChunkLoadError');
});

it('forwards a chunk’s failure when the network’s state is unknown', async () => {
  captureLog();
  vi.spyOn(platformServices.network, 'fetch').mockRejectedValue(new Error('no answer'));
  renderChunk(loadMissing);
  await screen.findByText('ChunkLoadError');
  expect(screen.queryByTestId('modal')).toBeNull();
});

it('lets other errors pass', async () => {
  captureLog();
  renderChunk(async () => () => {
    throw new RangeError();
  });
  expect(await screen.findByText('RangeError')).toBeTruthy();
});

it('keeps the elements of a hidden If', () => {
  const draw = (condition: boolean) => (
    <If hide condition={condition}>
      <p data-testid="kept" />
    </If>
  );
  const { rerender } = renderWithModals(draw(true));
  const kept = screen.getByTestId('kept');
  rerender(draw(false));
  expect(screen.getByTestId('kept')).toBe(kept);
  expect(kept.parentElement?.style.display).toBe('none');
});
