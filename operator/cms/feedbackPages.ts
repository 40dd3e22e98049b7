import type { Language } from '../language';
import { text } from '../language';
import { FEEDBACK_PAGE, FEEDBACK_REASONS_PAGE } from './slugs';

const MESSAGE = text(
  '<p>Tell us what you like and what you miss: <a href="mailto:hello@corandel.example">hello@corandel.example</a></p>',
  '<p>ספרו לנו מה אהבתם ומה חסר לכם: <a href="mailto:hello@corandel.example">hello@corandel.example</a></p>',
);
const REASONS = [
  {
    reportedName: 'buffering',
    name: text('The picture stops', 'התמונה נעצרת'),
    description: text('Tell us which channel or film it was', 'ספרו לנו באיזה ערוץ או סרט זה קרה'),
  },
  { reportedName: 'search', name: text('I can’t find something', 'אני לא מוצא משהו') },
  { reportedName: 'idea', name: text('I have an idea', 'יש לי רעיון') },
];

/** Where a viewer's opinion goes to: an address, or reasons to choose from. */
export function findFeedbackPageJson(slug: string, language: Language): object | undefined {
  const page = (component: object) => ({ slug, components: [{ placeholder: 'main', title: '', ...component }] });
  switch (slug) {
    case FEEDBACK_PAGE: {
      const dataSource = { type: 'content', references: [MESSAGE[language]] };
      return page({ type: 'text-box', data: {}, dataSource });
    }
    case FEEDBACK_REASONS_PAGE: {
      const feedbackReasons = REASONS.map(({ reportedName, name, description }) => ({
        reportedName,
        name: name[language],
        description: description?.[language],
      }));
      return page({ type: 'feedback-page', data: { feedbackReasons }, dataSource: { type: 'feedbackPage' } });
    }
    default:
      return undefined;
  }
}
