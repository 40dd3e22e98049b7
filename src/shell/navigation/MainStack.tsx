import { createNavigatorFactory } from '@react-navigation/core';
import { useEffect } from 'react';
import { AppRoutes } from '../../core/AppRoutes';
import { SECOND_MS } from '../../core/time';
import { startTimer } from '../../core/timers';
import { StackNavigator } from './StackNavigator';
import { HomeScreen, MediaPlayerScreen, TvScreen } from './screens';

/** By then the home screen has drawn its first rows, and the viewer has hardly chosen a channel. */
const PREFETCH_AFTER_MS = SECOND_MS;

const Stack = createNavigatorFactory(StackNavigator)();

export function MainStack() {
  useEffect(() => startTimer(PREFETCH_AFTER_MS, TvScreen.preload), []);
  return (
    <Stack.Navigator initialRouteName={AppRoutes.Home}>
      <Stack.Screen name={AppRoutes.Home} component={HomeScreen} />
      <Stack.Screen name={AppRoutes.MediaPlayer} component={MediaPlayerScreen} />
      <Stack.Screen name={AppRoutes.Zapper} component={TvScreen} />
    </Stack.Navigator>
  );
}
