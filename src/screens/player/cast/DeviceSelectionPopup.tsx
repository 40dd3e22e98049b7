import { useEffect } from 'react';
import { Log } from '../../../core/log';
import { useTranslation } from '../../../i18n/useTranslation';
import type { CastDevice } from '../../../platform/cast';
import { dimensions } from '../../../ui/foundation/dimensions';
import { Icon } from '../../../ui/kit/icon/Icon';
import { IconType } from '../../../ui/kit/icon/IconType';
import { ModalSelect } from '../../../ui/kit/modal/selection/ModalSelect';

interface Props {
  readonly devices: readonly CastDevice[];
  readonly onClose: () => void;
  readonly onDeviceChanged: (device: CastDevice) => void;
}

export function DeviceSelectionPopup({ devices, onClose, onDeviceChanged }: Props) {
  const { t } = useTranslation();
  useEffect(() => {
    for (const { id, name } of devices) if (!name) Log.error('DeviceSelectionPopup', 'Cast Device', id, 'with no name');
  }, [devices]);
  return (
    <ModalSelect
      title={t('chromecast.deviceSelectionPopup.title')}
      options={devices
        .filter(({ name }) => name)
        .map((device) => ({ key: device.id, value: device, label: device.name }))}
      renderOptionIcon={() => <Icon type={IconType.Cast} size={dimensions.icon.small} />}
      onChange={onDeviceChanged}
      onClose={onClose}
    />
  );
}
