import { useBrand } from '../../core/look/brandDisplay';
import type { Services } from '../../core/services';
import { DEFAULT_BRAND } from '../../domain/app/brand';
import { OWNER_NAME } from '../../domain/people/owner';
import { buildIconSet } from '../../photos/buildIconSet';
import { Dock } from '../ui/Dock';
import { useAnswer } from '../ui/useAnswer';
import styles from './AdminBrand.module.css';
import { LogoCard } from './LogoCard';
import { NameCard } from './NameCard';
import { useBrandChange } from './useBrandChange';

interface Props {
  services: Pick<Services, 'brand'>;
  /** The editor's name. */
  name?: string;
  buildIcons?: typeof buildIconSet;
}

/** Where the owner gives the app its name and its face. */
export default function AdminBrand(props: Props) {
  const { services, name: me = OWNER_NAME, buildIcons = buildIconSet } = props;
  const store = services.brand;
  const brand = useBrand();
  const [answer, say] = useAnswer();
  const { change, isBusy } = useBrandChange(brand, say);

  return (
    <>
      <header class="page-head">
        <h1>Brand studio</h1>
        <p>
          Change the app's name and logo. It updates for everybody who has the app open, straight
          away.
        </p>
      </header>
      <div class={styles.desk}>
        <NameCard
          current={brand.name}
          isBusy={isBusy}
          onSave={typed =>
            change(
              async () => ({ name: await store.saveName(typed, me) }),
              'Name saved. Everybody sees it now.',
            )
          }
        />
        <LogoCard
          {...{ brand, isBusy, buildIcons }}
          onSave={(icons, color) =>
            change(
              async () => ({ hasLogo: true, color, v: await store.saveLogo(icons, color, me) }),
              'Logo saved. Everybody sees it now.',
            )
          }
          onReset={() =>
            change(async () => {
              await store.resetLogo(me);
              return { hasLogo: false, color: DEFAULT_BRAND.color };
            }, 'Back to the original logo.')
          }
        />
      </div>
      <p class="small muted">
        Already installed on a phone? Android updates the icon and name by itself, usually within a
        day. On iPhone, remove the app and add it again. Default name: {DEFAULT_BRAND.name}.
      </p>
      <Dock answer={answer} />
    </>
  );
}
