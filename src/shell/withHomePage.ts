import { Log } from '../core/log';

type HomePageModule = typeof import('../screens/home/preparedHomePage');

/** Never rejects: without its code the home screen itself tells what is wrong. */
export async function withHomePage(act: (module: HomePageModule) => unknown): Promise<void> {
  try {
    await act(await import('../screens/home/preparedHomePage'));
  } catch (error) {
    Log.warn('HomeScreen', 'Preparing failed', error);
  }
}
