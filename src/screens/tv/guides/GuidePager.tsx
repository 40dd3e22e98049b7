import type { ReactNode } from 'react';
import { useState } from 'react';
import { humanCaseToSnakeCase } from '../../../core/snakeCase';
import type { TextKey } from '../../../i18n/textKeys';
import { useTranslation } from '../../../i18n/useTranslation';
import { dimensions } from '../../../ui/foundation/dimensions';
import { useRtlSign } from '../../../ui/foundation/hooks/useRtl';
import { ViewMode } from '../../../ui/frame/navigation/ViewMode';
import { Icon } from '../../../ui/kit/icon/Icon';
import { IconType } from '../../../ui/kit/icon/IconType';

const BUTTONS: Readonly<Record<ViewMode, readonly [text: TextKey, icon: IconType]>> = {
  [ViewMode.ChannelsGrid]: ['zapper.channels', IconType.Channels],
  [ViewMode.OneChannelEpg]: ['zapper.events', IconType.Events],
  [ViewMode.Epg]: ['zapper.tvGuide', IconType.EpgSidebar],
};

interface GuidePagerProps {
  readonly pages: readonly ViewMode[];
  readonly page: ViewMode;
  readonly onPageChange: (page: ViewMode) => void;
  readonly renderPage: (page: ViewMode) => ReactNode;
  /** Lies over the pages. */
  readonly children?: ReactNode;
}

/** Pages side by side, with a button for each. One is mounted at its first visit, and stays as it was left. */
export function GuidePager({ pages, page, onPageChange, renderPage, children }: GuidePagerProps) {
  const { t } = useTranslation();
  const [visited, setVisited] = useState([page]);
  if (!visited.includes(page)) setVisited([...visited, page]);
  const offset = -useRtlSign() * pages.indexOf(page) * 100;
  return (
    <>
      <div className="guide-tabs" role="tablist">
        {pages.map((mode) => {
          const [textKey, icon] = BUTTONS[mode];
          const text = t(textKey);
          return (
            <button
              key={mode}
              type="button"
              role="tab"
              className="guide-button guide-tab"
              aria-selected={mode === page}
              data-testid={`button_${humanCaseToSnakeCase(text)}`}
              onClick={() => onPageChange(mode)}
            >
              <Icon type={icon} size={dimensions.icon.xsmall} color="currentColor" />
              {text}
            </button>
          );
        })}
      </div>
      <div className="guide-pager">
        <div className="guide-pages" style={{ transform: `translateX(${offset}%)` }}>
          {pages.map((mode) => (
            <div key={mode} className="guide-pager-page" data-hidden={mode !== page}>
              {visited.includes(mode) && renderPage(mode)}
            </div>
          ))}
        </div>
        {children}
      </div>
    </>
  );
}
