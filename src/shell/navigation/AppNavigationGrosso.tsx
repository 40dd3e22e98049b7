import { BaseNavigationContainer } from '@react-navigation/core';
import { MainStack } from './MainStack';

export function AppNavigationGrosso() {
  return (
    <BaseNavigationContainer>
      <MainStack />
    </BaseNavigationContainer>
  );
}
