/** The editor asks plug-ins of these names for what they do, and does without it while they are not active. */
export const PLUGIN_NAME_MEMORY_USAGE = 'memory-usage'
export const PLUGIN_NAME_WFF_XML_VALIDATOR = 'wff-xml-validator'
