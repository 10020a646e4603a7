import type { ImportParam } from '../../model/creation/importRequests'

/** The latest choice for each place that holds one file. The copies can arrive in another order. */
const latest = new Map<string, ImportParam>()

export function noteChoices(params: readonly ImportParam[]): void {
  for (const param of params) {
    const place = getPlace(param)
    if (place) {
      latest.set(place, param)
    }
  }
}

export function isLatestChoice(param: ImportParam): boolean {
  const place = getPlace(param)
  return !place || latest.get(place) === param
}

/** The place that the file takes alone. Undefined for a file that comes beside others. */
function getPlace(param: ImportParam): string | undefined {
  switch (param.type) {
    case 'change':
    case 'changeRemote':
      return JSON.stringify([param.value.property, param.value.id])
    case 'changeAction':
      return param.value.index < 0 ? undefined : JSON.stringify(param)
    case 'style':
      return param.value.replaced && JSON.stringify([param.value.id, param.value.replaced])
    case 'stylePreview':
    case 'thumbnail':
      return JSON.stringify(param)
    case 'add':
      return undefined
  }
}
