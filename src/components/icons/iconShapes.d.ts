/** The SVG content of each icon, made from the icon set when the app is built. */
declare module 'virtual:icon-shapes' {
  const shapes: Record<import('./iconNames').IconName, string>
  export default shapes
}
