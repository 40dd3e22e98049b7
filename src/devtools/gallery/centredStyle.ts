import { createStyles } from '../../ui/foundation/theme/createStyles';

/** Sets one specimen below the other, in the middle of the story. */
export const { centredStyle } = createStyles({
  centredStyle: { maxWidth: '100%', marginHorizontal: 'auto', marginVertical: 10 },
});
