#include "zqFxChain.h"

#include "zqCore.h"
#include "zqFilterManager.h"
#include "zqFxProcessor.h"

void zqFxChain::registerMetaTypes()
{
    zqFilterCtrl::registerMetaTypes();
}

zqFxChain::zqFxChain(QObject* parent)
    : QObject(parent)
    , m_filterManager(zqCore::instance() ? zqCore::instance()->filterManager() : nullptr)
{
}

zqFxChain::~zqFxChain()
{
    if (m_filterManager)
        m_filterManager->forget(&m_filter);
}

bool zqFxChain::isInstalled() const
{
    return m_filterManager && m_filterManager->globalFilter() == &m_filter;
}

void zqFxChain::setActive(bool active)
{
    if (m_filterManager && active != isInstalled())
        m_filterManager->setGlobalFilter(active ? &m_filter : nullptr);
}

void zqFxChain::setFilters(const QStringList& names)
{
    m_filter.setFilters(names);
    refresh();
}

void zqFxChain::changeFilters(const QStringList& names)
{
    m_filter.changeFilters(names);
    refresh();
}

void zqFxChain::remove(const QString& name)
{
    if (m_filter.removeFilter(name))
        refresh();
}

void zqFxChain::refresh()
{
    const QStringList names = m_filter.filterNames();
    if (names != get_enabledFxNames() && isInstalled())
        qDebug() << "Apply filter" << names;
    update_isMusicAwareFilter(m_filter.isMusicAware());
    update_enabledFxNames(names);
}

void zqFxChain::setFxProcessor(zqFxProcessor* processor)
{
    const auto change = [&] {
        m_filter.setProcessorFilter(processor);
    };
    if (m_filterManager)
        m_filterManager->betweenFrames(change);
    else
        change();
}
