export const reels = {
  failed: 'We couldn’t load the reels',
  noData: 'There are no reels here yet',
  shareMessage: 'Watch “{{reelTitle}}”',
};
