import { expect, test } from 'vitest';
import { createAsyncIteratorFromArray } from '../core/pages';
import type { MediaObject } from '../model/media/MediaObject';
import { MediaType } from '../model/media/mediaTypes';
import { bindFakeMiddleware } from '../testing/fakeMiddleware';
import { ComponentDataSourceType, ComponentType } from './componentTypes';
import { createPCUnlockedAsyncIterator } from './createPCUnlockedAsyncIterator';
import type { Component } from './Page';

const film = (id: string) => ({ id, getType: () => MediaType.Title }) as MediaObject;

test.each([
  { isPellagon: true, type: ComponentType.Swimlane, sizes: [0, 1] },
  { isPellagon: true, type: ComponentType.SwimlaneChannels, sizes: [2, 1] },
  { isPellagon: false, type: ComponentType.Swimlane, sizes: [2, 1] },
])(
  'a $type whose first page is blocked has pages of $sizes (Pellagon: $isPellagon)',
  async ({ isPellagon, type, sizes }) => {
    bindFakeMiddleware({ configuration: { isPellagon: () => isPellagon } });
    const component: Component = { title: '', type, dataSource: { type: ComponentDataSourceType.None } };
    const source = createAsyncIteratorFromArray(['blocked', 'blocked', 'free'].map(film), 2);
    const pages = createPCUnlockedAsyncIterator(({ id }) => id === 'blocked', source, component);
    expect([await pages.next(), await pages.next()].map(({ value }) => value.length)).toEqual(sizes);
  },
);
