/** The parts for editing a profile: all together on its page, and step by step in the welcome tour. */
export { AboutYouEditor } from './AboutYouEditor';
export { AvatarPicker } from './AvatarPicker';
export { FavouritesPicker } from './FavouritesPicker';
export { saveProfile } from './saveProfile';
