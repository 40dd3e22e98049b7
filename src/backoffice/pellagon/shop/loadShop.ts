import { laterCode, loadCode } from '../../../core/loadCode';

const fetchShop = laterCode(() => import('./shop'));

/** Without it nothing would seem to be for sale. */
export const loadShop = () => loadCode(fetchShop());
