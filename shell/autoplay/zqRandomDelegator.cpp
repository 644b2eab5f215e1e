#include "zqRandomDelegator.h"

#include "zqPlayMode.h"
#include "zqRandomGenerator.h"
#include "zqRandomSupport.h"

#include <QDebug>

static constexpr int HistoryLimit = 100;

zqRandomDelegator::zqRandomDelegator(zqRandomSupport* support, QObject* parent)
    : QObject(parent)
    , m_support(support)
{
}

void zqRandomDelegator::nextAs(const zqPlayMode* mode)
{
    if (mode && mode->get_isRandom())
        nextRandom();
    else
        next();
}

void zqRandomDelegator::stepInSequence(int offset)
{
    const QStringList ids = m_support->ids();
    if (!ids.isEmpty())
        m_support->setCurrentId(ids[(ids.indexOf(m_support->currentId()) + offset + ids.size()) % ids.size()]);
}

void zqRandomDelegator::next()
{
    nextOffset(1);
}

void zqRandomDelegator::nextOffset(int offset)
{
    const QString current = m_support->currentId();
    const QStringList candidates = stepCandidates(current);
    const int position = candidates.indexOf(current);
    if (position < 0)
        return;

    int target = position + offset;
    if (target >= candidates.size())
        target = 0;
    else if (target < 0)
        target = candidates.size() - 1;

    const QString& id = candidates[target];
    qDebug() << "Next:" << offset << id;
    if (offset > 0)
        goForward(id);
    else
        m_support->setCurrentId(id);
}

/// An entry whose file is missing is passed by: only what was reached can be gone back to.
void zqRandomDelegator::goForward(const QString& id)
{
    const QString before = m_support->currentId();
    m_support->setCurrentId(id);
    const QString reached = m_support->currentId();
    if (reached != before)
        addHistory(reached);
}

/// The current item takes part even when it is ignored itself, so that a step can leave it.
QStringList zqRandomDelegator::stepCandidates(const QString& currentId) const
{
    QStringList candidates;
    for (const QString& id : m_support->ids())
        if (id == currentId || !m_support->isIgnoredInRandom(id))
            candidates.append(id);
    return candidates;
}

void zqRandomDelegator::nextRandom()
{
    const QString current = m_support->currentId();
    const QStringList candidates = randomCandidates(current);
    const QString& id = candidates[zqRandomGenerator::instance()->generate(0, candidates.size() - 1)];

    qDebug() << "Random:" << id;
    goForward(id);
}

/// Items that this cycle has not played, other than the current one. When none is left, a new cycle begins.
QStringList zqRandomDelegator::randomCandidates(const QString& currentId)
{
    QStringList eligible;
    for (const QString& id : m_support->ids())
        if (!m_support->isIgnoredInRandom(id))
            eligible.append(id);

    QStringList fresh;
    for (const QString& id : qAsConst(eligible))
        if (id != currentId && !m_played.contains(id))
            fresh.append(id);
    if (!fresh.isEmpty())
        return fresh;

    m_played.clear();
    eligible.removeOne(currentId);
    return eligible.isEmpty() ? QStringList(currentId) : eligible;
}

void zqRandomDelegator::previous()
{
    if (m_history.size() >= 2) {
        m_history.removeFirst();
        const QString id = m_history.first();
        m_support->setCurrentId(id);
        qDebug() << "Previous history:" << id;
        return;
    }
    if (m_history.size() == 1) {
        const QString id = m_history.takeFirst();
        if (id != m_support->currentId()) {
            m_support->setCurrentId(id);
            return;
        }
    }
    nextOffset(-1);
}

void zqRandomDelegator::addHistory(const QString& id)
{
    if (m_history.size() >= HistoryLimit)
        m_history.removeLast();
    m_history.prepend(id);
    m_played.removeOne(id);
    m_played.prepend(id);
}
