import { isMobile } from '../../../platform/flags';
import { useFunction } from '../../foundation/hooks/useFunction';
import { ArrowSelectorGrosso } from './ArrowSelectorGrosso';
import { ArrowSelectorPiccolo } from './ArrowSelectorPiccolo';
import type { ArrowSelectorLook } from './arrowSelectorForm';

export interface ArrowSelectorProps<Value> extends ArrowSelectorLook {
  readonly availableValues: readonly Value[];
  readonly index: number;
  readonly onChangeIndex: (index: number) => void;
  readonly valueToString?: (value: Value) => string | undefined;
  /** Follows the value where `valueToString` gives no text. */
  readonly suffix?: string;
}

const Form = isMobile ? ArrowSelectorPiccolo : ArrowSelectorGrosso;

/** Steps through an ordered list, and never around its ends. The caller owns the index. */
export function ArrowSelector<Value>(props: ArrowSelectorProps<Value>) {
  const { availableValues, index, onChangeIndex, valueToString, suffix, ...look } = props;
  const value = availableValues[index];
  const describe = (shown: Value) => valueToString?.(shown) ?? (suffix ? `${shown} ${suffix}` : `${shown}`);
  return (
    <Form
      {...look}
      displayValue={value === undefined ? '' : describe(value)}
      arrowLeftDisabled={index <= 0}
      arrowRightDisabled={index >= availableValues.length - 1}
      onArrowPressLeft={useFunction(() => onChangeIndex(index - 1))}
      onArrowPressRight={useFunction(() => onChangeIndex(index + 1))}
    />
  );
}
