/** The name by which Android knows the wrapper; links to the app open in it. */
export const ANDROID_APP_ID = 'app.trovalo.android';
