import type { Ref } from 'react';
import { memo, useImperativeHandle, useState } from 'react';
import { isTablet } from '../../../platform/flags';
import { useChangeEffect } from '../../../ui/foundation/hooks/useChangeEffect';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { useScreenOrientation } from '../../../ui/foundation/hooks/useScreenOrientation';
import { useOnAppear } from '../../../ui/foundation/navigation/useOnAppear';
import { ViewMode } from '../../../ui/frame/navigation/ViewMode';
import { NowContext, useBeat } from '../../browse/now';
import { useTelevision } from '../Television';
import { TabletOneChannelEpg } from './TabletOneChannelEpg';
import { TvBottomOverlay } from './TvBottomOverlay';
import { useDatePickerInfo } from './useDatePickerInfo';

export interface TvPanelHandle {
  scrollToEpgPage(): void;
}

interface TvPanelProps {
  /** What it shows at first, after a change, and after each return to the screen. */
  readonly page?: ViewMode;
  /** That of the screen by default. */
  readonly width?: number;
  readonly ref?: Ref<TvPanelHandle>;
}

/** The panel beside the picture, or below it. */
export const TvPanel = memo(function TvPanel(props: TvPanelProps) {
  return (
    <NowContext value={useBeat()}>
      <TurnedPanel {...props} />
    </NowContext>
  );
});

/** A turn of the device changes the form, and leaves what the viewer has chosen. */
const TurnedPanel = memo(function TurnedPanel({ page = ViewMode.ChannelsGrid, width, ref }: TvPanelProps) {
  const { isLandscape } = useScreenOrientation();
  const days = useDatePickerInfo(useTelevision().currentEvent);
  const [chosenPage, setPage] = useState(page);
  const [guideTimeMs, setGuideTimeMs] = useState<number>();

  const scrollToEpgPage = useFunction(() => setPage(ViewMode.Epg));
  useImperativeHandle(ref, () => ({ scrollToEpgPage }), [scrollToEpgPage]);
  useOnAppear(() => {
    setPage(page);
    setGuideTimeMs(undefined);
  });
  useChangeEffect(() => setPage(page), [page]);

  if (isTablet && isLandscape) return <TabletOneChannelEpg days={days} />;
  return (
    <TvBottomOverlay
      page={chosenPage}
      onPageChange={setPage}
      days={days}
      guideTimeMs={guideTimeMs}
      onGuideTimeChange={setGuideTimeMs}
      width={width}
    />
  );
});
