import { AvatarImage } from '../../../screens/profiles/select/AvatarImage';
import { useCurrentAvatar } from '../../../ui/foundation/mwHooks/useCurrentAvatar';

export function ViewerPicture({ size }: { readonly size: number }) {
  return <AvatarImage avatar={useCurrentAvatar()} size={size} />;
}
