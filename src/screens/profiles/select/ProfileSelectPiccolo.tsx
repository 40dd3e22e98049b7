import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import { dimensions } from '../../../ui/foundation/dimensions';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { IconType } from '../../../ui/kit/icon/IconType';
import { ModalSelect } from '../../../ui/kit/modal/selection/ModalSelect';
import type { ProfileSelectFormProps } from './ProfileChooser';
import { ProfilePicture } from './ProfileTile';
import { getProfileSwitcherLabel } from './profileChoices';
import { SettingsLogoutButton } from './SettingsLogoutButton';

const { margins, inputs, icon } = dimensions;

const styles = createStyles({
  largeOption: { marginVertical: margins.medium },
  logout: { width: inputs.width.settings, maxWidth: '100%', alignSelf: 'center', padding: margins.large },
});

export function ProfileSelectPiccolo({
  currentProfile,
  profiles,
  onSelect,
  onClose,
  ...props
}: ProfileSelectFormProps) {
  const { t } = useTranslation();
  const { markCurrent = true, preventClosingOnBack, onLogout } = props;
  // The question that a start asks has the whole screen to itself.
  const pictureSize = props.fullscreen ? icon.xxLarge + margins.large : icon.large;
  const renderPicture = (id: string) => {
    const profile = mw.customer.getCachedProfileById(id);
    return profile && <ProfilePicture profile={profile} size={pictureSize} />;
  };
  return (
    <ModalSelect
      title={props.title ?? t('common.switchProfile')}
      options={profiles.map((profile) => ({
        key: profile.id,
        value: profile.id,
        label: getProfileSwitcherLabel(t, profile),
        style: props.fullscreen && styles.largeOption,
      }))}
      value={currentProfile?.id}
      selectedOptionIcon={markCurrent && currentProfile ? IconType.Check : undefined}
      renderOptionIcon={renderPicture}
      fullscreen={props.fullscreen}
      swipeable={!props.fullscreen && !preventClosingOnBack}
      preventClosingOnBack={preventClosingOnBack}
      layerPriority={props.layerPriority}
      bottomSection={onLogout && <SettingsLogoutButton onPress={onLogout} style={styles.logout} />}
      onChange={onSelect}
      onClose={onClose}
    />
  );
}
