#pragma once

#include <cstddef>
#include <vector>

/// An ordered list of pointers that it does not own, with a cursor.
class zqList
{
public:
    void add(void* item) { m_items.push_back(item); }
    /// Appends every pointer of the other list in its order.
    void add(zqList* other);
    int length() const { return int(m_items.size()); }

    /// Puts the cursor before the first entry.
    void begin() { m_next = 0; }
    bool isNext() const { return m_next < m_items.size(); }
    /// The next pointer, null at the end.
    void* moveNext() { return isNext() ? m_items[m_next++] : nullptr; }

    void removeByValue(void* item);
    bool containsObject(void* item) const;
    void removeAll();

private:
    std::vector<void*> m_items;
    size_t m_next = 0;
};
