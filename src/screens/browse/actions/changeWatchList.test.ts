// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { TitleObject } from '../../../model/media/TitleObject';
import { bindServices } from '../../../testing/serviceStage';
import { registerPorts } from '../../../ui/frame/ports';
import { changeWatchList } from './changeWatchList';

it.each([
  { list: 'the household’s list', areListsShared: true, mayTakeAway: false, isDone: false },
  { list: 'the household’s list', areListsShared: true, mayTakeAway: true, isDone: true },
  { list: 'a list of one’s own', areListsShared: false, mayTakeAway: false, isDone: true },
])('whether a title leaves $list where an adult would allow it ($mayTakeAway): $isDone', async (example) => {
  const removeFromWatchList = vi.fn(async () => {});
  bindServices({
    configuration: { areListsShared: example.areListsShared },
    customer: { currentProfile: { removeFromWatchList } },
  });
  registerPorts({ mayTakeAway: async () => async () => example.mayTakeAway });
  expect(await changeWatchList(new TitleObject('film'), false)).toBe(example.isDone);
  expect(removeFromWatchList).toHaveBeenCalledTimes(example.isDone ? 1 : 0);
});
