// @vitest-environment jsdom
import { expect, it } from 'vitest';
import { AppRoutes } from '../../core/AppRoutes';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { NavigationStage } from '../../testing/NavigationStage';
import { render, screen } from '../../testing/render';
import { OperatorLogo } from '../../ui/frame/screen/OperatorLogo';
import { registerScreens } from '../../ui/frame/screenTable';
import { zorvanLazy } from '../../ui/kit/zorvanLazy';
import { SettingsPane } from './SettingsPane';

it('a part has the logo of the settings, which a menu item has given them', async () => {
  bindFakePlatform();
  registerScreens({ [AppRoutes.SettingsName]: zorvanLazy(async () => OperatorLogo) });
  render(
    <NavigationStage params={{ operatorLogoUrl: 'https://operator.example/logo.png' }}>
      <SettingsPane route={AppRoutes.SettingsName} onOpen={() => {}} onBack={() => {}} />
    </NavigationStage>,
  );
  expect((await screen.findByTestId('operator_logo')).outerHTML).toContain('operator.example/logo.png');
});
