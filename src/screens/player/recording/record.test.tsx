// @vitest-environment jsdom
import { beforeAll, expect, it, vi } from 'vitest';
import { boProxy } from '../../../backoffice/core/boProxy';
import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { mw } from '../../../core/mw';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { ReportersBuilder } from '../../../reporting/ReportersBuilder';
import { hourOf } from '../../../testing/catalogStage';
import { bindFakeModelContext } from '../../../testing/fakeModelContext';
import { recordingOf } from '../../../testing/mediaRecords';
import { renderWithModals, speakEnglish } from '../../../testing/modalStage';
import { fireEvent, screen } from '../../../testing/render';
import { DialogHost } from '../../../ui/kit/modal/DialogHost';
import { record } from './record';

const scheduleRecording = vi.fn(async () => {});
const cancelRecordings = vi.fn(async () => {});
const recordings = [recordingOf({})];

beforeAll(async () => {
  bindFakePlatform();
  boProxy.reportersBuilder = new ReportersBuilder();
  await speakEnglish();
  Object.assign(mw, { pvr: { scheduleRecording, cancelRecordings, getRecordings: async () => recordings } });
  bindFakeModelContext({ configuration: { keepStatesOfRecordings: false } });
});

it('records at once, and cancels only after a yes', async () => {
  renderWithModals(<DialogHost />);
  const event = hourOf('show');
  await record(event);
  expect(scheduleRecording).toHaveBeenCalledWith(expect.objectContaining({ event }));

  event.isRecorded = true;
  for (const answer of [/^no$/i, /^yes$/i]) {
    expect(cancelRecordings).not.toHaveBeenCalled();
    const answered = record(event);
    fireEvent.click(await screen.findByText(answer));
    await answered;
  }
  expect(cancelRecordings).toHaveBeenCalledWith(recordings);
});

it('tells of a failure', async () => {
  scheduleRecording.mockRejectedValueOnce(new MWError(MWErrorType.NetworkRequestFailed));
  renderWithModals(<DialogHost />);
  const told = record(hourOf('show'));
  await screen.findByText(/could not be changed/);
  fireEvent.click(screen.getByText(/^ok$/i));
  await told;
});
