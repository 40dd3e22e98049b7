/*
 * Converts a small trace by hand-checked numbers and looks up the resulting nodes by id, since
 * samples and children refer to each other that way.
 */
import { expect, it } from 'vitest';
import { toCpuProfile } from './toCpuProfile';

it('puts each sample into the tree of calls that developer tools draw', () => {
  const profile = toCpuProfile({
    resources: ['https://tv.example/app.js'],
    frames: [{ name: 'outer', resourceId: 0, line: 3, column: 5 }, { name: 'now' }],
    stacks: [{ frameId: 0 }, { frameId: 1, parentId: 0 }],
    samples: [{ timestamp: 10, stackId: 1 }, { timestamp: 20.5 }, { timestamp: 30, stackId: 0 }],
  });
  const nodeOf = new Map(profile.nodes.map((node) => [node.id, node]));
  const nameOf = (id: number) => nodeOf.get(id)?.callFrame.functionName;
  // Nodes know their children but not their parent, so the parent is searched for; 0 belongs to no
  // node.
  const parentOf = (id: number) => profile.nodes.find(({ children }) => children.includes(id))?.id ?? 0;

  expect(profile.samples.map(nameOf)).toEqual(['now', '(idle)', 'outer']);
  expect(nameOf(parentOf(profile.samples[0] ?? 0))).toBe('outer');
  expect(nameOf(parentOf(profile.samples[2] ?? 0))).toBe('(root)');
  expect(nodeOf.get(profile.samples[2] ?? 0)?.callFrame).toMatchObject({
    url: 'https://tv.example/app.js',
    lineNumber: 2,
    columnNumber: 4,
  });
  // In microseconds the samples lie at 10000, 20500 and 30000, hence gaps of 10500 and 9500, with
  // 0 for the first.
  expect(profile).toMatchObject({ timeDeltas: [0, 10_500, 9500], startTime: 10_000, endTime: 30_000 });
});
