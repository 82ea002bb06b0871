import { loadNativePlugin, nativeApp, type PluginListener } from '../device/nativeBridge';

/** What the Android wrapper lets the app ask the phone. Nothing here throws. */

interface PushEvents {
  registration: { value?: string };
  registrationError: { error?: string };
  /** A tap on a notification or on one of its buttons. */
  pushNotificationActionPerformed: { notification?: { data?: { url?: string } } };
}

interface PushPlugin {
  checkPermissions(): Promise<{ receive?: string } | undefined>;
  requestPermissions(): Promise<{ receive?: string } | undefined>;
  createChannel(channel: object): Promise<unknown>;
  /** The answer comes later, as one of the registration events. */
  register(): Promise<unknown>;
  unregister(): Promise<unknown>;
  addListener<Name extends keyof PushEvents>(
    event: Name,
    onEvent: (event: PushEvents[Name]) => void,
  ): PluginListener | Promise<PluginListener>;
}

interface ToolsPlugin {
  qpButtons(): Promise<{ ok?: boolean }>;
  openNotificationSettings(): Promise<unknown>;
  batteryStatus(): Promise<{ ignoring?: boolean }>;
  requestIgnoreBattery(): Promise<unknown>;
}

interface AppInfoPlugin {
  getInfo(): Promise<{ build?: string | number }>;
}

export const pushPlugin = (): PushPlugin | null => loadNativePlugin('PushNotifications');

export const toolsPlugin = (): ToolsPlugin | null => loadNativePlugin('NativeTools');

/** Asks the wrapper's own tools; after any failure, and in browsers, the answer is `otherwise`. */
const askTools = async <T>(ask: (tools: ToolsPlugin) => Promise<T>, otherwise: T): Promise<T> => {
  try {
    const tools = nativeApp() ? toolsPlugin() : null;
    return tools ? await ask(tools) : otherwise;
  } catch {
    return otherwise;
  }
};

const done = async (call: Promise<unknown>): Promise<boolean> => {
  await call;
  return true;
};

/** Whether notifications can carry the three buttons of a quick prediction. */
export const buttonsSupported = (): Promise<boolean> =>
  askTools(async tools => (await tools.qpButtons())?.ok === true, false);

/** Opens the phone's own page for the app's notifications. */
export const openNotificationSettings = (): Promise<boolean> =>
  askTools(tools => done(tools.openNotificationSettings()), false);

interface BatteryStatus {
  /** Whether the phone answered at all. */
  ok: boolean;
  /** The app is exempt from battery saving. */
  ignoring?: boolean;
}

export const batteryStatus = (): Promise<BatteryStatus> =>
  askTools<BatteryStatus>(
    async tools => ({ ok: true, ignoring: (await tools.batteryStatus())?.ignoring === true }),
    { ok: false },
  );

/** Asks the person to exempt the app from battery saving. */
export const askBattery = (): Promise<boolean> =>
  askTools(tools => done(tools.requestIgnoreBattery()), false);

/** The build number of the installed wrapper. */
export const installedBuild = async (): Promise<string | null> => {
  try {
    const app = nativeApp() ? loadNativePlugin<AppInfoPlugin>('App') : null;
    const build = (await app?.getInfo())?.build;
    return build ? String(build) : null;
  } catch {
    return null;
  }
};

export const checkNativePermission = async (): Promise<string> => {
  try {
    return (await pushPlugin()?.checkPermissions())?.receive ?? 'prompt';
  } catch {
    return 'prompt';
  }
};

export const nativePermission = async (): Promise<string> =>
  pushPlugin() ? checkNativePermission() : 'unsupported';
