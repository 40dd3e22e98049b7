import type { Component } from '../../../cms/Page';
import { useTranslation } from '../../../i18n/useTranslation';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { useLazyMemo } from '../../../ui/foundation/hooks/useLazyMemo';
import { useNavigation } from '../../../ui/frame/navigation/useNavigation';
import type { GetLimit, ShowAllAction, ShowAllContext, VisibilityLimit } from './showAll';
import { createShowAllAction, createVisibilityLimits } from './showAll';

function useShowAllContext(): ShowAllContext {
  return { navigation: useNavigation(), label: useTranslation().t('common.showAll') };
}

export function useShowAllActionCreator(): (component: Component) => ShowAllAction {
  const context = useShowAllContext();
  return useFunction((component: Component) => createShowAllAction(context, component));
}

export function useCreateDefaultVisibilityLimits(): (component: Component, getLimit?: GetLimit) => VisibilityLimit[] {
  const context = useShowAllContext();
  return useFunction((component: Component, getLimit?: GetLimit) =>
    createVisibilityLimits(context, component, getLimit),
  );
}

export function useDefaultVisibilityLimits(component: Component, getLimit?: GetLimit): readonly VisibilityLimit[] {
  const context = useShowAllContext();
  return useLazyMemo(() => createVisibilityLimits(context, component, getLimit), [component, getLimit, context.label]);
}
