import { quietMoment } from '../../core/loading/firstPicture';
import { lazyPage } from '../../core/loading/lazyPage';
import { steady } from '../../core/ui/steady';
import type { CardStyle } from '../../domain/app/cardStyles';
import { FoilLayers } from '../effects/FoilLayers';
import { RivalryBanner, RivalryMedia } from './RivalryBanner';
import type { Rivalry } from './rivalry';

const CardFx = lazyPage(async () => {
  await quietMoment();
  return (await import('../effects/CardEffects')).CardFx;
});

interface Props {
  matchId: number | string;
  rivalry: Rivalry | null;
  rivalMedia?: string | null;
  fx: CardStyle | null;
  colors: { home: string; away: string };
  /** The effects show a locked card. */
  armed: boolean;
  isNear: boolean;
}

/** What the card wears for the occasion: light, the rivalry's banner and the effects of its style. */
export const CardBack = steady(function CardBack(props: Props) {
  const { matchId, rivalry, rivalMedia, fx, colors, armed, isNear } = props;
  return (
    <>
      {isNear && <FoilLayers />}
      {isNear && rivalry?.isDerby && rivalMedia && <RivalryMedia source={rivalMedia} />}
      {rivalry && <RivalryBanner rivalry={rivalry} fits={isNear} />}
      {isNear && fx && (
        <CardFx
          style={fx}
          seed={matchId}
          c1={colors.home}
          c2={colors.away}
          rival={rivalry !== null}
          armed={armed}
        />
      )}
    </>
  );
});
