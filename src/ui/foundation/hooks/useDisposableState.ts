// React itself ignores a setter that is called after unmount.
export { useState as useDisposableState, useState as useLazyDisposableState } from 'react';
