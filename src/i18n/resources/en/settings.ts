export const settings = {
  tooManyProfiles: 'This account has no room for another profile. Delete one first.',
};
