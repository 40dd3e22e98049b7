import { text } from '../language';

export const CONSENTS = [
  {
    name: 'zorvan-eula',
    version: '1',
    type: 'MANDATORY',
    title: text('Terms of use', 'תנאי שימוש'),
    shortDescription: text('What you can expect of us, and we of you.', 'מה אפשר לצפות מאיתנו, ומה אנחנו מצפים מכם.'),
    consent: text(
      'This service is a demonstration. All of its channels, titles and people are invented.',
      'השירות הזה הוא הדגמה. כל הערוצים, התכנים והאנשים שבו בדויים.',
    ),
  },
  {
    name: 'consent-marketing',
    version: '1',
    type: 'OPTIONAL',
    title: text('News and offers', 'חדשות ומבצעים'),
    shortDescription: text('A mail now and then.', 'הודעה מדי פעם.'),
    consent: text(
      'Tell me about new channels and films, as the <a href="https://corandel.example/mails">rules of our mails</a> say.',
      'עדכנו אותי על ערוצים וסרטים חדשים, לפי <a href="https://corandel.example/mails">כללי הדיוור</a>.',
    ),
  },
  // Nobody is asked about it.
  {
    name: 'disclaimer',
    version: '1',
    type: 'DISCLAIMER',
    title: text('Programmes can change at short notice', 'ייתכנו שינויים בלוח השידורים'),
    shortDescription: text('The guide is what the channels tell us.', 'לוח השידורים הוא מה שהערוצים מוסרים לנו.'),
    consent: text(
      'A match or a live event can run late, and move what follows it.',
      'משחק או אירוע חי עלולים להתארך, ולדחות את מה שבא אחריהם.',
    ),
  },
] as const;
