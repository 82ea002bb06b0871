/** Raised on the window by pages, and heard by the shell around them. */

/** The person has saved their profile. */
export const PROFILE_SAVED_EVENT = 'trovalo:profile-saved';

/** Opens the System check. */
export const OPEN_CHECK_EVENT = 'trovalo:open-check';

/** Opens all release notes. */
export const OPEN_NEWS_EVENT = 'trovalo:open-news';
