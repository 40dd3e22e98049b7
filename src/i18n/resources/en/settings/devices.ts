export const devices = {
  registeredDevices: 'Devices',
  registeredDevicesBarText: 'All of these can watch with your account.',
  thisDevice: 'This device',
  operatorManaged: 'Managed by your provider',
  devicesNotLoaded: 'Your devices can’t be shown right now.',
  deleteDevicesPopup: {
    title_one: 'Remove {{count}} device?',
    title_other: 'Remove {{count}} devices?',
    message_one: 'It will be signed out, and its downloads will be deleted.',
    message_other: 'They will be signed out, and their downloads will be deleted.',
  },
  deleteDevicesErrorPopup: {
    title: 'Not everything could be removed',
    message: 'The list shows which devices are left.',
  },
  registerButton: 'Add this device',
  registerText: 'Your account is full. Remove a device, then add this one.',
  registerTextWithRoom: 'There’s room now. You can add this device.',
};

/** Why a device can't be removed. */
export const deviceRefusals = {
  deviceRemovalLimitPopup: {
    title: 'No more removals for now',
    message: 'You can’t remove any more devices at the moment. Please try again later.',
  },
  incorrectPinPopup: {
    title: 'Wrong PIN',
    message: 'Nothing was removed. Please try again.',
  },
};
