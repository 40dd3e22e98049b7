// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { renderWithModals, speakEnglish } from '../../../testing/modalStage';
import { fireEvent, screen } from '../../../testing/render';
import type { ProviderFieldsHandle } from './ProviderFields';
import { ProviderFields } from './ProviderFields';

it('leads to the first field from beside the fields, and not from what the provider has there', async () => {
  bindFakePlatform();
  await speakEnglish();
  const onEnter = vi.fn();
  const fields: { current: ProviderFieldsHandle | null } = { current: null };
  renderWithModals(<ProviderFields ref={fields} onEnter={onEnter} />);
  const state = document.createElement('li');
  fields.current?.place?.append(state);
  fireEvent.click(state);
  expect(onEnter).not.toHaveBeenCalled();
  fireEvent.click(screen.getByTestId('provider_fields'));
  expect(onEnter).toHaveBeenCalledOnce();
});
