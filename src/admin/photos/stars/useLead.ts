import { useRef } from 'preact/hooks';
import { useRedraw } from '../../../core/page/useRedraw';
import type { StarCase } from './starCases';

/**
 * The club at the front. It stays there while the list changes around it; once it has left the list, the next one
 * takes its place. Another `list` starts at its top.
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
    /** Goes from one club to another, unless the editor has gone elsewhere in the meantime. */
    moveOn: (from: string, to: string): void => {
      if (held.current.id === from) hold(to);
    },
  };
};
