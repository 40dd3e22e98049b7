import type { ComponentProps } from 'react';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { FormPage } from '../../../ui/frame/form/steps/FormPage';
import { FullScreenModal } from '../../../ui/kit/modal/FullScreenModal';

const styles = createStyles({ content: { alignItems: 'stretch', justifyContent: 'flex-start' } });

/** Covers all else until one of its buttons leads out: a press of Back must not lose what took a mail to get here. */
export function AccountWizard({ testID, ...page }: ComponentProps<typeof FormPage> & { readonly testID: string }) {
  return (
    <FullScreenModal visible testID={testID} accessibilityLabel={page.title} contentStyle={styles.content}>
      <FormPage {...page} />
    </FullScreenModal>
  );
}
