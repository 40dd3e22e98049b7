import { brandName } from '../../../../packages/brand/brand';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { t } from '../../../i18n/i18n';
import type { ExternalLink } from '../../../model/media/Content';
import type { TitleObject } from '../../../model/media/TitleObject';
import { IconType } from '../../../ui/kit/icon/IconType';
import { askInDialog } from '../../../ui/kit/modal/askInDialog';
import { MoreActionsPopup } from '../../browse/popups/MoreActionsPopup';
import { offerAppStore } from '../../browse/popups/offerAppStore';

const TAG = 'MediaDetails';

/** Leads to the store where the device has nothing that opens the link. */
export async function openInOtherApp({ url, provider }: ExternalLink): Promise<void> {
  try {
    return await mw.system.openExternalLink(url);
  } catch (error) {
    Log.warn(TAG, `${provider} could not be opened`, error);
  }
  await offerAppStore(provider);
}

/** Asks which of the applications that have the title is to play it. This one, which comes first, does it by `play`. */
export async function chooseApp(title: TitleObject, play: () => void): Promise<void> {
  const contents = title.contents.filter((content) => content.isAllowed());
  const here = {
    key: 'here',
    text: t('deepLinking.watchOnCurrentApp', { appName: brandName }),
    icon: IconType.Play,
    start: play,
  };
  const others = contents.flatMap(({ externalLink: link }, index) =>
    link
      ? {
          key: `${index}`,
          text: link.provider || t('deepLinking.watchOn'),
          icon: IconType.Play,
          start: () => openInOtherApp(link),
        }
      : [],
  );
  const isHere = contents.some(({ externalLink }) => !externalLink);
  const chosen = await askInDialog<(() => unknown) | undefined>((answer) => (
    <MoreActionsPopup
      title={t('deepLinking.watchOn')}
      actions={(isHere ? [here, ...others] : others).map(({ start, ...way }) => ({
        ...way,
        onPress: () => answer(start),
      }))}
      onClose={() => answer(undefined)}
    />
  ));
  await chosen?.();
}
