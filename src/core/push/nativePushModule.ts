import { nativeApp } from '../device/nativeBridge';
import { tokenId } from './deviceIds';
import { pushOptedOut } from './deviceMarks';
import {
  askBattery,
  batteryStatus,
  buttonsSupported,
  installedBuild,
  nativePermission,
  openNotificationSettings,
} from './nativePhone';
import { nativeDisable, nativeEnable, nativeHeal, nativeStatus } from './nativePush';
import { initNative } from './notificationTaps';
import { PUSH_CHANGED, pushChanged } from './pushState';

/** Everything about alerts of the Android app, for those who load it as one module. */
export const nativePushModule = {
  PUSH_CHANGED,
  askBattery,
  batteryStatus,
  buttonsSupported,
  initNative,
  installedBuild,
  nativeApp,
  nativeDisable,
  nativeEnable,
  nativeHeal,
  nativePermission,
  nativeStatus,
  openNotificationSettings,
  pushChanged,
  pushOptedOut,
  tokenId,
};
