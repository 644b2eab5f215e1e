#include "zqInfoCycle.h"

#include "zqInfoValues.h"

/// Without it equal values would differ, and start their show again.
static void compareValuesByContent()
{
    [[maybe_unused]] static const bool isDone
        = QMetaType::registerEqualsComparator<zqCounterInfo>() && QMetaType::registerEqualsComparator<zqNewsInfo>();
}

zqInfoCycle::zqInfoCycle(QObject* parent)
    : QObject(parent)
{
    compareValuesByContent();
    m_timer.setInterval(int(DefaultSeconds * 1000));
    connect(&m_timer, &QTimer::timeout, this, &zqInfoCycle::nextCycle);
    connect(this, &zqInfoCycle::durationSecChanged, this,
        [this](double seconds) { m_timer.setInterval(int(seconds * 1000)); });
}

QVariant zqInfoCycle::getCurrentInfo() const
{
    const auto current = m_entries.find(m_currentCycle);
    return current != m_entries.end() ? current->second.info : QVariant();
}

void zqInfoCycle::nextCycle()
{
    int first = None;
    int next = None;
    for (const auto& [index, entry] : m_entries) {
        if (!entry.isEnabled)
            continue;
        if (first == None)
            first = index;
        if (next == None && index > m_currentCycle)
            next = index;
    }
    update_currentCycle(next != None ? next : first);
}

void zqInfoCycle::setActive(bool active)
{
    if (active)
        m_timer.start();
    else
        m_timer.stop();
}

void zqInfoCycle::setEnabled(int index, bool enabled)
{
    bool& isEnabled = m_entries[index].isEnabled;
    if (isEnabled == enabled)
        return;
    isEnabled = enabled;
    if (enabled ? m_currentCycle == None : m_currentCycle == index)
        nextCycle();
}

void zqInfoCycle::setInfo(int index, const QVariant& info)
{
    QVariant& known = m_entries[index].info;
    if (known == info)
        return;
    known = info;
    emit infoChanged(index, info);
}
