import { useState } from 'react';
import type { MediaObject } from '../../../model/media/MediaObject';
import { useSafeAwait } from '../../../ui/foundation/hooks/useSafeAwait';
import { Spinner } from '../../../ui/kit/Spinner';
import type { DeleteSelectionOptions } from '../../../ui/kit/selectors/selection/useDeleteSelectionMenu';
import { useDeleteSelectionMenu } from '../../../ui/kit/selectors/selection/useDeleteSelectionMenu';

interface ListDeletionOptions
  extends Pick<DeleteSelectionOptions<MediaObject>, 'items' | 'canSelect' | 'getConfirmationText'> {
  /** Tells of a failure itself, and answers what the viewer can try again. */
  readonly remove: (items: readonly MediaObject[]) => Promise<readonly MediaObject[]>;
}

/** Lets the viewer take several items off a list that is in memory as a whole. */
export function useListDeletion({ remove, ...options }: ListDeletionOptions) {
  const [isDeleting, setIsDeleting] = useState(false);
  const safeAwait = useSafeAwait();
  const deletion = useDeleteSelectionMenu({
    ...options,
    async deleteSelected(selected) {
      setIsDeleting(true);
      const remaining = await safeAwait(remove(selected));
      setIsDeleting(false);
      deletion.selectOnly(remaining);
    },
  });
  return { ...deletion, isDeleting, selectionMenu: isDeleting ? <Spinner /> : deletion.selectionMenu };
}
