import { useState } from 'react';
import { useLazyValue } from '../../../ui/foundation/hooks/useLazyValue';
import type { FormData, FormValue } from '../../../ui/frame/form/fields/FormField';
import { isEmptyValue } from '../../../ui/frame/form/fields/rules';

/** For a form of one step, whose button waits until nothing is empty. */
export function useShortForm(initialData: FormData) {
  const data = useLazyValue((): Record<string, FormValue> => ({ ...initialData }));
  const isIncomplete = () => Object.values(data).some(isEmptyValue);
  const [nextDisabled, setNextDisabled] = useState(isIncomplete);
  const onValueChanged = (dataKey: string, value: FormValue) => {
    data[dataKey] = value;
    setNextDisabled(isIncomplete());
  };
  return { data, nextDisabled, onValueChanged };
}
