import { useSafeAreaInsetsFixed } from './useSafeAreaInsetsFixed';

/** 0 where the page begins below the bar. */
export function useStatusBarHeight(): number {
  return useSafeAreaInsetsFixed().top;
}
