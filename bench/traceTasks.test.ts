/*
 * Checks with made-up trace events how `sumScripts` adds up the script time of each task.
 */
import { expect, it } from 'vitest';
import { sumScripts } from './traceTasks';

/**
 * The cases are written in milliseconds, while trace events count in microseconds.
 */
const event = (name: string, startMs: number, lengthMs: number) => ({
  name,
  pid: 1,
  tid: 1,
  tts: startMs * 1000,
  tdur: lengthMs * 1000,
});
const task = (startMs: number, lengthMs: number) => event('ThreadControllerImpl::RunTask', startMs, lengthMs);

// In the second case the call lasts from 1 to 21, so the microtasks at 3 lie within it and add
// nothing, and the collection at 4 takes off its 3: 20 - 3 = 17. Its events stand out of order, so
// they also need the sorting.
it.each([
  { what: 'nothing of what the browser does alone', events: [task(0, 90), event('MajorGC', 10, 50)], scriptsMs: [0] },
  {
    what: 'a script once, whatever it calls, and no garbage collection in it',
    events: [event('MinorGC', 4, 3), event('RunMicrotasks', 3, 6), event('FunctionCall', 1, 20), task(0, 30)],
    scriptsMs: [17],
  },
  {
    what: 'all scripts of a task together, and each task by itself',
    events: [
      task(0, 9),
      event('FunctionCall', 0, 2),
      event('RunMicrotasks', 3, 4),
      task(9, 9),
      event('EvaluateScript', 9, 9),
    ],
    scriptsMs: [6, 9],
  },
])('counts $what', ({ events, scriptsMs }) => {
  expect(sumScripts(events)).toEqual(scriptsMs);
});
