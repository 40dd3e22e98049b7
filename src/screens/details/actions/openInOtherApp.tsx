import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { t } from '../../../i18n/i18n';
import type { ExternalLink } from '../../../model/media/Content';
import type { TitleObject } from '../../../model/media/TitleObject';
import { IconType } from '../../../ui/kit/icon/IconType';
import { askInDialog } from '../../../ui/kit/modal/askInDialog';
import { InfoPopup } from '../../../ui/kit/modal/InfoPopup';
import { MoreActionsPopup } from '../../browse/popups/MoreActionsPopup';

/** Says so where the device has nothing that opens the link. */
export async function openInOtherApp({ url, provider }: ExternalLink): Promise<void> {
  try {
    await mw.system.openExternalLink(url);
  } catch (error) {
    Log.warn('MediaDetails', `${provider} could not be opened`, error);
    await askInDialog((answer) => (
      <InfoPopup visible title={provider} message={t('deepLinking.error')} onClose={() => answer(undefined)} />
    ));
  }
}

/** Asks which of the applications that have the title is to play it. This one plays it with `play`. */
export async function chooseApp(title: TitleObject, play: () => void): Promise<void> {
  const links = title.contents.filter((content) => content.isAllowed()).map(({ externalLink }) => externalLink);
  const ways = links.map((link, index) => ({
    key: `${index}`,
    text: link ? link.provider || t('deepLinking.watchOn') : t('mediaDetails.watch'),
    icon: IconType.Play,
    start: link ? () => openInOtherApp(link) : play,
  }));
  const chosen = await askInDialog<(() => unknown) | undefined>((answer) => (
    <MoreActionsPopup
      title={t('deepLinking.watchOn')}
      actions={ways.map(({ start, ...way }) => ({ ...way, onPress: () => answer(start) }))}
      onClose={() => answer(undefined)}
    />
  ));
  await chosen?.();
}
