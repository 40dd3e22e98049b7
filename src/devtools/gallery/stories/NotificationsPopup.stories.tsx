/*
 * Shows the notification popup with HTML messages of different lengths, with a title alone, and
 * with right-to-left text. Closing is only logged.
 */
import { NotificationsPopup } from '../../../shell/alerts/NotificationsPopup';
import { action } from '../actionLog';
import { defineStories } from '../defineStories';
import { sampleHtml } from '../sampleHtml';
import { longText } from '../sampleTexts';

/**
 * The title doubles as the id, so two notifications with the same title would share one. Without a
 * second argument, message is undefined, as in TitleOnly.
 */
const notificationOf = (title: string, message?: string) => ({ id: title, content: { title, message } });

export default defineStories({
  component: NotificationsPopup,
  args: {
    notification: notificationOf(
      'New channels',
      `<p>Three <b>new channels</b> are waiting for you. <a href="https://operator.example/channels">See them all</a></p>`,
    ),
    onClose: action('onClose'),
  },
  stories: {
    Short: {},
    Long: { notification: notificationOf(longText, sampleHtml + sampleHtml) },
    TitleOnly: { notification: notificationOf('Maintenance tonight') },
    Hebrew: { notification: notificationOf('ערוצים חדשים', '<p>שלושה <b>ערוצים חדשים</b> מחכים לכם.</p>') },
  },
});
