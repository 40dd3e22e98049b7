/*
 * Creates a DynamicImageService that is returned at once and may switch its image format later,
 * when the device has answered.
 */
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { removeTrailingSlash } from '../../core/url';
import { DynamicImageService } from '../../model/pictures/DynamicImageService';
import { ImageFormats } from '../../model/pictures/ImageFormats';
import { platformServices } from '../../platform/platformServices';
import { Vrx8Service } from '../transport/protocol/paths';

/** It delivers the source format until the device has told which lighter one it decodes. */
export function createImageService(): DynamicImageService {
  const { BOURL, ImageServiceURL, ImageServiceSecurityKey } = mw.configuration.environment;
  // A configured image server wins. Otherwise the path is added to BOURL, whose trailing slash
  // goes first so that there aren't two.
  const serverUrl = ImageServiceURL || (BOURL && `${removeTrailingSlash(BOURL)}/${Vrx8Service.DynamicImageService}`);
  const service = new DynamicImageService(serverUrl, { securityKey: ImageServiceSecurityKey });
  platformServices.display.getImageFormatsSupported().then(
    ({ webp, avif }) => {
      // WebP wins when the device supports both; with neither, no format is set.
      if (webp || avif) service.setImageFormat(webp ? ImageFormats.WEBP : ImageFormats.AVIF);
    },
    (error) => Log.warn('DynamicImageService', 'The image formats of the device are unknown', error),
  );
  return service;
}
