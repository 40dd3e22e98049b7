/*
 * Lays out labelled examples for a story: a wrapping row holds them, and each example puts its
 * label above its content. Neither component keeps state, so what is shown follows from the props
 * alone.
 */
import type { ReactNode } from 'react';
import { dimensions } from '../../ui/foundation/dimensions';
import { View } from '../../ui/foundation/elements/View';
import { TextType } from '../../ui/foundation/text/TextType';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { ZorvanText } from '../../ui/kit/text/ZorvanText';

const { margins, opacity } = dimensions;

/**
 * The limit of 100% keeps a specimen with a large `width` from growing wider than the row.
 */
const styles = createStyles({
  specimens: { flexDirection: 'row', flexWrap: 'wrap', padding: margins.large },
  specimen: { maxWidth: '100%', padding: margins.large },
  label: { marginBottom: margins.small, opacity: opacity.high },
});

/** Sets specimens side by side, in as many lines as they need. */
export function Specimens({ children }: { readonly children: ReactNode }) {
  return <View style={styles.specimens}>{children}</View>;
}

/** One state of a component, under its name. */
export function Specimen(props: { readonly label: string; readonly width?: number; readonly children: ReactNode }) {
  // Without a `width` the style holds undefined, and the content decides the width up to that
  // limit.
  return (
    <View style={[styles.specimen, { width: props.width }]}>
      <ZorvanText textType={TextType.TileInfo} style={styles.label}>
        {props.label}
      </ZorvanText>
      {props.children}
    </View>
  );
}
