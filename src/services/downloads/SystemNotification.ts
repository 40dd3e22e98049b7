import { platformServices } from '../../platform/platformServices';

/** The device's own notifications, which tell of a download while the application is out of sight. */
export const SystemNotification = {
  async initialize(): Promise<void> {
    await platformServices.localNotifications?.initialize();
  },
};
