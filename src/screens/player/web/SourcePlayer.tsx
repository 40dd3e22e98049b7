import { useContext, useMemo, useRef } from 'react';
import { isRecord } from '../../../core/wire';
import { useTranslation } from '../../../i18n/useTranslation';
import { deviceInfo } from '../../../platform/deviceInfo';
import { PlayerEvent } from '../../../playback/playerEvents';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { useEventListener } from '../../../ui/foundation/hooks/useEventListener';
import { laterDimensions } from '../../../ui/foundation/laterDimensions';
import { transparent } from '../../../ui/foundation/theme/color';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { constColors } from '../../../ui/foundation/theme/palette';
import { Icon } from '../../../ui/kit/icon/Icon';
import { IconType } from '../../../ui/kit/icon/IconType';
import type { SourceFrameProps } from './SourceFrame';
import type { SourceRegistry } from './SourceRegistry';
import { SourceContext } from './SourceRegistry';
import { SyncPlayer } from './SyncPlayer';

const frameStyle = {
  position: 'absolute',
  top: 0,
  left: 0,
  width: '100%',
  height: '100%',
  border: 0,
  // That of a page which names none. In a frame of another scheme it would get a white ground.
  colorScheme: 'light',
} as const;

const { circle } = laterDimensions.playerButton;

const styles = createStyles({
  controls: {
    ...circle,
    position: 'absolute',
    bottom: dimensions.margins.large,
    start: '50%',
    marginStart: -circle.width / 2,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: dimensions.radius.max,
    backgroundColor: transparent(constColors.black, dimensions.opacity.medium),
    cursor: 'pointer',
  },
});

/** Answers nothing for an address that is no page of the web. */
export function parsePageAddress(url: string, settings: Readonly<Record<string, string | undefined>>): URL | undefined {
  if (!/^https?:\/\/[^/]/i.test(url)) return undefined;
  const address = new URL(url);
  const query = Object.entries(settings)
    .filter(([, value]) => value)
    .map(([name, value = '']) => `${encodeURIComponent(name)}=${encodeURIComponent(value)}`);
  address.search = [address.search.slice(1), ...query].filter(Boolean).join('&');
  return address;
}

/** A transparent page over the picture, which hears of the playback and may act on it. */
export function SourcePlayer({ player, url, hideFrame, showControls }: SourceFrameProps) {
  const { t } = useTranslation();
  const frame = useRef<HTMLIFrameElement>(null);
  const registry = useContext(SourceContext);
  const syncPlayer = useMemo(() => new SyncPlayer(player), [player]);
  const address = useMemo(() => parsePageAddress(url, { appId: deviceInfo.getBundleId() }), [url]);

  // A page that has been led elsewhere is told nothing.
  const send = (message: unknown) => address && frame.current?.contentWindow?.postMessage(message, address.origin);
  const tell = (method: string, facts?: object) => send(JSON.stringify({ method, ...facts }));
  useEventListener('play', () => tell('play'), syncPlayer);
  useEventListener('pause', () => tell('pause'), syncPlayer);
  useEventListener('setCurrentTime', (time) => tell('setCurrentTime', { time }), syncPlayer);
  useEventListener('change', send, registry);

  useEventListener(PlayerEvent.BeforeParametersChanged, ({ playRate }) => syncPlayer.followPlayRate(playRate), player);
  useEventListener(PlayerEvent.ParametersChanged, ({ playRate }) => syncPlayer.followPlayRate(playRate), player);
  useEventListener(PlayerEvent.PositionChanged, ({ position }) => syncPlayer.followPosition(position), player);

  useEventListener(
    'message',
    ({ source, origin, data }) => {
      if (!source || source !== frame.current?.contentWindow || origin !== address?.origin) return;
      act(parseMessage(data), { syncPlayer, registry, hideFrame });
    },
    window,
  );

  if (!address) return null;
  return (
    <>
      {/* Without the right to lead the whole application elsewhere. */}
      <iframe
        ref={frame}
        title="overlay"
        src={address.href}
        sandbox="allow-scripts allow-same-origin"
        style={frameStyle}
      />
      {/* The page takes every press and, once it has been pressed, the keys too. */}
      {showControls && (
        <View
          testID="button_show_controls"
          role="button"
          aria-label={t('player.controls.show')}
          style={styles.controls}
          onClick={showControls}
        >
          <Icon type={IconType.SlimArrowUp} color={constColors.white} />
        </View>
      )}
    </>
  );
}

function parseMessage(data: unknown): Readonly<Record<string, unknown>> {
  try {
    const message: unknown = typeof data === 'string' ? JSON.parse(data) : undefined;
    return isRecord(message) ? message : {};
  } catch {
    return {};
  }
}

interface Subjects {
  readonly syncPlayer: SyncPlayer;
  readonly registry: SourceRegistry;
  readonly hideFrame?: () => void;
}

const asText = (value: unknown) => (typeof value === 'string' && value ? value : undefined);

function act(message: Readonly<Record<string, unknown>>, { syncPlayer, registry, hideFrame }: Subjects): void {
  const component = typeof message.id === 'string' ? registry.find(message.id) : undefined;
  const content = { url: asText(message.url), htmlContent: asText(message.htmlContent) };
  if (message.method === 'show' && (content.url || content.htmlContent)) component?.show(content);
  if (message.method === 'hide') component?.hide();
  if (message.method === 'play') syncPlayer.play();
  if (message.method === 'pause') syncPlayer.pause();
  if (message.method === 'click') hideFrame?.();
}
