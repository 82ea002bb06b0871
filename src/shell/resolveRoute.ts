import type { AppControls } from '../domain/app/appControls';
import { FEATURES, type Feature, pageSwitchedOff, type Viewer } from '../domain/app/pages';

/** A link may hold anything; what can't be decoded is taken as it is. */
const decode = (text: string): string => {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
};

/** Whether the route names a page of the app that this viewer doesn't have, or not yet. */
export const isHelpersPage = (route: string, shown: Feature): boolean => {
  const [id] = route.split('/');
  return id !== shown.id && FEATURES.some(page => page.id === id);
};

interface ResolvedRoute {
  /** The page that the navigation marks: the asked one, or the first that the viewer may open. */
  page: Feature;
  arg?: string;
  /** Whether the asked page is paused for this viewer. */
  isOff: boolean;
}

export const resolveRoute = (
  route: string,
  pages: readonly Feature[],
  viewer: Viewer,
  controls: AppControls | null,
): ResolvedRoute => {
  const [id = '', ...rest] = route.split('/');
  return {
    page: pages.find(page => page.id === id) ?? pages[0]!,
    arg: rest.length ? decode(rest.join('/')) : undefined,
    isOff: pageSwitchedOff(viewer, controls, id),
  };
};
