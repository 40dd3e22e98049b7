import type { Genre } from '../../genre';
import type { Text } from '../../language';
import { text } from '../../language';

export const GENRE_NAMES: Readonly<Record<Genre, Text>> = {
  action: text('Action', 'פעולה'),
  animation: text('Animation', 'אנימציה'),
  comedy: text('Comedy', 'קומדיה'),
  crime: text('Crime', 'פשע'),
  documentary: text('Documentary', 'תעודה'),
  drama: text('Drama', 'דרמה'),
  family: text('Family', 'לכל המשפחה'),
  fantasy: text('Fantasy', 'פנטזיה'),
  food: text('Food', 'אוכל'),
  history: text('History', 'היסטוריה'),
  music: text('Music', 'מוזיקה'),
  nature: text('Nature', 'טבע'),
  news: text('News', 'חדשות'),
  romance: text('Romance', 'רומנטיקה'),
  scienceFiction: text('Science fiction', 'מדע בדיוני'),
  sport: text('Sport', 'ספורט'),
  thriller: text('Thriller', 'מתח'),
  travel: text('Travel', 'טיולים'),
};
