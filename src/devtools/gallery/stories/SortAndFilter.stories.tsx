/*
 * Shows the controls that sort, filter and pick, each bound to local state so that a choice is
 * visible at once. Story shows either Pickers, with the query parameters, season and currency, or
 * SearchFilter, which opens a modal. Most choices are also passed to an action before they are
 * stored.
 */
import type { ComponentProps } from 'react';
import { useState } from 'react';
import { VodFilter } from '../../../model/catalog/ContentFilter';
import { SearchFilterKey } from '../../../model/catalog/search';
import type { Sorting } from '../../../model/catalog/sorting';
import { SortVodBy } from '../../../model/catalog/sorting';
import { isBigScreen } from '../../../platform/flags';
import { CurrencySelect } from '../../../ui/kit/selectors/CurrencySelect';
import { CurrencySelectGrosso } from '../../../ui/kit/selectors/CurrencySelectGrosso';
import { createVodFilterOptions } from '../../../ui/kit/selectors/filter/filterOptions';
import { SearchFilterSelectGrosso } from '../../../ui/kit/selectors/filter/SearchFilterSelectGrosso';
import { ModalSelectorButton } from '../../../ui/kit/selectors/picker/ModalSelectorButton';
import { VodScreenQueryParameters } from '../../../ui/kit/selectors/VodScreenQueryParameters';
import { action } from '../actionLog';
import { defineStories } from '../defineStories';
import { Opener } from '../Opener';
import { Specimen, Specimens } from '../Specimen';

/**
 * Chosen once when the module loads, so the component type stays the same between renders and its
 * state is not lost.
 */
const CurrencyChoice = isBigScreen ? CurrencySelectGrosso : CurrencySelect;

/**
 * Key and value are the same number, and the label follows the pattern used for the button, so
 * season 2 reads "Season 2" in both.
 */
const seasons = [1, 2, 3].map((value) => ({ key: value, value, label: `Season ${value}` }));

/**
 * Wraps a state setter in a handler that reports the value first and then stores it. The value
 * type is inferred from the setter.
 */
function logged<Value>(name: string, setValue: (value: Value) => void) {
  return (value: Value) => {
    action(name)(value);
    setValue(value);
  };
}

function Pickers({ initialOrder }: { readonly initialOrder?: Sorting<SortVodBy> }) {
  // The prop gives only the starting order; without it there is none until one is selected.
  const [order, setOrder] = useState(initialOrder);
  const [filter, setFilter] = useState(VodFilter.All);
  const [season, setSeason] = useState(1);
  const [currency, setCurrency] = useState('EUR');
  return (
    <Specimens>
      <VodScreenQueryParameters
        shouldDisplaySortOptions
        isSeenFilterAvailable
        supportedSortOptions={[SortVodBy.Default, SortVodBy.Title, SortVodBy.ProductionYear]}
        filterOptions={createVodFilterOptions()}
        currentSortOrder={order}
        currentFilter={filter}
        onSortOrderSelected={(chosen) => {
          // Not done through logged, because type and direction are passed as separate values. The
          // order may be undefined, and storing that clears the current one.
          action('onSortOrderSelected')(chosen?.type, chosen?.ascending);
          setOrder(chosen);
        }}
        onFilterSelected={logged('onFilterSelected', setFilter)}
      />
      <Specimen label="ModalSelectorButton">
        <ModalSelectorButton label={`Season ${season}`} options={seasons} value={season} onSelected={setSeason} />
      </Specimen>
      <Specimen label={isBigScreen ? 'CurrencySelectGrosso' : 'CurrencySelect'}>
        <CurrencyChoice
          currencies={['USD', 'EUR', 'ILS']}
          selectedCurrency={currency}
          onCurrencyChange={logged('onCurrencyChange', setCurrency)}
        />
      </Specimen>
    </Specimens>
  );
}

function SearchFilter() {
  // Held outside the Opener, so the applied field is still there when the modal is opened again.
  const [field, setField] = useState(SearchFilterKey.Title);
  return (
    <Opener>
      {(close) => (
        <SearchFilterSelectGrosso
          modalVisible
          searchField={field}
          onModalClosed={() => {
            // Closing without applying leaves the field as it was.
            action('onModalClosed')();
            close();
          }}
          onModalApply={(key) => {
            // The key is stored before the modal closes, so the next opening starts from it.
            action('onModalApply')(key);
            setField(key);
            close();
          }}
        />
      )}
    </Opener>
  );
}

/**
 * Takes out the switch between the two views, so Pickers receives only its own props.
 */
function Story({ searchFilter, ...pickers }: ComponentProps<typeof Pickers> & { readonly searchFilter?: boolean }) {
  return searchFilter ? <SearchFilter /> : <Pickers {...pickers} />;
}

/**
 * Spreading false adds no keys, so the SearchFilter story exists only on big screens.
 */
export default defineStories<ComponentProps<typeof Story>>({
  component: Story,
  args: {},
  stories: {
    Pickers: {},
    ByYear: { initialOrder: { type: SortVodBy.ProductionYear, ascending: false } },
    ...(isBigScreen && { SearchFilter: { searchFilter: true } }),
  },
});
