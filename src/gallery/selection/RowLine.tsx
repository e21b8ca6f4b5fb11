/*
 * Draws a horizontal divider in the theme's line colour, for lists.
 */
import { useTheme } from '@/ui/theme/useTheme';
import { Divider, DividerType } from '@/ui/widgets/Divider';

export const RowLine = () => <Divider type={DividerType.Horizontal} color={useTheme().colors.line} />;
