export { Favorites as default } from "@/social/favorites/favorites-screen";
