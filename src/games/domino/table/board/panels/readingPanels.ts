import { NamesPanel } from './NamesPanel';
import { TrackerPanel } from './TrackerPanel';

/** Panels to look something up. */
export const READING = { tracker: TrackerPanel, names: NamesPanel };
