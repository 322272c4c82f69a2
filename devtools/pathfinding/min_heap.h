#pragma once

#include <stdexcept>
#include <utility>
#include <vector>

namespace pathfinding {

// Hands out its smallest item first. Of equal items none overtakes its parent, so a search always takes the same way;
// std::priority_queue leaves that open.
template <class T, class Less = std::less<T>>
class MinHeap {
public:
    explicit MinHeap(std::size_t capacity = 16) { items.reserve(capacity); }

    std::size_t count() const { return items.size(); }

    void add(T item) {
        items.push_back(std::move(item));
        for (std::size_t at = items.size() - 1; at > 0 && less(items[at], items[(at - 1) / 2]); at = (at - 1) / 2)
            std::swap(items[at], items[(at - 1) / 2]);
    }

    const T& peek() const {
        if (items.empty()) throw std::runtime_error("Heap is empty");
        return items.front();
    }

    T extractFirst() {
        T first = peek();
        items.front() = items.back();
        items.pop_back();
        minHeapify(0);
        return first;
    }

    // Restores the order after items have changed their worth.
    void buildHead() {
        for (std::size_t at = (items.size() + 1) / 2; at-- > 0;) minHeapify(at);
    }

private:
    void minHeapify(std::size_t at) {
        for (std::size_t smallest = at;; at = smallest) {
            for (std::size_t child : {2 * at + 1, 2 * at + 2})
                if (child < items.size() && less(items[child], items[smallest])) smallest = child;
            if (smallest == at) return;
            std::swap(items[at], items[smallest]);
        }
    }

    std::vector<T> items;
    Less less;
};

}  // namespace pathfinding
