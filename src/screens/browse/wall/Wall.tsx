import { memo, useCallback, useLayoutEffect, useRef, useState, useSyncExternalStore } from 'react';
import { useTranslation } from '../../../i18n/useTranslation';
import type { Size } from '../../../model/pictures/Picture';
import { isMouseAvailable } from '../../../platform/flags';
import { dimensions } from '../../../ui/foundation/dimensions';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { useRtl } from '../../../ui/foundation/hooks/useRtl';
import { useFocusLeaf } from '../../../ui/kit/focus/useFocusLeaf';
import { Icon } from '../../../ui/kit/icon/Icon';
import { IconType } from '../../../ui/kit/icon/IconType';
import { Direction } from '../../../ui/kit/input/nativeActions';
import { useBackPressCapture } from '../../../ui/kit/input/useBackPressCapture';
import type { SwimlanesProps } from '../data/Swimlane';
import { IsWatchedContext } from '../tiles/FadingPicture';
import { SwimlaneTiles } from '../tiles/SwimlaneTiles';
import { useWallPointer } from './useWallPointer';
import type { MountedRow, WallListener } from './WallController';
import { WallController } from './WallController';
import type { WallPainter } from './WallPainter';
import './wall.css';

type WallProps = SwimlanesProps & WallListener & Size;

/** The rows of a big screen: one leaf of the focus engine, which takes the focus when it appears. */
export const Wall = memo(function Wall(props: WallProps) {
  const { swimlanes, width, height } = props;
  const isRtl = useRtl();
  const view = useRef<HTMLDivElement>(null);
  const getListener = useFunction(() => props);
  const [controller] = useState(() => new WallController(getListener));
  const rows = useSyncExternalStore(controller.onChange, controller.getMountedRows);
  const { painter } = controller;

  const leaf = useFocusLeaf(view, {
    focusPriority: 1,
    onFocusChange: (hasFocus) => controller.setHasFocus(hasFocus),
    onArrow: (direction, isRepeat) =>
      // Only a single press upwards leaves the wall: a held key stops at its first row.
      controller.move(direction, isRepeat) || isRepeat || direction !== Direction.Up,
    onPress: () => controller.press(),
  });
  const pointer = useWallPointer(controller, leaf, props.onHover);
  // The press goes on: from wherever the viewer is, one Back leads to the top menu.
  useBackPressCapture(() => {
    if (controller.hasFocus) controller.resetFocus();
    return false;
  });

  useLayoutEffect(() => {
    controller.setLayout(swimlanes, { width, height, isRtl, inset: dimensions.screen.container.paddingHorizontal });
  }, [controller, swimlanes, width, height, isRtl]);
  useLayoutEffect(() => controller.paint());
  useLayoutEffect(() => {
    leaf.forceFocus();
    return () => controller.stop();
  }, [controller, leaf]);

  return (
    <div ref={view} className="wall" style={{ width, height }} {...pointer}>
      <div ref={painter.refs.stack} className="wall-stack">
        <IsWatchedContext value={controller.isWatched}>
          {rows.map((row) => (
            <WallRow key={row.swimlane.id} painter={painter} {...row} />
          ))}
        </IsWatchedContext>
      </div>
      <div ref={painter.refs.cursor} className="wall-cursor">
        <div ref={painter.refs.ring} className="wall-ring" />
        {isMouseAvailable && <PagingArrows controller={controller} />}
      </div>
    </div>
  );
});

const WallRow = memo(function WallRow({ painter, top, ...tiles }: MountedRow & { readonly painter: WallPainter }) {
  const { id, title } = tiles.swimlane;
  const stripRef = useCallback((strip: HTMLElement | null) => painter.setStrip(id, strip), [painter, id]);
  return (
    <div className="wall-row" style={{ top }} data-row={id}>
      <h2 className="swimlane-title one-line" dir="auto">
        {title}
      </h2>
      <div ref={stripRef} className="wall-strip">
        <SwimlaneTiles {...tiles} />
      </div>
    </div>
  );
});

const PagingArrows = memo(function PagingArrows({ controller }: { readonly controller: WallController }) {
  const { t } = useTranslation();
  const renderArrow = (name: 'previous' | 'next', step: 1 | -1, icon: IconType) => (
    <button
      ref={controller.painter.refs[name]}
      type="button"
      className={`wall-arrow wall-arrow-${name}`}
      tabIndex={-1}
      aria-label={t(`swimlane.${name}`)}
      onClick={() => controller.page(step)}
    >
      <Icon type={icon} size={dimensions.icon.large} />
    </button>
  );
  return (
    <>
      {renderArrow('previous', -1, IconType.NavArrowLeft)}
      {renderArrow('next', 1, IconType.NavArrowRight)}
    </>
  );
});
