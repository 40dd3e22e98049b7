import type { Ref } from 'react';
import { memo, useImperativeHandle, useState } from 'react';
import { useChangeEffect } from '../../../ui/foundation/hooks/useChangeEffect';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { useOnAppear } from '../../../ui/foundation/navigation/useOnAppear';
import { ViewMode } from '../../../ui/frame/navigation/ViewMode';
import { ChannelsPage } from './ChannelsPage';
import { GuidePanel } from './GuidePanel';

export interface TvBottomOverlayHandle {
  scrollToEpgPage(): void;
}

interface TvBottomOverlayProps {
  /** What it shows at first, after a change, and after each return to the screen. */
  readonly page?: ViewMode;
  readonly ref?: Ref<TvBottomOverlayHandle>;
}

/** A phone's panel below the picture: all channels, the programmes of the one that is on, and the guide. */
export const TvBottomOverlay = memo(function TvBottomOverlay({
  page = ViewMode.ChannelsGrid,
  ref,
}: TvBottomOverlayProps) {
  const [shownPage, setShownPage] = useState(page);
  const scrollToEpgPage = useFunction(() => setShownPage(ViewMode.Epg));
  useImperativeHandle(ref, () => ({ scrollToEpgPage }), [scrollToEpgPage]);
  useOnAppear(() => setShownPage(page));
  useChangeEffect(() => setShownPage(page), [page]);
  return <GuidePanel>{shownPage === ViewMode.ChannelsGrid && <ChannelsPage bottomSpace={0} />}</GuidePanel>;
});
