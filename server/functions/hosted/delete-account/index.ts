import { withSupabase } from "npm:@supabase/server@1";

const failed = (error: unknown) => Response.json({ error }, { status: 500 });

/** Removes an account with everything personal. What others recorded against this player stays theirs. */
export default {
  fetch: withSupabase({ auth: "user" }, async (_request, { supabaseAdmin, userClaims }) => {
    const { id } = userClaims!;
    // SQL may not delete files on a hosted project. They are listed a hundred at a time.
    const pictures = supabaseAdmin.storage.from("match-photos");
    for (;;) {
      const { data: files, error } = await pictures.list(id);
      if (error) return failed(error);
      if (!files.length) break;
      const removal = await pictures.remove(files.map(({ name }) => `${id}/${name}`));
      if (!removal.data?.length) return failed(removal.error);
    }
    const { error } = await supabaseAdmin.rpc("delete_account", { p_profile: id });
    return error ? failed(error) : Response.json({ deleted: true });
  }),
};
