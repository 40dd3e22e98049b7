/*
 * Shows 300 channels for one day in Planby's guide and adds the key handling itself. The focus is
 * a row and a point in time kept outside React. A key changes it, tells the subscribed programmes,
 * and then scrolls the library's box so that the newly focused programme comes into view.
 */
import {
  Epg,
  Layout,
  ProgramBox,
  ProgramContent,
  ProgramFlex,
  ProgramStack,
  ProgramTitle,
  useEpg,
  useProgram,
} from 'planby';
import { useEffect, useSyncExternalStore } from 'react';
import { createRoot } from 'react-dom/client';
import type { SampleProgramme } from '../../src/devtools/gallery/timetable';
import { createTimetable } from '../../src/devtools/gallery/timetable';

const HOUR_MS = 3_600_000;
const DAY_MS = 24 * HOUR_MS;
const ROW_HEIGHT = 53;
const HOUR_WIDTH = 400;
const SIDEBAR_WIDTH = 213;
/** That of the client's grid, which stands below other things. */
const HEIGHT = 410;
const GAP_MS = HOUR_MS / 2;

// The library shows one day, from midnight on.
const startMs = Date.now() - (Date.now() % DAY_MS);

const rows: SampleProgramme[][] = Array.from({ length: 300 }, (_, channel) => createTimetable(channel, startMs));
const logo =
  'data:image/svg+xml,<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 4 4"><circle cx="2" cy="2" r="2"/></svg>';
const channels = rows.map((_, channel) => ({ uuid: String(channel), logo }));
/**
 * Nineteen characters reach as far as the seconds and leave out the fraction and the `Z`.
 */
const toText = (timeMs: number) => new Date(timeMs).toISOString().slice(0, 19);
const epg = rows.flatMap((programmes, channel) =>
  programmes.map(({ id, name, ...time }) => ({
    id,
    channelUuid: String(channel),
    title: name,
    description: '',
    image: '',
    since: toText(time.startMs),
    till: toText(time.endMs),
  })),
);

/** Only the two programmes that change render. */
const focus = { row: 1, timeMs: startMs, keys: 0 };
const listeners = new Set<() => void>();
const subscribe = (listener: () => void) => {
  listeners.add(listener);
  return () => listeners.delete(listener);
};
/**
 * The first programme that ends after the focused time, which relies on each row being in order of
 * time. Moving down keeps the time, so it finds what is on at that moment in the next row.
 */
const findFocused = () => rows[focus.row]?.find((programme) => programme.endMs > focus.timeMs);

function Programme({ program, ...rest }: Parameters<typeof useProgram>[0]) {
  const { styles } = useProgram({ program, ...rest });
  // React compares this boolean with the previous one, so a programme whose answer stays the same
  // isn't rendered for the key.
  const isFocused = useSyncExternalStore(subscribe, () => findFocused()?.id === program.data.id);
  return (
    <ProgramBox
      width={styles.width}
      style={styles.position}
      {...(isFocused && { 'data-focused': 'true', 'data-testid': `tile_${focus.keys}` })}
    >
      <ProgramContent width={styles.width} isLive={false}>
        <ProgramFlex>
          <ProgramStack>
            <ProgramTitle>{program.data.title}</ProgramTitle>
          </ProgramStack>
        </ProgramFlex>
      </ProgramContent>
    </ProgramBox>
  );
}

function Guide() {
  const { getEpgProps, getLayoutProps } = useEpg({
    channels,
    epg,
    startDate: toText(startMs),
    endDate: toText(startMs + DAY_MS - 1),
    dayWidth: 24 * HOUR_WIDTH,
    sidebarWidth: SIDEBAR_WIDTH,
    itemHeight: ROW_HEIGHT,
    globalStyles: ' ',
    // Without these it measures itself, which it can only do on React 19.
    width: innerWidth,
    height: HEIGHT,
  });
  useEffect(() => {
    const onKeyDown = ({ key }: KeyboardEvent) => {
      const focused = findFocused();
      const box = document.querySelector('[data-testid=content]')?.parentElement;
      if (!focused || !box) return;
      // A programme that ends exactly at the focused time no longer counts, so its own end leads
      // to the next one.
      if (key === 'ArrowRight') focus.timeMs = focused.endMs;
      if (key === 'ArrowDown') focus.row++;
      focus.keys++;
      // Must follow the changes to `focus`, because the listeners make React read it again.
      for (const listener of listeners) listener();
      const next = findFocused();
      if (!next) return;
      // Leaves half an hour, 200 pixels, free after the programme. On a screen 1280 wide, an end
      // at three hours gives 1400 + 213 - 1280 = 333, while an end at two hours gives -67 and
      // scrolls nothing.
      const right = ((next.endMs + GAP_MS - startMs) / HOUR_MS) * HOUR_WIDTH + SIDEBAR_WIDTH - innerWidth;
      if (key === 'ArrowRight' && right > box.scrollLeft) box.scrollLeft = right;
      // Row 3 gives 318 - 410 + 60 = -32 and row 4 gives 21, so scrolling starts at row 4.
      const bottom = (focus.row + 3) * ROW_HEIGHT - HEIGHT + 60;
      if (bottom > box.scrollTop) box.scrollTop = bottom;
    };
    addEventListener('keydown', onKeyDown);
    return () => removeEventListener('keydown', onKeyDown);
  }, []);
  return (
    <div style={{ width: innerWidth, height: HEIGHT }}>
      <Epg {...getEpgProps()}>
        <Layout
          {...getLayoutProps()}
          renderProgram={({ program, ...rest }) => <Programme key={program.data.id} program={program} {...rest} />}
        />
      </Epg>
    </div>
  );
}

createRoot(document.getElementById('root') as Element).render(<Guide />);
