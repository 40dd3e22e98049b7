import { expect, it } from 'vitest';
import { ComponentDataSourceType, ComponentType } from '../../../cms/componentTypes';
import type { Component, ComponentDataSource } from '../../../cms/Page';
import { BuildPlatform } from '../../../platform/buildPlatform';
import { onDevice } from '../../../testing/onDevice';
import { componentOf } from '../../../testing/pageRecords';
import { RowKind } from './RowKind';

const menu: ComponentDataSource = { type: ComponentDataSourceType.Menu, menuSlug: 'genres' };
const { filters } = componentOf('films').dataSource;
const folders: ComponentDataSource = { type: ComponentDataSourceType.MediaFolders, filters };
const { Swimlane, SwimlaneMenu, SwimlaneReels, SwimlaneWithHighlightedBanner, FolderSwimlane, TextBox } = ComponentType;

const misconfigured = (type: string, expected: string) =>
  `Incorrect configuration, component type is ${type} but dataSource is not ${expected}.`;
const unsupported = (type: string) => `Displaying Pagora component of type ${type} is not supported yet.`;

interface Case {
  readonly type: ComponentType;
  readonly dataSource?: ComponentDataSource;
  readonly tv: string;
  readonly phone?: string;
}

const CASES: readonly Case[] = [
  { type: Swimlane, tv: 'Media' },
  { type: Swimlane, dataSource: folders, tv: 'Media' },
  { type: Swimlane, dataSource: menu, tv: misconfigured('Swimlane', 'based on filters'), phone: 'Menu' },
  { type: SwimlaneMenu, dataSource: menu, tv: 'Menu' },
  { type: SwimlaneMenu, tv: misconfigured('SwimlaneMenu', 'a menuSlug') },
  { type: FolderSwimlane, dataSource: folders, tv: 'Menu' },
  { type: SwimlaneWithHighlightedBanner, tv: 'HighlightedBanner', phone: 'Media' },
  { type: SwimlaneReels, tv: unsupported(SwimlaneReels), phone: 'Reels' },
  { type: TextBox, tv: unsupported(TextBox) },
];

it.each([
  { platform: BuildPlatform.Tizen, isPhone: false },
  { platform: BuildPlatform.Android, isPhone: true },
])('on "$platform" a component is a row of its kind, or the log says why not', async ({ platform, isPhone }) => {
  await onDevice(platform);
  const { getRowKind } = await import('./rowKinds');
  const { explainRefusal } = await import('../refresh/explainRefusal');
  const answers = CASES.map(({ type, dataSource }) => {
    const component: Component = { ...componentOf('row', type), ...(dataSource && { dataSource }) };
    const kind = getRowKind(component);
    return kind === undefined ? explainRefusal(component) : RowKind[kind];
  });
  expect(answers).toEqual(CASES.map(({ tv, phone = tv }) => (isPhone ? phone : tv)));
});
