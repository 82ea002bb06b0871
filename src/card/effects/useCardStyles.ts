import { useCallback, useRef } from 'preact/hooks';
import { useLoaded } from '../../core/page/useLoaded';
import type { Services } from '../../core/services';
import { type CardStyleConfig, normalizeCardStyles } from '../../domain/app/cardStyles';

const NO_STYLES = normalizeCardStyles(null);

/** The stored styles of all cards, and a function that reads them again, past the device's copy. */
export const useCardStyles = ({
  cardStyles,
}: Partial<Pick<Services, 'cardStyles'>>): [config: CardStyleConfig, reload: () => void] => {
  const isAgain = useRef(false);
  const { value, reload } = useLoaded(
    cardStyles && (() => cardStyles.fetch({ fresh: isAgain.current })),
    [cardStyles],
  );
  const readAnew = useCallback(() => {
    isAgain.current = true;
    reload();
  }, []);
  return [value ?? NO_STYLES, readAnew];
};
