/** The parts of what the Android wrapper puts on the window that the app uses. */
interface NativeBridge {
  isNativePlatform?(): boolean;
  Plugins?: Record<string, unknown>;
  registerPlugin?(name: string): unknown;
}

/** The wrapper's answer to `addListener`. */
export interface PluginListener {
  remove(): unknown;
}

const findBridge = (): NativeBridge | null =>
  (globalThis as { Capacitor?: NativeBridge }).Capacitor ?? null;

/** Whether the page runs inside the Android wrapper. */
export const nativeApp = (): boolean => {
  try {
    return findBridge()?.isNativePlatform?.() === true;
  } catch {
    return false;
  }
};

let cachedFor: NativeBridge | null = null;
const pluginCache = new Map<string, unknown>();

/**
 * A plugin of the wrapper, or null. `P` says which of its calls the caller relies on; an older
 * wrapper may lack some, so every call is guarded. Never await the plugin itself: it has a method for any
 * name, even `then`, and the wait would never end.
 */
export const loadNativePlugin = <P extends object>(name: string): P | null => {
  try {
    const bridge = findBridge();
    if (bridge !== cachedFor) pluginCache.clear();
    cachedFor = bridge;
    if (!pluginCache.has(name)) {
      pluginCache.set(name, bridge?.Plugins?.[name] ?? bridge?.registerPlugin?.(name) ?? null);
    }
    return pluginCache.get(name) as P | null;
  } catch {
    return null;
  }
};
