import { Waiting } from '../core/ui/Waiting';

/** Holds the next match's place, at the height of a derby: a lower card fills the rest. */
export function HeroSkeleton() {
  return <Waiting blocks={[16, 84, 327, 44]} label="Loading your next match" />;
}
