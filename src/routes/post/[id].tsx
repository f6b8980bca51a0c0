export { PostDetail as default } from "@/social/post/post-detail";
