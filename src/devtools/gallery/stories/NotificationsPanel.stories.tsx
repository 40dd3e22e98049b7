/*
 * Feeds the notifications panel with sample entries that differ in what the user can do with them.
 * One entry is the base, and the others are copies with some fields changed.
 */
import { NotificationsPanel } from '../../../shell/navigation/notifications/NotificationsPanel';
import { action } from '../actionLog';
import { defineStories } from '../defineStories';
import { samplePicture } from '../samplePicture';
import { longText, shortText } from '../sampleTexts';

const update = {
  id: 'update',
  icon: samplePicture(),
  title: 'System update',
  text: longText,
  isClickable: true,
  isDismissable: true,
  isSeen: false,
};
const storage = { ...update, id: 'storage', title: '', text: shortText, isClickable: false };
/**
 * The only one of the three that is already seen and can't be dismissed.
 */
const network = { ...update, id: 'network', title: longText, text: '', isDismissable: false, isSeen: true };

/**
 * The entries in Many differ only by id, which runs from "0" to "11".
 */
export default defineStories({
  component: NotificationsPanel,
  args: { notifications: [update, storage, network], onClose: action('onClose') },
  stories: {
    NewAndOld: {},
    Many: { notifications: Array.from({ length: 12 }, (_, index) => ({ ...update, id: `${index}` })) },
    Empty: { notifications: [] },
  },
});
