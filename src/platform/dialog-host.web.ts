/*
 * Asks a question in a modal dialog element and resolves with the position of the pressed button.
 * Each question gets an element of its own, while the style sheet is added once and shared. A
 * button, Escape and the browser's back button all end in the element's close event, and only
 * there is the element removed and the promise resolved.
 */
import { holdBrowserBack } from "./browser-back";
import type { Dialog } from "./dialogs";

/**
 * The value after the comma in each var() applies where the page does not define that colour.
 */
const STYLE = `
.app-dialog { border: 0; padding: 0; margin: auto; width: min(340px, calc(100vw - 40px)); border-radius: 22px;
  background: var(--color-dialog, #17251f); color: var(--color-ink, #f2f7f4); font-family: Manrope_500Medium, Manrope, system-ui, sans-serif;
  box-shadow: 0 24px 60px rgb(0 0 0 / .45); }
.app-dialog::backdrop { background: rgb(0 0 0 / .55); }
.app-dialog h2 { margin: 22px 22px 0; font-size: 18px; line-height: 1.3; font-weight: 700; }
.app-dialog p { margin: 8px 22px 0; font-size: 15px; line-height: 1.45; white-space: pre-line; opacity: .82; }
.app-dialog div { display: flex; flex-direction: column; gap: 8px; padding: 20px 16px 16px; }
.app-dialog button { min-height: 48px; border: 0; border-radius: 14px; padding: 10px 16px; font: inherit; font-weight: 700;
  font-size: 16px; color: inherit; background: color-mix(in srgb, currentColor 10%, transparent); cursor: pointer; }
.app-dialog button:focus-visible { outline: 2px solid currentColor; outline-offset: 2px; }
.app-dialog button[data-style=destructive] { color: var(--color-error, #ff8a7a); }
`;

function ensureStyle(): void {
  if (document.getElementById("app-dialog-style")) return;
  const style = document.createElement("style");
  style.id = "app-dialog-style";
  style.textContent = STYLE;
  document.head.append(style);
}

// The browser's own modal dialog keeps the focus inside and closes with Escape.
function build({ title, message, buttons }: Dialog): HTMLDialogElement {
  const dialog = document.createElement("dialog");
  dialog.className = "app-dialog";
  dialog.setAttribute("aria-label", title);
  const heading = document.createElement("h2");
  // Set as text, so that characters such as < in a title are shown and not read as HTML.
  heading.textContent = title;
  dialog.append(heading);
  if (message) {
    const text = document.createElement("p");
    text.textContent = message;
    dialog.append(text);
  }
  const row = document.createElement("div");
  for (const [index, { label, style }] of buttons.entries()) {
    const button = document.createElement("button");
    button.textContent = label;
    button.dataset.style = style ?? "default";
    // The position travels as the dialog's return value, which is text: the second button closes
    // with "1".
    button.onclick = () => dialog.close(String(index));
    row.append(button);
  }
  dialog.append(row);
  return dialog;
}

export function ask(question: Dialog): Promise<number> {
  ensureStyle();
  const dismissed = question.buttons.findIndex((button) => button.style === "cancel");
  const dialog = build(question);
  // The element must be in the document first, or showModal throws.
  document.body.append(dialog);
  return new Promise((resolve) => {
    // Closes without a value, so going back counts as a dismissal.
    const letGo = holdBrowserBack(() => dialog.close());
    dialog.onclose = () => {
      // Without this the holder would stay on the stack and catch later presses of the back
      // button.
      letGo();
      dialog.remove();
      // With the buttons No (cancel) and Yes, pressing Yes gives 1, while Escape gives 0, the
      // position of No.
      resolve(dialog.returnValue === "" ? dismissed : Number(dialog.returnValue));
    };
    dialog.showModal();
  });
}
