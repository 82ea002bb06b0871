import { useCallback, useEffect, useState } from 'preact/hooks';
import type { Services } from '../../core/services';
import { type CardStyleConfig, normalizeCardStyles } from '../../domain/cardStyles';

const NO_STYLES = normalizeCardStyles(null);

/** The stored styles of all cards, and a function that reads them anew past the device's copy. */
export const useCardStyles = ({
  cardStyles,
}: Partial<Pick<Services, 'cardStyles'>>): [config: CardStyleConfig, reload: () => void] => {
  const [config, setConfig] = useState(NO_STYLES);
  const [reloads, setReloads] = useState(0);
  useEffect(() => {
    let isCurrent = true;
    cardStyles?.fetch({ fresh: reloads > 0 }).then(
      styles => isCurrent && setConfig(styles),
      // The cards keep the styles they wear.
      () => {},
    );
    return () => {
      isCurrent = false;
    };
  }, [cardStyles, reloads]);
  return [config, useCallback(() => setReloads(count => count + 1), [])];
};
