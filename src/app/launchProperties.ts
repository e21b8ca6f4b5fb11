/** What the platform starts the root component with. */
export interface LaunchProperties {
  /** A link, or an instruction message as text. */
  LAUNCH_DATA?: string;
  ENVIRONMENT?: string;
  CODEPUSH_KEY?: string;
}
