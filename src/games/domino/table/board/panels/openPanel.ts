import { createExtra } from '../../motion/extra';
import type { TableDesk } from '../../tableState';
import { errorText } from '../../texts/i18n';

/** Few games need these panels, so they are loaded when somebody first opens one. */
const panels = createExtra(() => import('./readingPanels'));

/** The panel that is being read; null even while it is still being loaded. */
export const openPanel = ({ state: { panel } }: TableDesk) =>
  panel === 'tracker' || panel === 'names' ? (panels.here?.READING[panel] ?? null) : null;

export const fetchPanels = async (desk: TableDesk): Promise<void> => {
  if (!panels.here && !(await panels.fetch())) {
    desk.state.panel = null;
    desk.toast(errorText('network'));
  }
  desk.draw();
};
