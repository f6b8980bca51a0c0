/** An account the page offers. */
export interface Choice {
  /**
   * Has to be unique only in so far as it is the one thing a click on the account's button
   * submits.
   */
  email: string;
  name: string;
}

/**
 * Turns the five characters that could end a text or an attribute value into numeric references in
 * one pass, so "<" becomes "&#60;" and the "&" written here isn't escaped again.
 */
const escapeHtml = (text: string): string =>
  text.replaceAll(/[&<>"']/g, (sign) => `&#${sign.charCodeAt(0)};`);

/**
 * The clicked button submits its own name and value, which spares a hidden input per account. The
 * display name isn't submitted, unlike in the form for another account.
 */
const button = ({ email, name }: Choice): string =>
  `<button name="email" value="${escapeHtml(email)}"><b>${escapeHtml(name)}</b><br>${escapeHtml(email)}</button>`;

/** Stands in for Google's own sign-in page. */
export const googlePage = (choices: Choice[]): string => `<!doctype html>
<html lang="en">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<title>Choose an account</title>
<style>
  body { font: 16px/1.4 system-ui, sans-serif; max-width: 24rem; margin: 2rem auto; padding: 0 1rem }
  button, input { font: inherit; display: block; width: 100%; box-sizing: border-box; margin: .5rem 0; padding: .75rem }
  button { text-align: left; cursor: pointer }
</style>
<h1>Choose an account</h1>
<p>This page stands in for Google. Nothing leaves this computer.</p>
<form method="post">${choices.map(button).join("")}</form>
<form method="post">
  <input name="name" placeholder="Name" aria-label="Name" required>
  <input name="email" type="email" placeholder="E-mail" aria-label="E-mail" required>
  <button>Use another account</button>
</form>
<form method="post"><button name="cancel" value="1">Cancel</button></form>
</html>`;
