import { sameJson } from '../../domain/base/sameJson';
import type { MatchCardProps } from '../MatchCard';

/** Whether two sets of props draw the same card. Of a callback only its presence can be seen. */
export const sameCard = (a: MatchCardProps, b: MatchCardProps): boolean => {
  const visible = (props: MatchCardProps) =>
    Object.fromEntries(
      Object.entries(props).map(([name, value]) => [name, typeof value === 'function' || value]),
    );
  return sameJson(visible(a), visible(b));
};
