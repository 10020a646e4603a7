/** The curve of a springing hand. Its way past the mark grows with the strength, and the last frame brings it back. */
export function getCubicBezier(strength: number, seconds: number): string {
  return [(seconds - 0.033) / seconds, 1 + (strength / 100) * 2, '1.0', '1.0'].join(', ')
}
