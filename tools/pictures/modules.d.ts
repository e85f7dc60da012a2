// The file that the package names as its entry exports nothing when it is imported.
declare module 'maxrects-packer/dist/maxrects-packer.mjs' {
  export * from 'maxrects-packer';
}
