/// <reference types="react-native-web/types" />
import type { MouseEventHandler } from 'react';

declare module 'react-native' {
  interface ViewProps {
    onClick?: MouseEventHandler;
    onMouseEnter?: MouseEventHandler;
    onMouseLeave?: MouseEventHandler;
  }
}
