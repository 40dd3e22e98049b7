import { ComponentType } from '../../cms/componentTypes';
import { LinkType } from '../../cms/Menu';
import { findComponentByType, findContent } from '../../cms/pageReaders';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';

const TAG = 'PaymentUtils';

/** The operator's HTML for where a purchase is explained instead of made, or the default. Never fails. */
export async function getMessageFlowPurchaseDescription(defaultText?: string): Promise<string | undefined> {
  Log.debug(TAG, 'getPurchaseMessage');
  const slug = mw.configuration.purchaseMessageSlug;
  if (!slug) return defaultText;
  try {
    const page = await mw.cms.getPage({ type: LinkType.PAGE, slug });
    Log.debug(TAG, `getPage with slug: ${slug}`, page);
    return findContent(findComponentByType(page, ComponentType.Content)) ?? defaultText;
  } catch (error) {
    Log.warn(TAG, 'promise reject:', error);
    return defaultText;
  }
}
