/** For a designer without the Android tools: each start takes over those that Android Studio has brought. */
export const HOW_TO_GET_TOOLS = 'Please install Android Studio, open it once, and start this application again.'
