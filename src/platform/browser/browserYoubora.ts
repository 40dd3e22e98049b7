import { Plugin } from 'youboralib';
import { MWError } from '../../core/errors';
import { MWErrorType } from '../../core/errorTypes';
import { SECOND_MS } from '../../core/time';
import { waitAtMost } from '../../core/timers';
import { isPackagedPage } from '../flags';
import type { Youbora } from '../youbora';

/** The library asks four times, five seconds apart. */
const ANSWER_LIMIT_MS = 30 * SECOND_MS;

/** One for the whole run: it listens to the page, and can't be taken down. */
let plugin: Plugin | undefined;

/** Absent until a viewer has signed in. */
export const findYouboraPlugin = () => plugin;

export const browserYoubora: Youbora = {
  async initialize({ accountCode, appName, appVersion, enabled, username }) {
    const options = {
      enabled,
      accountCode,
      'user.name': username,
      'app.name': appName,
      'app.releaseVersion': appVersion,
      // Otherwise it takes the protocol of the page, or for want of one sends in the clear who watches.
      'app.https': isPackagedPage,
      // It would keep its session beyond a sign-out, and recognise the device by its fingerprint.
      disableStorage: true,
      'device.isAnonymous': true,
      // The address of the page may hold a code for its viewer.
      referer: location.origin,
    };
    if (plugin) plugin.setOptions(options);
    else plugin = new Plugin(options);
  },

  async startAnalytics() {
    plugin?.infinity.begin();
    const session = plugin?.viewTransform;
    if (!session?.isBlocking(null)) return;
    const answer = new Promise<true>((resolve) => session.on('done', () => resolve(true)));
    if (await waitAtMost(ANSWER_LIMIT_MS, answer)) return;
    // Otherwise its requests would wait without end. Another session may have begun meanwhile.
    if (plugin?.viewTransform === session) plugin.disable();
    throw new MWError(MWErrorType.HttpTimeout, 'The analytics service does not answer');
  },

  async uninitalize() {
    plugin?.infinity.fireSessionStop();
    // It goes on asking each hour where to send its requests, and says for whom.
    plugin?.setOptions({ 'user.name': '' });
  },

  reportEvent: (name, parameters, values) => plugin?.infinity.fireEvent(name, { ...parameters }, { ...values }),
  reportNavEvent: (route) => plugin?.infinity.fireNav({ route, page: route }),
};
