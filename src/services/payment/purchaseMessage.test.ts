import { expect, it } from 'vitest';
import { ComponentDataSourceType, ComponentType } from '../../cms/componentTypes';
import type { ComponentGroup, Page } from '../../cms/Page';
import { bindFakeMiddleware } from '../../testing/fakeMiddleware';
import { getMessageFlowPurchaseDescription } from './purchaseMessage';

function group(
  title: string,
  data: string,
  sourceType: ComponentDataSourceType.Content | ComponentDataSourceType.Custom = ComponentDataSourceType.Content,
): ComponentGroup {
  const dataSource = { type: sourceType, filters: [], data };
  return {
    title,
    components: [{ title: '', type: ComponentType.Content, dataSource, settings: { autoRefreshTimeInMinutes: 0 } }],
  };
}

it.each<[string, string, ComponentGroup[] | undefined, string]>([
  [
    'the text of the first titled group',
    'how-to-buy',
    [group('', 'no'), group('main', '<p>Call us</p>')],
    '<p>Call us</p>',
  ],
  [
    'no later group',
    'how-to-buy',
    [group('main', 'no', ComponentDataSourceType.Custom), group('more', 'no')],
    'default',
  ],
  ['the default when no page is named', '', [group('main', 'no')], 'default'],
  ['the default when the page fails', 'how-to-buy', undefined, 'default'],
])('takes %s', async (_, purchaseMessageSlug, componentGroup, expected) => {
  async function getPage(): Promise<Page> {
    if (!componentGroup) throw new Error('down');
    return { title: '', slug: purchaseMessageSlug, type: '', layout: '', componentGroup };
  }
  bindFakeMiddleware({ configuration: { purchaseMessageSlug }, cms: { getPage } });
  expect(await getMessageFlowPurchaseDescription('default')).toBe(expected);
});
