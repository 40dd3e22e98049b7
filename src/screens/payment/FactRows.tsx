import type { ReactNode } from 'react';
import { dimensions } from '../../ui/foundation/dimensions';
import { TextType } from '../../ui/foundation/text/TextType';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { WizardLabel } from '../../ui/kit/controls/rows/WizardLabel';
import { ZorvanText } from '../../ui/kit/text/ZorvanText';

interface Fact {
  readonly title: string;
  /** A text, or what stands in its place. */
  readonly value: ReactNode;
}

const styles = createStyles({
  row: { marginVertical: dimensions.margins.medium },
  // Titles are short, and a period is long. Still, no word is broken for it.
  title: { minWidth: 'min-content' },
  value: { flexShrink: 1, textAlign: 'end' },
});

/** What is known of an order or a subscription, a row for each fact. */
export function FactRows({ facts }: { readonly facts: readonly Fact[] }) {
  return facts.map(
    ({ title, value }) =>
      value && (
        <WizardLabel key={title} title={title} style={styles.row} labelStyle={styles.title}>
          {typeof value === 'string' ? (
            <ZorvanText textType={TextType.OrderDetailRowValue} style={styles.value}>
              {value}
            </ZorvanText>
          ) : (
            value
          )}
        </WizardLabel>
      ),
  );
}
