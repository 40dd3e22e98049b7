const FRAME_MS = 750;

/** From the corner outwards. */
const WAVES = ['M2 20h.01', 'M2 16a5 5 0 0 1 4 4', 'M2 12a9 9 0 0 1 8 8'];

/** The inside of an `Icon`: the cast symbol, whose waves light up in turn. The browser keeps the time. */
export function ChromecastConnectingIcon() {
  return (
    <>
      <path d="M2 8V6a2 2 0 0 1 2-2h16a2 2 0 0 1 2 2v12a2 2 0 0 1-2 2h-6" />
      {WAVES.map((wave) => (
        <path key={wave} d={wave}>
          <animate
            attributeName="opacity"
            calcMode="discrete"
            values={WAVES.map((lit) => (lit === wave ? 1 : 0.6)).join(';')}
            dur={`${WAVES.length * FRAME_MS}ms`}
            repeatCount="indefinite"
          />
        </path>
      ))}
    </>
  );
}
