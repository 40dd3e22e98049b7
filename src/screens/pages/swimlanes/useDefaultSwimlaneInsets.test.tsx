// @vitest-environment jsdom
import { expect, it } from 'vitest';
import { renderHook } from '../../../testing/render';
import { dimensions } from '../../../ui/foundation/dimensions';
import { UIConfigurationContextProvider } from '../../../ui/foundation/UIConfigurationContext';
import { swimlaneHeaderHeight } from '../../browse/tiles/tileDimensions';
import { useDefaultSwimlaneHeight } from './useDefaultSwimlaneInsets';

const { defaultInsets, spaceBetweenComponents } = dimensions.swimlane;

it.each([
  { space: 'normal', insets: undefined, around: spaceBetweenComponents.normal },
  { space: 'constructor', insets: undefined, around: spaceBetweenComponents.normal },
  { space: 1, insets: undefined, around: defaultInsets.top },
  { space: 100, insets: { top: 0 }, around: 100 - defaultInsets.top },
])('leaves $around around a row when the space between rows is $space', ({ space, insets, around }) => {
  const { result } = renderHook(() => useDefaultSwimlaneHeight(200, insets), {
    wrapper: ({ children }) => (
      <UIConfigurationContextProvider spaceBetweenComponents={space}>{children}</UIConfigurationContextProvider>
    ),
  });
  expect(result.current).toBe(swimlaneHeaderHeight + 200 + around);
});
