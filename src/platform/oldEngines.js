// The built-ins that we and our libraries use and that the televisions of 2020 (Chromium 68) lack. The build lowers
// syntax only, and one missing method leaves a blank page. This file is written into index.html, to run before all else.
(() => {
  // Adds just the names that the owner or its prototype chain lacks, so an engine's own version
  // stays in use. The added members are not enumerable, so a `for...in` over an array doesn't list
  // them.
  const supply = (owner, members) => {
    for (const [name, value] of Object.entries(members)) {
      if (!(name in owner)) Object.defineProperty(owner, name, { value, writable: true, configurable: true });
    }
  };
  // Runs the changing method on a copy and returns that copy, not the method's own result: `[3,
  // 1].toSorted()` gives `[1, 3]`, and `toSpliced` gives the remaining items, not the removed
  // ones.
  const changedCopy = (method) =>
    function (...values) {
      const copy = [...this];
      copy[method](...values);
      return copy;
    };
  // Shared by arrays and strings. A negative index counts from the end: with three items, -1 reads
  // index 2.
  function at(index) {
    return this[index < 0 ? this.length + index : index];
  }

  supply(window, {
    globalThis: window,
    queueMicrotask: (task) => void Promise.resolve().then(task),
  });

  supply(Object, {
    // Asks for the descriptor, so it also works on a record that has no prototype or has a member
    // called `hasOwnProperty`.
    hasOwn: (owner, name) => Object.getOwnPropertyDescriptor(owner, name) !== undefined,
    fromEntries(entries) {
      const record = {};
      for (const [name, value] of entries) {
        // Defined, not assigned: a name such as "__proto__" may come from outside.
        Object.defineProperty(record, name, { value, writable: true, enumerable: true, configurable: true });
      }
      return record;
    },
  });

  supply(Array.prototype, {
    at,
    flat(depth = 1) {
      const items = [];
      for (const item of this) {
        // Each level of nesting uses up one of `depth`: `[1, [2, [3]]]` with the default of 1
        // gives `[1, 2, [3]]`.
        if (depth > 0 && Array.isArray(item)) for (const inner of item.flat(depth - 1)) items.push(inner);
        else items.push(item);
      }
      return items;
    },
    flatMap(convert, self) {
      const lists = this.map(convert, self);
      return lists.flat();
    },
    findLastIndex(matches, self) {
      let index = this.length - 1;
      while (index >= 0 && !matches.call(self, this[index], index, this)) index--;
      return index;
    },
    findLast(matches, self) {
      // Without a match the index is -1, which no array holds as an item, so the answer is
      // `undefined`.
      return this[this.findLastIndex(matches, self)];
    },
    toReversed: changedCopy('reverse'),
    toSorted: changedCopy('sort'),
    toSpliced: changedCopy('splice'),
    with(index, item) {
      return this.toSpliced(index, 1, item);
    },
  });

  // Before Chromium 70, `sort` shuffles the equal items of a list longer than ten.
  const { sort } = Array.prototype;
  // All 20 items compare as equal, so a stable sort must leave them as 0 to 19. Any other order
  // brings in the replacement below.
  const probe = [...Array(20).keys()].sort(() => 0);
  if (probe.some((item, index) => item !== index)) {
    Array.prototype.sort = function (compare) {
      if (!compare) return sort.call(this);
      const items = Array.from(this);
      // Sorts positions instead of items, so that a tie can be settled by `a - b`, the original
      // order. `undefined` goes last without reaching `compare`, as the built-in sort has it:
      // `false - true` is -1, which puts the defined item first.
      const order = sort.call([...items.keys()], (a, b) => {
        const [isLastA, isLastB] = [items[a] === undefined, items[b] === undefined];
        return (isLastA || isLastB ? isLastA - isLastB : compare(items[a], items[b])) || a - b;
      });
      for (let index = 0; index < order.length; index++) this[index] = items[order[index]];
      return this;
    };
  }

  supply(String.prototype, {
    at,
    replaceAll(pattern, replacement) {
      const isText = typeof pattern === 'string';
      // Each character that is not a letter, digit or underscore is escaped, so the text `a.b`
      // doesn't match `axb`.
      return this.replace(isText ? new RegExp(pattern.replace(/\W/g, '\\$&'), 'g') : pattern, replacement);
    },
    *matchAll(pattern) {
      // A copy of its own keeps the search position, so the caller's `lastIndex` is left alone. A
      // text has no flags and gets `g`, without which `exec` would start over each time.
      const search = new RegExp(pattern, pattern.flags || 'g');
      for (let match = search.exec(this); match; match = search.exec(this)) {
        // An empty match doesn't move the position, and the loop would find it again forever.
        if (match[0] === '') search.lastIndex++;
        yield match;
      }
    },
  });

  supply(Promise, {
    // Both outcomes become plain records before `Promise.all` sees them, so one rejection doesn't
    // end the wait, and the results keep the order of the input.
    allSettled: (promises) =>
      Promise.all(
        Array.from(promises, (promise) =>
          Promise.resolve(promise).then(
            (value) => ({ status: 'fulfilled', value }),
            (reason) => ({ status: 'rejected', reason }),
          ),
        ),
      ),
  });
})();
