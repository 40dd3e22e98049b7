import { useCallback } from 'react';
import type { Component } from '../../../cms/Page';
import { useTranslation } from '../../../i18n/useTranslation';
import { useNavigation } from '../../../ui/frame/navigation/useNavigation';
import type { FullList } from './showAll';
import { findFullList } from './showAll';

/** A new function in another language. */
export function useFullListFinder(): (component: Component) => FullList | undefined {
  const navigation = useNavigation();
  const label = useTranslation().t('common.showAll');
  return useCallback((component) => findFullList({ navigation, label }, component), [navigation, label]);
}
