#pragma once

#include <stdexcept>
#include <utility>
#include <vector>

#include "core/Names.h"

namespace Vontra::Zan::Mission::GPS::Math {

/// Always hands out the smallest item, by its `<`.
template <class T>
class BinaryMinHeap {
public:
    static constexpr int StartArrayLength = 15;

    int Count() const { return nextItemIndex; }
    bool IsEmpty() const { return nextItemIndex == 0; }
    /// Items that fit before it grows.
    int Capacity() const { return static_cast<int>(array.size()); }

    void AddItem(T item) {
        if (nextItemIndex == Capacity()) array.resize(array.size() * 2 + 1);
        int index = nextItemIndex++;
        for (; index > 0 && item < array[ParentIndex(index)]; index = ParentIndex(index)) {
            array[index] = std::move(array[ParentIndex(index)]);
        }
        array[index] = std::move(item);
    }
    const T& GetRootItem() const {
        if (IsEmpty()) throw std::runtime_error("The heap is empty");
        return array[0];
    }
    T ExtractRootItem() {
        T root = GetRootItem();
        --nextItemIndex;
        if (nextItemIndex > 0) MoveDown(0, std::move(array[nextItemIndex]));
        return root;
    }
    /// Takes over items in any order.
    void BuildHeap(std::vector<T> items) {
        array = std::move(items);
        nextItemIndex = Capacity();
        for (int index = nextItemIndex / 2; index-- > 0;) MoveDown(index, std::move(array[index]));
    }
    void Clear() { nextItemIndex = 0; }

private:
    static int ParentIndex(int index) { return (index - 1) / 2; }

    void MoveDown(int index, T item) {
        for (int child = 2 * index + 1; child < nextItemIndex; child = 2 * index + 1) {
            child += child + 1 < nextItemIndex && !(array[child] < array[child + 1]);
            if (!(array[child] < item)) break;
            array[index] = std::move(array[child]);
            index = child;
        }
        array[index] = std::move(item);
    }

    std::vector<T> array = std::vector<T>(StartArrayLength);
    int nextItemIndex = 0;
};

}  // namespace Vontra::Zan::Mission::GPS::Math
