import { useEffect, useRef, useState } from 'preact/hooks';
import type { Match, Side } from '../../domain/match/match';
import { fullTimeScore } from '../../domain/match/matchStates';

const LIT_MS = 2400;

/** The side whose score has just gone up in the live list; what was scored before the list came isn't news. */
export const useScoringSide = (live: Match | undefined): Side | null => {
  const [side, setSide] = useState<Side | null>(null);
  const score = fullTimeScore(live);
  const before = useRef(score);
  useEffect(() => {
    const old = before.current;
    before.current = score ?? old;
    if (!old || !score) return;
    const scored = score.h > old.h ? 'home' : score.a > old.a ? 'away' : null;
    setSide(scored);
    if (!scored) return;
    const timer = setTimeout(() => setSide(null), LIT_MS);
    return () => clearTimeout(timer);
  }, [score?.h, score?.a]);
  return side;
};
