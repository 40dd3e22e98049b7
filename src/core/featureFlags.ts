/** Features that a build has or lacks, whatever the operator's settings say. */
export const featureFlags = {
  channelLists: true,
  blurInMobileMenu: false,
};

/** Overlays and short cuts that a developer switches on here for a build of their own. */
export const debugFeatures = {
  focusManager: false,
  mockRegistrationData: false,
  deviceOrientation: false,
};
