import type { auth as de } from "@/i18n/de/auth";

export const auth: typeof de = {
  subtitle: "",
  emailLabel: "",
  emailPlaceholder: "",
  sendCode: "",
  codeSent: "We’ve emailed a code to {email}. Nothing there? Check your spam folder too.",
  codeLabel: "",
  verify: "",
  resend: "",
  resendIn: "Resend in {s}s",
  codeResent: "A new code is on its way.",
  google: "",
  googleFehlgeschlagen:
    "Signing in with Google did not work. Try again, or use the login code by email — it leads to the same account.",
  guestStart: "",
  guestContinue: "",
  guestHint: "",
  or: "",
  displayNameTitle: "",
  displayNameLabel: "",
  displayNamePlaceholder: "",
  invalidEmail: "Please enter a valid email.",
  invalidCode: "That code doesn’t match. Enter the code from the latest email.",
  secureAccount: "Create account",
  signIn: "Sign in",
};
