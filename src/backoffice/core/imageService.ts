import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { DynamicImageService } from '../../model/pictures/DynamicImageService';
import { ImageFormats } from '../../model/pictures/ImageFormats';
import { platformServices } from '../../platform/platformServices';

/**
 * A back office with a service of its own names that as the default. The source format is delivered until the device
 * has told which lighter one it decodes.
 */
export function createImageService(defaultUrl = ''): DynamicImageService {
  const { ImageServiceURL, ImageServiceSecurityKey } = mw.configuration.environment;
  const service = new DynamicImageService(ImageServiceURL || defaultUrl, { securityKey: ImageServiceSecurityKey });
  platformServices.display.getImageFormatsSupported().then(
    ({ webp, avif }) => {
      if (webp || avif) service.setImageFormat(webp ? ImageFormats.WEBP : ImageFormats.AVIF);
    },
    (error) => Log.warn('DynamicImageService', 'The image formats of the device are unknown', error),
  );
  return service;
}
