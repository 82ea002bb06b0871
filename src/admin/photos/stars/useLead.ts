import { useRef } from 'preact/hooks';
import { useRedraw } from '../../../core/page/useRedraw';
import type { StarCase } from './starCases';

/**
 * The club that lies under the thumb. It stays there while the list changes around it; once it has left the list,
 * the next one takes its place. Another `list` begins at its top.
 */
export const useLead = (cases: readonly StarCase[], list: string) => {
  const redraw = useRedraw();
  const held = useRef({ list, id: '', place: 0 });
  if (held.current.list !== list) held.current = { list, id: '', place: 0 };
  const found = cases.findIndex(({ club }) => club.id === held.current.id);
  const place = found < 0 ? Math.min(held.current.place, cases.length - 1) : found;
  const lead = cases[place];
  if (lead) held.current = { list, id: lead.club.id, place };
  const hold = (id: string): void => {
    held.current = { ...held.current, id };
    redraw();
  };
  return {
    lead,
    next: cases[place + 1]?.club.id,
    hold,
    /** From one club to another, unless somebody has gone elsewhere meanwhile. */
    moveOn: (from: string, to: string): void => {
      if (held.current.id === from) hold(to);
    },
  };
};
