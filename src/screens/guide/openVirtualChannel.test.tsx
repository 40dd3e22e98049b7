// @vitest-environment jsdom
import { beforeAll, expect, it, vi } from 'vitest';
import { SoftLinkType } from '../../model/media/mediaTypes';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { channelOf } from '../../testing/catalogStage';
import { bindFakeModelContext } from '../../testing/fakeModelContext';
import { renderWithModals, speakEnglish } from '../../testing/modalStage';
import { fireEvent, screen } from '../../testing/render';
import { bindServices } from '../../testing/serviceStage';
import { registerPorts } from '../../ui/frame/ports';
import { DialogHost } from '../../ui/kit/modal/DialogHost';
import { openVirtualChannel } from './openVirtualChannel';

const softlink = { type: SoftLinkType.ToExternal, id: 'https://help.example/' };

beforeAll(async () => {
  bindFakePlatform();
  bindFakeModelContext({ currentProfile: { isPCEnabled: true } });
  await speakEnglish();
});

it('leads to the store where nothing on the device opens the page of a channel', async () => {
  const openAppStore = vi.fn(async () => {});
  bindServices({ system: { openLink: () => Promise.reject(new Error('Nothing opens it')), openAppStore } });
  renderWithModals(<DialogHost />);
  const opening = openVirtualChannel({ dispatch() {} }, channelOf('help', { softlink }));
  fireEvent.click(await screen.findByTestId('button_ok'));
  await opening;
  expect(openAppStore).toHaveBeenCalledOnce();
});

it.each([SoftLinkType.ToExternal, SoftLinkType.ToCategory])(
  "opens what a channel for adults leads to (%s) only after an adult's PIN",
  async (type) => {
    const lead = vi.fn();
    bindServices({ system: { openLink: async () => lead() } });
    const unlock = vi.fn(async () => false);
    registerPorts({ unlock: async () => unlock });
    const late = channelOf('late', { softlink: { ...softlink, type }, isAdult: true });
    const open = () => openVirtualChannel({ dispatch: lead }, late);
    await open();
    expect(lead).not.toHaveBeenCalled();
    unlock.mockResolvedValue(true);
    await open();
    expect(lead).toHaveBeenCalledOnce();
  },
);
