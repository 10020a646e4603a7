import type { ReferencedResources } from '../../share/types/xmlConversion'

/** The folders of a project's resources, in the order in which they are walked. */
export const RESOURCE_FOLDERS = ['drawable-nodpi', 'font', 'raw'] as const
export type ResourceFolder = (typeof RESOURCE_FOLDERS)[number]

/** The names of the files by the folder in which each lies. */
export const sortIntoFolders = ({ image, thumbnail, font, raw }: ReferencedResources) =>
  ({ 'drawable-nodpi': [...image, ...thumbnail], font, raw }) satisfies Record<ResourceFolder, string[]>

let references = sortIntoFolders({ image: [], thumbnail: [], font: [], raw: [] })

/** What the open project's document refers to, and the next package takes along. */
export const getReferences = () => references
export function setReferences(resources: ReferencedResources): void {
  references = sortIntoFolders(resources)
}
