import { useState } from 'react';

/** Made during the first render, and the same for the component's life. */
export function useLazyValue<Value>(create: () => Value): Value {
  return useState(create)[0];
}
