// The popups that `lazyPopups.ts` offers. They come as one chunk.
export { ForceAppReloadPopup } from '../loading/ForceAppReloadPopup';
export { ErrorPopup } from './ErrorPopup';
export { InfoPopup } from './InfoPopup';
export { MessagePopup } from './MessagePopup';
export { LazyPopupSheet } from './PopupContent';
