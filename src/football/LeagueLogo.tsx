import { OptionalPicture } from '../core/ui/OptionalPicture';
import { type League, leagueLogo } from '../domain/match/leagues';
import './LeagueLogo.css';

interface Props {
  league: League | null;
  size?: number;
}

/** A league's logo. Its name is always beside it, so a logo that doesn't load leaves no gap. */
export function LeagueLogo({ league, size = 28 }: Props) {
  return (
    <OptionalPicture class="league-logo" src={leagueLogo(league)} width={size} height={size} />
  );
}
