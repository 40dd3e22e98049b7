import { CategoryMapper } from '../../../cms/CategoryMapper';
import type { Menu } from '../../../cms/Menu';
import { mw } from '../../../core/mw';
import { Vrx8Api } from '../../transport/Vrx8Api';
import type { Vrx8CatalogAdapter } from '../Vrx8CatalogAdapter';
import { getAdultHeaders } from './query';

/** The catalogue describes a vendor's folder as the content service does a menu. */
export async function getFolder({ vrx8Requester }: Vrx8CatalogAdapter, id: string, vendor: string): Promise<Menu> {
  const request = Vrx8Api.getFolder(id, vendor, mw.language.uiLanguage, getAdultHeaders());
  return CategoryMapper.menuFromJson(await vrx8Requester.sendRequest(request));
}
