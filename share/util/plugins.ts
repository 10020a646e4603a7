import { Environment } from '../constant/environment'
import type { Plugin, PluginManifest } from '../types/plugin'

/** The plug-in interface that a package was made for; one that does not say fits no version. */
export const getApiVersion = ({ apiVersion }: PluginManifest): number => apiVersion ?? -1

export const isCompatibleApiVersion = (version: number): boolean =>
  Math.floor(version) === Math.floor(Environment.apiVersion)

/** The record of a plug-in that is not installed yet. */
export function convertToPluginInfo(manifest: PluginManifest): Plugin {
  const { name, version = '', main = '', apiVersion = 0, dependencies = {}, activationPoints } = manifest
  return {
    origin: '',
    name,
    version,
    main,
    installOptions: {},
    dependencies,
    apiVersion,
    _active: false,
    _toUninstall: false,
    url: '',
    activationPoints,
  }
}
