import { mw } from '../../core/mw';
import { isMobile } from '../../platform/flags';
import { dimensions } from '../../ui/foundation/dimensions';
import { useAsyncRequest } from '../../ui/foundation/hooks/useAsyncRequest';
import { TextType } from '../../ui/foundation/text/TextType';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { consentLinkStyle, openConsentLink } from '../../ui/frame/consentLinks';
import { RichText } from '../../ui/kit/text/RichText';

const { margins, popup } = dimensions;

const styles = createStyles({
  // On a tablet the dialog is as wide as the screen.
  terms: {
    width: '100%',
    maxWidth: isMobile ? popup.width : undefined,
    alignSelf: 'center',
    marginVertical: margins.large,
  },
});

interface Props {
  readonly loadTerms?: () => Promise<string | null>;
  /** In place of terms that the operator doesn't have. */
  readonly standardTerms?: string;
}

/** The operator's, and nothing where there are none. */
export function PurchaseTerms({ loadTerms = mw.cms.getPurchaseTermsDefinition, standardTerms }: Props) {
  const { data, isLoading } = useAsyncRequest(loadTerms);
  return (
    <RichText
      htmlContent={data || (isLoading ? undefined : standardTerms)}
      textType={TextType.Callout}
      linkStyle={consentLinkStyle}
      containerStyle={styles.terms}
      onLinkPress={openConsentLink}
    />
  );
}
