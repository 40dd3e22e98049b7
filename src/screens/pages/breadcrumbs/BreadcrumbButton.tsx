import type { Ref } from 'react';
import { memo, useImperativeHandle } from 'react';
import type { MenuLink } from '../../../cms/Menu';
import { isBigScreen } from '../../../platform/flags';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import type { ZorvanButtonProps } from '../../../ui/kit/buttons/ZorvanButton';
import { ZorvanButton } from '../../../ui/kit/buttons/ZorvanButton';
import { MouseAwareView } from '../../../ui/kit/input/MouseAwareView';
import { useHover } from '../../../ui/kit/input/useHover';
import { breadcrumbButtonTheme } from './breadcrumbDimensions';

export interface BreadcrumbCategory {
  readonly label: string;
  readonly children: readonly BreadcrumbCategory[];
  readonly inlineSubcategories: boolean;
  readonly isAdult: boolean;
  readonly page?: MenuLink;
}

export interface BreadcrumbButtonProps extends Omit<ZorvanButtonProps, 'onPress' | 'ref' | 'theme'> {
  readonly category: BreadcrumbCategory;
  readonly onPress?: (category: BreadcrumbCategory) => void;
  /** For a row that moves the focus itself, and hands OK on. */
  readonly ref?: Ref<{ onPress(): void }>;
}

/** Stands for one sub-category in the breadcrumbs row of a category page. */
export const BreadcrumbButton = memo(function BreadcrumbButton(props: BreadcrumbButtonProps) {
  const { category, onPress, staticallyFocused, ref, ...buttonProps } = props;
  const { hovered, onHoverStateChanged } = useHover();
  const press = useFunction(() => onPress?.(category));
  useImperativeHandle(ref, () => ({ onPress: press }), [press]);

  return (
    <MouseAwareView onHoverChange={onHoverStateChanged} onClick={press}>
      <ZorvanButton
        {...buttonProps}
        theme={breadcrumbButtonTheme}
        textFullWidth={isBigScreen}
        staticallyFocused={hovered || staticallyFocused}
        onPress={press}
      />
    </MouseAwareView>
  );
});

BreadcrumbButton.displayName = 'BreadcrumbButton';
