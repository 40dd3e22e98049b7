import { isExternalStorePaymentMethod } from '../../model/commerce/externalStores';
import { PurchaseFlowType } from '../../platform/appConfig';
import { BuildPlatform } from '../../platform/buildPlatform';
import { platform } from '../../platform/flags';
import { getPlatformFeatures } from '../../platform/platformFeatures';

/** The launcher is missing: it comes with the device, not from a store. */
const STORE_PLATFORMS: readonly BuildPlatform[] = [
  BuildPlatform.IOS,
  BuildPlatform.Android,
  BuildPlatform.TVOS,
  BuildPlatform.AndroidTV,
  BuildPlatform.AmazonFireTV,
];

function listsStoreMethod(buildPlatform: BuildPlatform): boolean {
  return getPlatformFeatures(buildPlatform).PaymentMethods?.some(isExternalStorePaymentMethod) ?? false;
}

/** This platform has an app store that can sell, or the build has one that pretends. */
export const isIAPSupported = STORE_PLATFORMS.includes(platform) || Boolean(import.meta.env.VITE_SCRIPTED_STORE);

/** This build sells through that store. */
export const isIAPEnabled =
  isIAPSupported && getPlatformFeatures().Purchase === PurchaseFlowType.Full && listsStoreMethod(platform);

/** The viewer could pay on another device. */
export const isIAPAvailableOnAnyPlatform = STORE_PLATFORMS.some(listsStoreMethod);
