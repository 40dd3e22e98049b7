import { AppRegistry } from 'react-native';
import { appName } from '../platform/environment';
import { AppContainer } from '../shell/AppContainer';

export function runApplication(): void {
  AppRegistry.registerComponent(appName, () => AppContainer);
  AppRegistry.runApplication(appName, { rootTag: document.getElementById('root') });
}
