/**
 * Lets TypeScript accept stylesheet imports, whose contents it leaves untyped.
 */
declare module "*.css";
