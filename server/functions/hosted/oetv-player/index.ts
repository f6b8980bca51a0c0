import { withSupabase } from "npm:@supabase/server@1";

/** Asks the federation about players: finds them, refreshes them, and ties one to the account. */
export default {
  fetch: withSupabase({ auth: "user" }, async (request, { supabaseAdmin, userClaims }) => {
    const question = { p_account: userClaims!.id, p_question: await request.json() };
    const { data, error } = await supabaseAdmin.rpc("oetv_player", question);
    if (error) return Response.json({ error }, { status: 500 });
    return Response.json(data.answer, { status: data.status });
  }),
};
