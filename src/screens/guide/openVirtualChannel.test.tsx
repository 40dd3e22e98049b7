// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { SoftLinkType } from '../../model/media/mediaTypes';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { channelOf } from '../../testing/catalogStage';
import { renderWithModals, speakEnglish } from '../../testing/modalStage';
import { fireEvent, screen } from '../../testing/render';
import { bindServices } from '../../testing/serviceStage';
import { DialogHost } from '../../ui/kit/modal/DialogHost';
import { openVirtualChannel } from './openVirtualChannel';

it('leads to the store where nothing on the device opens the page of a channel', async () => {
  bindFakePlatform();
  await speakEnglish();
  const openAppStore = vi.fn(async () => {});
  bindServices({ system: { openLink: () => Promise.reject(new Error('Nothing opens it')), openAppStore } });
  renderWithModals(<DialogHost />);
  const softlink = { type: SoftLinkType.ToExternal, id: 'https://help.example/' };
  const opening = openVirtualChannel({ dispatch() {} }, channelOf('help', { softlink }));
  fireEvent.click(await screen.findByTestId('button_ok'));
  await opening;
  expect(openAppStore).toHaveBeenCalledOnce();
});
