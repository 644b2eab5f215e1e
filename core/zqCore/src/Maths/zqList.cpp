#include "zqList.h"

#include <algorithm>

void zqList::add(zqList* other)
{
    const auto items = other->m_items; // a copy, as a list may be added to itself
    m_items.insert(m_items.end(), items.begin(), items.end());
}

void zqList::removeByValue(void* item)
{
    const auto found = std::find(m_items.begin(), m_items.end(), item);
    if (found == m_items.end())
        return;
    if (size_t(found - m_items.begin()) < m_next)
        --m_next; // the cursor stays before the same entry
    m_items.erase(found);
}

bool zqList::containsObject(void* item) const
{
    return std::find(m_items.begin(), m_items.end(), item) != m_items.end();
}

void zqList::removeAll()
{
    m_items.clear();
    m_next = 0;
}
