/*
 * Draws a stack navigator with three fixed routes that starts at the home screen, and loads the TV
 * screen ahead of its use once a timer has run out.
 */
import { createNavigatorFactory } from '@react-navigation/core';
import { useEffect } from 'react';
import { AppRoutes } from '../../core/AppRoutes';
import { SECOND_MS } from '../../core/time';
import { startTimer } from '../../core/timers';
import { TvScreen } from '../../screens/tv/tvScreens';
import { findScreen } from '../../ui/frame/screenTable';
import { StackNavigator } from './StackNavigator';

/** By then the home screen has drawn its first rows, and the viewer has hardly chosen a channel. */
const PREFETCH_AFTER_MS = SECOND_MS;

const ROUTES = [AppRoutes.Home, AppRoutes.MediaPlayer, AppRoutes.Zapper];

const Stack = createNavigatorFactory(StackNavigator)();

export function MainStack() {
  // The empty list starts the timer once per mount, and what startTimer returns goes to React as
  // the cleanup.
  useEffect(() => startTimer(PREFETCH_AFTER_MS, TvScreen.preload), []);
  return (
    <Stack.Navigator initialRouteName={AppRoutes.Home}>
      {ROUTES.map((route) => {
        // A route without a registered screen is left out of the stack.
        const component = findScreen(route);
        return component && <Stack.Screen key={route} name={route} component={component} />;
      })}
    </Stack.Navigator>
  );
}
