/** For a designer without one of the Android tools: each start looks for those that are missing. */
export const HOW_TO_GET_TOOLS =
  'Starting this application again brings it. On other systems than Debian and Ubuntu, first install Android Studio, and open it once.'
