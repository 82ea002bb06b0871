import { useLayoutEffect, useMemo, useRef, useState } from 'preact/hooks';
import type { Services } from '../../core/services';
import { Chips } from '../../core/ui/Chips';
import { LoadFailed } from '../../core/ui/LoadFailed';
import { Notice } from '../../core/ui/Notice';
import { SearchField } from '../../core/ui/SearchField';
import { Skeleton } from '../../core/ui/Skeleton';
import { OWNER_NAME } from '../../domain/people/owner';
import { ROLES } from '../../domain/people/roles';
import type { UserRecord } from '../../domain/people/user';
import { Dock } from '../ui/Dock';
import { MoreBelow, useSteps } from '../ui/MoreBelow';
import { useAnswer } from '../ui/useAnswer';
import styles from './AdminUsers.module.css';
import { byJoining, findPeople } from './findPeople';
import type { Management } from './ManagePanel';
import { PersonRow } from './PersonRow';
import { ResetLinkBox } from './ResetLinkBox';
import { useAccounts } from './useAccounts';
import { useManaged } from './useManaged';
import { usePasswordHelp } from './usePasswordHelp';
import { type RightsList, useRights } from './useRights';

type Filter = 'all' | 'editors' | 'banned';

/** This many are drawn at a time: a phone shows fewer, and typing must not wait for more. */
const STEP = 12;

const NO_HELPERS =
  'No helpers yet. Show Everyone, then open Manage next to a person and pick a helper role. Photo editors get the Photo desk and the Edit photo box on every player; rivalry editors get the Rivalry studio.';

interface ListProps {
  /** In the order in which they are shown. */
  names: readonly string[];
  users: Readonly<Record<string, UserRecord>>;
  management: Management;
  /** What was searched for: another search starts at the top. */
  search: string;
  /** What to say when there is nobody. */
  nobody: string;
  /** Called when another panel opens, or the open one closes. */
  onTurn(): void;
}

/** Whoever is being managed stays in their place in the list, even once their last role is taken away. */
const useSteadyPlace = (
  names: readonly string[],
  managed: string | null,
  search: string,
): readonly string[] => {
  const last = useRef({ search, at: -1 });
  const at = managed ? names.indexOf(managed) : -1;
  if (at >= 0 || !managed || last.current.search !== search) last.current = { search, at };
  const wasAt = last.current.at;
  return managed && at < 0 && wasAt >= 0
    ? [...names.slice(0, wasAt), managed, ...names.slice(wasAt)]
    : names;
};

function People({ names, users, management, search, nobody, onTurn }: ListProps) {
  const [count, drawMore] = useSteps(STEP, search);
  const { managed, called, toggle } = useManaged(
    name => name !== OWNER_NAME && Object.hasOwn(users, name),
  );
  useLayoutEffect(onTurn, [managed]);
  const isThere = managed !== null && Object.hasOwn(users, managed);
  const listed = useSteadyPlace(names, isThere ? managed : null, search);
  const drawn = listed.slice(0, count);
  // Somebody who asked for help is always in sight, wherever they are in the list.
  if (managed && managed === called && !drawn.includes(managed)) drawn.unshift(managed);
  return (
    <>
      {!drawn.length && <Notice text={nobody} />}
      <ul class={styles.people}>
        {drawn.map(name => (
          <PersonRow
            key={name}
            {...{ name, management }}
            user={users[name]!}
            isOpen={managed === name}
            isAsked={called === name}
            onToggle={button => toggle(name, button)}
          />
        ))}
      </ul>
      {count < listed.length && <MoreBelow key={`${count} ${search}`} onNear={drawMore} />}
    </>
  );
}

interface Props {
  services: Pick<Services, 'repo'> & Partial<Pick<Services, 'roles'>>;
}

/** Everybody's accounts: roles, bans, and the way back in for those who lost their password. */
export default function AdminUsers({ services }: Props) {
  const rights = useRights(services);
  const { users, hasFailed, retry } = useAccounts(services.repo, rights.read);
  const [query, search] = useState('');
  const [filter, choose] = useState<Filter>('all');
  // These answers say what to do next, so they stay until that is done.
  const [answer, say] = useAnswer({ stays: true });
  const { link, shareResetLink, forgetLink, ...passwordHelp } = usePasswordHelp(say);
  // One person's link has no business in another person's panel.
  const forgetHelp = (): void => {
    say('');
    forgetLink();
  };
  const everybody = useMemo(() => byJoining(users ?? {}), [users]);
  const secure = useMemo(
    () => everybody.filter(({ name }) => users?.[name]?.secureAt).length,
    [everybody],
  );

  if (!users) {
    return (
      <>
        <header class="page-head">
          <h1>Users</h1>
        </header>
        {hasFailed ? (
          <LoadFailed text="Could not load users." onRetry={retry} />
        ) : (
          <Skeleton blocks={[50, 44, 60, 60, 60, 60]} label="Loading users" />
        )}
      </>
    );
  }

  const held = Object.fromEntries(
    [...ROLES.map(([role]) => role), 'banned' as const].map(list => [list, rights.namesIn(list)]),
  ) as Record<RightsList, ReadonlySet<string>>;
  const helpers = new Set(ROLES.flatMap(([role]) => [...held[role]]));
  const filters: readonly (readonly [Filter, string])[] = [
    ['all', `Everyone ${everybody.length}`],
    ['editors', `Helpers ${helpers.size}`],
    ['banned', `Banned ${held.banned.size}`],
  ];
  const chosen = { all: null, editors: helpers, banned: held.banned }[filter];
  const found = findPeople(
    chosen ? everybody.filter(({ name }) => chosen.has(name)) : everybody,
    query,
  );

  const management: Management = {
    ...passwordHelp,
    hasRoles: Boolean(services.roles),
    holds: (list, name) => held[list].has(name),
    change: async (list, name, on) => {
      say('');
      try {
        await rights.change(list, name, on);
        // The server goes by what the sign-in carries.
        if (on && list !== 'banned') say(`${name} has to sign out and in once. Then it counts.`);
      } catch (error) {
        say(
          list === 'banned' ? 'Could not update the ban list.' : 'Could not update the role.',
          'bad',
          error,
        );
      }
    },
  };

  return (
    <>
      <header class={`page-head ${styles.head}`}>
        <h1>Users</h1>
        <span class="numbers">{everybody.length} registered</span>
        <p class="small">
          {secure} of {everybody.length} have signed in securely. Anyone not yet Secure is asked for
          their password once at their next visit.
        </p>
      </header>
      {hasFailed && <LoadFailed text="Could not load users." onRetry={retry} />}
      <SearchField
        label="Search users"
        placeholder="Search by name or email"
        value={query}
        onType={search}
      />
      <Chips
        class={styles.filters}
        label="Show"
        options={filters}
        value={filter}
        onChoose={choose}
      />
      <People
        names={found}
        {...{ users, management }}
        search={`${filter} ${query}`}
        nobody={filter === 'editors' && !helpers.size ? NO_HELPERS : 'No users match.'}
        onTurn={forgetHelp}
      />
      <Dock answer={answer}>{link && <ResetLinkBox link={link} onShare={shareResetLink} />}</Dock>
    </>
  );
}
