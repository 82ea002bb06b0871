import type { CardStyle } from '../../domain/app/cardStyles';
import type { Rivalry } from './rivalry';

interface Look {
  rivalry: Rivalry | null;
  /** The card's style, unless it is a clean one. */
  fx: CardStyle | null;
  isPoster: boolean;
  hasStars: boolean;
  isLive: boolean;
  isGoal: boolean;
  isSealed: boolean;
  outcome: string | null;
}

const rivalClasses = ({ isDerby, kind, theme }: Rivalry): string =>
  `rival rv-a${theme.anim} rv-p${theme.pat} rv-f${theme.font} ${isDerby ? 'derby' : 'special'} ${kind}`;

/** What the style sheets of the card, its effects and the page's shine go by. */
export const cardClasses = (look: Look): string => {
  const { rivalry, fx, isPoster, hasStars, outcome } = look;
  const hasOwnBorder = fx?.edge && fx.border !== 'auto' && fx.border !== 'none';
  return [
    'qc mcard',
    isPoster && 'poster-card',
    (isPoster || hasStars) && 'has-poster',
    rivalry && rivalClasses(rivalry),
    look.isLive && 'live',
    fx && `fxcard fx-${fx.preset}`,
    fx && !isPoster && 'tiltable',
    rivalry && hasOwnBorder && 'fx-ownborder',
    look.isGoal && 'goal',
    look.isSealed && 'sealed',
    outcome === 'correct' && 'ok',
    outcome === 'wrong' && 'bad',
  ]
    .filter(Boolean)
    .join(' ');
};
