/*
 * Plays one generated video through a named portal whose target changes with each press of Move.
 * The press count modulo three picks the place: 0 is small, 1 large, 2 nowhere, and 3 small again.
 */
import { useEffect, useRef, useState } from 'react';
import { View } from '../../../ui/foundation/elements/View';
import { ZorvanButton } from '../../../ui/kit/buttons/ZorvanButton';
import { BlackPortal, WhitePortal } from '../../../ui/kit/modal/portals/namedPortals';
import { defineStories } from '../defineStories';
import { Specimen, Specimens } from '../Specimen';

/**
 * Keys serve as portal names as well as labels. Height is half the width, so the boxes are 120 by
 * 60 and 280 by 140.
 */
const WIDTHS = { small: 120, large: 280 };
/** The last one has no outlet. */
const PLACES = [...Object.keys(WIDTHS), 'nowhere'];

function Video() {
  const video = useRef<HTMLVideoElement>(null);
  // The canvas is never added to the page; its captured stream feeds the video. The empty
  // dependency list ties canvas and timer to one mount.
  useEffect(() => {
    const canvas = document.createElement('canvas');
    if (video.current) video.current.srcObject = canvas.captureStream();
    const paint = () => {
      const context = canvas.getContext('2d');
      // The hue turns 50 degrees a second, a full circle in 7.2 seconds; at 3600 ms it is 180.
      if (context) context.fillStyle = `hsl(${performance.now() / 20}, 60%, 50%)`;
      context?.fillRect(0, 0, canvas.width, canvas.height);
    };
    const timer = setInterval(paint, 100);
    // Without this the timer would go on painting after the video has been unmounted.
    return () => clearInterval(timer);
  }, []);
  return <video ref={video} autoPlay muted playsInline width="100%" />;
}

function MovingVideo() {
  const [moves, setMoves] = useState(0);
  return (
    <Specimens>
      <ZorvanButton text="Move" onPress={() => setMoves(moves + 1)} />
      {Object.entries(WIDTHS).map(([name, width]) => (
        <Specimen key={name} label={name}>
          <View testID={name} style={{ width, height: width / 2 }}>
            <WhitePortal name={name} />
          </View>
        </Specimen>
      ))}
      <BlackPortal name={PLACES[moves % PLACES.length] ?? ''}>
        <Video />
      </BlackPortal>
    </Specimens>
  );
}

export default defineStories({ component: MovingVideo, args: {}, stories: { Default: {} } });
