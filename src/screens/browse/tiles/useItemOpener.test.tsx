// @vitest-environment jsdom
import { beforeAll, expect, it, onTestFinished, vi } from 'vitest';
import { boProxy } from '../../../backoffice/core/boProxy';
import { CodeLoadError, MWError, notSupported } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { codeLosses } from '../../../core/loadCode';
import { mw } from '../../../core/mw';
import { TitleObject } from '../../../model/media/TitleObject';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { ReportersBuilder } from '../../../reporting/ReportersBuilder';
import { renderWithModals, speakEnglish } from '../../../testing/modalStage';
import { fireEvent, screen, waitFor } from '../../../testing/render';
import { useItemOpener } from './useItemOpener';

function Film({ error }: { readonly error: MWError }) {
  const { openItem, popup } = useItemOpener();
  const open = () => openItem(new TitleObject('film', 'The Harbour'), () => Promise.reject(error));
  return (
    <>
      <button type="button" onClick={open} />
      {popup}
    </>
  );
}

beforeAll(async () => {
  bindFakePlatform();
  boProxy.reportersBuilder = new ReportersBuilder();
  await speakEnglish();
  Object.assign(mw, { configuration: {} });
});

it('a press that lacks its code offers to reload', async () => {
  const onLost = vi.fn();
  onTestFinished(codeLosses.on('lost', onLost));
  renderWithModals(<Film error={new CodeLoadError(new Error('Not found'))} />);
  fireEvent.click(screen.getByRole('button'));
  await waitFor(() => expect(onLost).toHaveBeenCalled());
});

it.each<[MWError, RegExp]>([
  [notSupported('Reels'), /can’t be opened here yet/],
  [new MWError(MWErrorType.NetworkRequestFailed), /try again/],
  [new MWError(MWErrorType.NetworkNoConnection), /Check the network connection/],
])('a press that ends in %s says so', async (error, message) => {
  vi.spyOn(console, 'error').mockReturnValue();
  renderWithModals(<Film error={error} />);
  fireEvent.click(screen.getByRole('button'));
  await screen.findByText(message);
});
