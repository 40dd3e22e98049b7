import type { ReactNode } from 'react';
import { isBigScreen } from '../../../platform/flags';
import { dimensions } from '../../foundation/dimensions';
import type { StyleProp } from '../../foundation/elements/style';
import { View } from '../../foundation/elements/View';
import { laterDimensions } from '../../foundation/laterDimensions';
import { TextType } from '../../foundation/text/TextType';
import { createStyles } from '../../foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../foundation/theme/StylesUpdater';
import { ZorvanSvg } from '../icon/ZorvanSvg';
import { ZorvanText } from '../text/ZorvanText';

export interface FormResultProps {
  /** An SVG document. */
  readonly image?: string;
  /** Where much stands below. */
  readonly imageWidth?: number;
  readonly title: string;
  readonly message?: string;
  /** Between the image and the title. */
  readonly confirmComponent?: ReactNode;
  readonly style?: StyleProp;
  readonly children?: ReactNode;
}

const FULL_WIDTH = { width: '100%' };

const stylesUpdater = new LaterStylesUpdater(({ registration }) =>
  createStyles({
    image: { maxWidth: '100%', alignSelf: 'center' },
    text: { color: registration.accountActivation.title, textAlign: 'center' },
    belowImage: { marginTop: dimensions.margins.large },
    message: { marginTop: dimensions.margins.small },
  }),
);

/** How a form has ended, in a picture and a few words. */
export function FormResult({
  image,
  imageWidth = laterDimensions.registration.imageWidth,
  title,
  message,
  confirmComponent,
  style,
  children,
}: FormResultProps) {
  const styles = useStyles(stylesUpdater);
  return (
    <View style={style}>
      <View style={[styles.image, { width: imageWidth }]}>
        {image ? <ZorvanSvg svg={image} style={FULL_WIDTH} /> : null}
      </View>
      {confirmComponent}
      <ZorvanText
        textType={isBigScreen ? TextType.Headline : TextType.SubheadMedium}
        style={[styles.text, !confirmComponent && styles.belowImage]}
      >
        {title}
      </ZorvanText>
      {message ? (
        <ZorvanText textType={TextType.FormResultMessage} style={[styles.text, styles.message]}>
          {message}
        </ZorvanText>
      ) : null}
      {children}
    </View>
  );
}
