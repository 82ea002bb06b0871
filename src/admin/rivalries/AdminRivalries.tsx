import { useState } from 'preact/hooks';
import { useLoaded } from '../../core/page/useLoaded';
import type { PageProps } from '../../core/pageProps';
import { whyNotSaved } from '../../core/session/whyNotSaved';
import { Chips } from '../../core/ui/Chips';
import { LoadFailed } from '../../core/ui/LoadFailed';
import { Notice } from '../../core/ui/Notice';
import { SearchField } from '../../core/ui/SearchField';
import { Skeleton } from '../../core/ui/Skeleton';
import { useRest } from '../../core/ui/useRest';
import { OWNER_NAME } from '../../domain/people/owner';
import { uploadBigFile } from '../../photos/bigUpload';
import { Dock } from '../ui/Dock';
import tools from '../ui/tools.module.css';
import { useAnswer } from '../ui/useAnswer';
import styles from './AdminRivalries.module.css';
import { DRESSED_DERBIES } from './derbies';
import { RivalryCard } from './RivalryCard';
import { fileToRivalryImage, needsBigStore } from './rivalryFile';

const FILTERS = [
  ['all', 'All'],
  ['todo', 'Without picture'],
  ['done', 'With picture'],
] as const;
type Filter = (typeof FILTERS)[number][0];

type Props = Pick<PageProps, 'services'> & { name?: string; upload?: typeof uploadBigFile };

/** Where derbies and classics get the picture or clip behind their match cards. */
export default function AdminRivalries(props: Props) {
  const { name = OWNER_NAME, upload = uploadBigFile } = props;
  const { rivalryMedia } = props.services;
  const stored = useLoaded(rivalryMedia.fetchIndex, []);
  const { value: index, error, reload } = stored;
  const [search, setSearch] = useState('');
  const [filter, setFilter] = useState<Filter>('all');
  const [answer, say] = useAnswer();

  const run = async (change: () => Promise<void>, done: string): Promise<boolean> => {
    say('');
    try {
      await change();
    } catch (failure) {
      say(`Not saved: ${await whyNotSaved(failure)}`, 'bad', failure);
      // Somebody else may have changed it: show what is stored now.
      reload();
      return false;
    }
    say(done);
    reload();
    return true;
  };
  const store = async (key: string, file: File): Promise<void> => {
    if (await needsBigStore(file)) {
      await rivalryMedia.setUrl(key, await upload(file, 'rivalry'), name);
    } else {
      await rivalryMedia.setBlob(key, await fileToRivalryImage(file), name);
    }
  };

  const done = DRESSED_DERBIES.filter(({ key }) => index?.[key]).length;
  const isListed = (derby: (typeof DRESSED_DERBIES)[number]): boolean =>
    derby.name.toLowerCase().includes(search.toLowerCase()) &&
    (filter === 'all' || (filter === 'done') === Boolean(index?.[derby.key]));
  const listed = DRESSED_DERBIES.filter(isListed).length;
  const grid = useRest<HTMLDivElement>(listed);

  return (
    <>
      <header class="page-head">
        <h1>Rivalry studio</h1>
        <p>
          A picture, GIF or short looping video (MP4/WebM, up to 8 MB) behind each derby card. Use a
          wide picture (about 16:9): it is shown whole, never cropped.{' '}
          {index && `${done} of ${DRESSED_DERBIES.length} done. `}Shows for everybody at once.
        </p>
      </header>
      {Boolean(error) && <LoadFailed text="Could not load the rivalries." onRetry={reload} />}
      {!index && !error && <Skeleton blocks={[44, 330, 330]} />}
      {index && (
        <>
          <div class={styles.filters}>
            <Chips label="Filter" options={FILTERS} value={filter} onChoose={setFilter} />
            <SearchField
              label="Search rivalries"
              placeholder="Search a rivalry"
              value={search}
              onType={setSearch}
            />
          </div>
          <div ref={grid} class={tools.cards}>
            {/* A card hidden by the filter keeps its upload, and the link that was typed. */}
            {DRESSED_DERBIES.map(derby => (
              <RivalryCard
                key={derby.key}
                hidden={!isListed(derby)}
                derby={derby}
                record={index[derby.key]}
                fetchBlobs={rivalryMedia.fetchBlobs}
                onFile={file => run(() => store(derby.key, file), 'Saved.')}
                onLink={link => run(() => rivalryMedia.setUrl(derby.key, link, name), 'Saved.')}
                onRemove={() => run(() => rivalryMedia.clear(derby.key), 'Removed.')}
              />
            ))}
          </div>
          {!listed && <Notice icon="🔎" text="No rivalry fits." />}
        </>
      )}
      <Dock answer={answer} />
    </>
  );
}
