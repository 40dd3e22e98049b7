import { BaseNavigationContainer } from '@react-navigation/core';
import { useState } from 'react';
import { AppRoutes } from '../../core/AppRoutes';
import { DialogHost } from '../../ui/kit/modal/DialogHost';
import { StackNavigator } from '../navigation/StackNavigator';

interface Props {
  readonly onRegister: () => void;
  readonly onClose: () => void;
}

/** The screen of the settings in which a viewer makes room for this device, before there is a menu that leads to it. */
export function RegisteredDevices({ onRegister, onClose }: Props) {
  const [initialParams] = useState({
    register: onRegister,
    onBackButtonPressed() {
      onClose();
      return true;
    },
  });
  return (
    <>
      <BaseNavigationContainer>
        <StackNavigator rootRoute={AppRoutes.SettingsRegisteredDevices} screens={[]} initialParams={initialParams} />
      </BaseNavigationContainer>
      <DialogHost />
    </>
  );
}
