// @vitest-environment jsdom
import { beforeEach, expect, it, vi } from 'vitest';
import { loadAllTexts } from '../../i18n/translationLoader';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import type { Track } from '../../platform/nativePlayer';
import { renderWithModals, speakEnglish } from '../../testing/modalStage';
import { act, fireEvent, screen } from '../../testing/render';
import { LanguageSelectionPopup } from './LanguageSelectionPopup';

beforeEach(async () => {
  bindFakePlatform();
  await speakEnglish();
  await loadAllTexts();
});

const track = (language: string, facts: Partial<Track> = {}): Track => ({
  id: `${language}${facts.codec ?? ''}`,
  language,
  codec: '',
  type: '',
  ...facts,
});

async function open(audio: readonly Track[], subtitles: readonly Track[] = []) {
  const onAudioSelected = vi.fn();
  renderWithModals(
    <LanguageSelectionPopup
      visible
      audio={audio}
      subtitles={subtitles}
      selectedAudio={audio[0]}
      onAudioSelected={onAudioSelected}
      onSubtitlesSelected={vi.fn()}
      onClose={vi.fn()}
    />,
  );
  await act(async () => {});
  const read = (testId: RegExp) =>
    screen.queryAllByTestId(testId).map((option) => option.textContent?.replace(/\u00a0/g, ' '));
  return { onAudioSelected, audio: read(/audio_/), subtitles: read(/subtitle_/) };
}

it('tells tracks of one language apart by their sound, and has each of them chosen', async () => {
  const surround = track('en', { codec: 'ec-3' });
  const stereo = track('en', { codec: 'mp4a.40.2' });
  const french = [6, 2].map((channelCount) => track('fr', { codec: 'mp4a.40.2', channelCount }));
  const { audio, onAudioSelected } = await open([surround, stereo, track('de', { codec: 'ec-3' }), ...french]);
  expect(audio).toEqual(['English Surround', 'English Stereo', 'German', 'French Surround', 'French Stereo']);
  fireEvent.click(screen.getByTestId('audio_en'));
  expect(onAudioSelected).toHaveBeenCalledWith(stereo);
});

it('tells the sound for the blind from the plain one', async () => {
  const stereo = { codec: 'mp4a.40.2' };
  const { audio } = await open([
    track('en', { ...stereo, type: 'description' }),
    track('en', { ...stereo, type: 'main' }),
  ]);
  expect(audio).toEqual(['English (audio description)', 'English']);
});

it('offers no sound that the device cannot play, and says so where that leaves none', async () => {
  const { audio } = await open([track('en', { supported: false })]);
  expect(audio).toEqual(['No audio']);
});

it('names subtitles by their language and by what they are for', async () => {
  const captions = { type: 'CC1' };
  const tracks = [track('off'), track('en', captions), track('', captions), track('')];
  const { subtitles } = await open([], tracks);
  expect(subtitles).toEqual(['Off', 'English(CC)', 'Closed captions', 'Off']);
});
