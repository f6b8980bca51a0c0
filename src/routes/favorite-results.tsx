export { FavoriteResults as default } from "@/social/favorites/results-screen";
