/*
 * Defines gallery stories for the message, info and error popups. Every story supplies a draw
 * function; Story hands it to Opener, and the close function that draw receives becomes the
 * popup's onClose. The other callbacks are made by action from a name.
 */
import type { ReactNode } from 'react';
import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { ForceAppReloadPopup } from '../../../ui/kit/loading/ForceAppReloadPopup';
import { ErrorPopup } from '../../../ui/kit/modal/ErrorPopup';
import { InfoPopup } from '../../../ui/kit/modal/InfoPopup';
import { MessagePopup } from '../../../ui/kit/modal/MessagePopup';
import { UnexpectedErrorPopup } from '../../../ui/kit/modal/UnexpectedErrorPopup';
import { action } from '../actionLog';
import { defineStories } from '../defineStories';
import { Opener } from '../Opener';
import { longText, shortText } from '../sampleTexts';

/**
 * Built once at module load, so each render of the Offline story passes the same error object.
 */
const offline = { mwError: new MWError(MWErrorType.NetworkNoConnection), message: shortText };
/**
 * Passed as an array, where the LongLabels story gives the same prop a single string.
 */
const steps = ['Switch the router off.', 'Wait ten seconds.', 'Switch it on again.'];

function Story({ draw }: { readonly draw: (close: () => void) => ReactNode }) {
  return <Opener>{draw}</Opener>;
}

export default defineStories({
  component: Story,
  args: { draw: (close) => <InfoPopup visible title={shortText} message={longText} onClose={close} /> },
  stories: {
    Info: {},
    Long: {
      // The space inside the repeated template keeps the last word of one copy apart from the
      // first word of the next.
      draw: (close) => <InfoPopup visible title={shortText} message={`${longText} `.repeat(8)} onClose={close} />,
    },
    List: {
      draw: (close) => (
        <MessagePopup visible title="Try this" message={steps} onPositive={action('onPositive')} onClose={close} />
      ),
    },
    LongLabels: {
      draw: (close) => (
        <MessagePopup
          visible
          message={shortText}
          positiveLabel="Record all episodes of this series"
          negativeLabel="Record this episode"
          onPositive={action('onPositive')}
          onClose={close}
        />
      ),
    },
    Offline: { draw: (close) => <ErrorPopup error={offline} onRetry={action('onRetry')} onClose={close} /> },
    Unexpected: { draw: (close) => <UnexpectedErrorPopup onClose={close} /> },
    Reload: { draw: (close) => <ForceAppReloadPopup onClose={close} /> },
  },
});
