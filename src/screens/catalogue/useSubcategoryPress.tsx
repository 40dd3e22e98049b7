import { useState } from 'react';
import type { Menu } from '../../cms/Menu';
import { mw } from '../../core/mw';
import { useTranslation } from '../../i18n/useTranslation';
import { openVodCategory } from '../../ui/frame/navigation/destinations';
import { useNavigation } from '../../ui/frame/navigation/useNavigation';
import { LazyInfoPopup } from '../../ui/kit/modal/lazyPopups';

/** Opens a subcategory, but for one that takes a PIN, which nothing can ask for yet. The screen draws the popup. */
export function useSubcategoryPress() {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const [refused, setRefused] = useState<Menu>();
  const onSubcategoryPress = (category: Menu) => {
    if (category.isAdult && isAdultContentProtected()) setRefused(category);
    else openVodCategory(navigation, category);
  };
  const popup = refused && (
    <LazyInfoPopup
      visible
      title={refused.title}
      message={t('home.notSupported')}
      onClose={() => setRefused(undefined)}
    />
  );
  return { onSubcategoryPress, popup };
}

function isAdultContentProtected(): boolean {
  const profile = mw.customer.currentProfile;
  if (!profile) return false;
  return profile.isPCEnabled ? profile.showAdultContent : profile.protectAdultContent;
}
