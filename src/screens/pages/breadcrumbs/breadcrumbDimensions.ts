import { isBigScreen } from '../../../platform/flags';
import { defaultButtonSize, getButtonSizeStyle } from '../../../ui/kit/buttons/buttonSizes';
import { ZorvanButtonTheme } from '../../../ui/kit/buttons/ZorvanButtonTheme';
import { getDefaultRowHeight } from '../stack/defaultRowHeights';

export const breadcrumbButtonWidth = 280;
export const breadcrumbButtonTheme = isBigScreen ? ZorvanButtonTheme.Quaternary : ZorvanButtonTheme.Secondary;
export const breadcrumbButtonHeight = getButtonSizeStyle(defaultButtonSize(breadcrumbButtonTheme)).height;
export const defaultBreadcrumbsHeight = getDefaultRowHeight(breadcrumbButtonHeight);
