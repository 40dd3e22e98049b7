// The popups that `lazyPopups.ts` offers. They come as one chunk.
export { ForceAppReloadPopup } from '../loading/ForceAppReloadPopup';
export { ActionButtons } from './ActionButtons';
export { ErrorPopup } from './ErrorPopup';
export { InfoPopup } from './InfoPopup';
export { MessagePopup } from './MessagePopup';
export { LazyPopupSheet } from './PopupContent';
