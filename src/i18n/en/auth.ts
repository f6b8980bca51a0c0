/*
 * English texts for signing in by emailed code, with Google or as a guest, and for asking a new
 * user's name.
 */
import type { auth as de } from "@/i18n/de/auth";

/**
 * The s after {s} is the unit for seconds, so pass the bare number. The Google failure text
 * promises that the email code leads to the same account, and invalidCode points to the latest
 * email because a resend can leave several codes in the inbox.
 */
export const auth: typeof de = {
  subtitle: "Your tennis, point by point.",
  emailLabel: "Email",
  emailPlaceholder: "anna@example.com",
  sendCode: "Send code",
  codeSent: "We’ve emailed a code to {email}. Nothing there? Check your spam folder too.",
  codeLabel: "Login code",
  verify: "Enter your code",
  resend: "Send the code again",
  resendIn: "Resend in {s}s",
  codeResent: "A new code is on its way.",
  google: "Sign in with Google",
  googleFehlgeschlagen:
    "Signing in with Google did not work. Try again, or use the login code by email — it leads to the same account.",
  guestStart: "Start without an account",
  guestContinue: "Continue as {name}",
  guestHint: "You can create an account whenever you like.",
  or: "or",
  displayNameTitle: "What’s your name?",
  displayNameLabel: "Name",
  displayNamePlaceholder: "First and last name",
  invalidEmail: "Please enter a valid email.",
  invalidCode: "That code doesn’t match. Enter the code from the latest email.",
  secureAccount: "Create account",
  signIn: "Sign in",
};
