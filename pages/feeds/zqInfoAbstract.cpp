#include "zqInfoAbstract.h"

static constexpr int CounterRefreshMs = 10000;

zqInfoAbstract::zqInfoAbstract(QObject* parent)
    : QObject(parent)
    , m_cycle(new zqInfoCycle(this))
{
    m_counterTimer.setInterval(CounterRefreshMs);
    connect(&m_counterTimer, &QTimer::timeout, this, [this] { refreshCounterImpl(); });
    connect(this, &zqInfoAbstract::activeChanged, this, &zqInfoAbstract::onActiveChanged);
    connect(m_cycle, &zqInfoCycle::infoChanged, this, &zqInfoAbstract::updateCurrentInfo);
    connect(m_cycle, &zqInfoCycle::currentCycleChanged, this, &zqInfoAbstract::updateCurrentInfo);
}

void zqInfoAbstract::onActiveChanged(bool active)
{
    m_cycle->setActive(active);
    if (!active) {
        m_counterTimer.stop();
        return;
    }
    m_counterTimer.start();
    activateImpl();
    refreshCounterImpl();
}

bool zqInfoAbstract::setItems(const QStringList& items, int currentIndex)
{
    const bool isMoved = currentIndex != m_currentIndex;
    m_currentIndex = currentIndex;
    update_items(items);
    if (isMoved)
        emit currentIndexChanged(currentIndex);
    return isMoved;
}
