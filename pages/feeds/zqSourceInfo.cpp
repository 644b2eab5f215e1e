#include "zqSourceInfo.h"

#include "zqAbstractApi.h"
#include "zqSettingsWrapper.h"

static constexpr int Messages = 0; ///< the cycle's only entry
static constexpr int RetryMs = 30000; ///< short for an audience, long for a service in trouble
static constexpr int RefreshMs = 600000; ///< of news on a wall that shows them for days

zqSourceInfo::zqSourceInfo(const QString& settingsKey, const QString& hint, QObject* parent)
    : zqInfoAbstract(parent)
    , m_settingsKey(settingsKey)
{
    cycle()->setEnabled(Messages, true);
    cycle()->setInfo(Messages, QStringList(hint));
    connect(this, &zqInfoAbstract::currentIndexChanged, this, &zqSourceInfo::fetchCurrent);
    m_retryTimer.setSingleShot(true);
    connect(&m_retryTimer, &QTimer::timeout, this, [this] {
        if (get_active())
            activateImpl();
    });
}

void zqSourceInfo::activateImpl()
{
    if (m_isFetchDue)
        fetchCurrent();
    else if (!get_errorText().isEmpty())
        fetchAgain();
}

/// The audience reads on what it had, unless there is something new.
void zqSourceInfo::refreshCounterImpl()
{
    if (m_sinceFetch.isValid() && m_sinceFetch.hasExpired(RefreshMs))
        fetchAgain();
}

void zqSourceInfo::fetchAgain()
{
    const auto row = size_t(get_currentIndex());
    if (!get_active() || row >= m_sources.size())
        return;
    m_sinceFetch.start();
    fetch(m_sources[row]);
}

void zqSourceInfo::follow(const zqAbstractApi* api)
{
    connect(api, &zqAbstractApi::isActiveChanged, this, &zqSourceInfo::update_isLoading);
    connect(api, &zqAbstractApi::canceled, this, [this](const QString& reason) {
        if (reason.isEmpty())
            return;
        complain(reason);
        m_retryTimer.start(RetryMs);
    });
}

void zqSourceInfo::setSources(const std::vector<Source>& sources, int current)
{
    m_sources = sources;
    QStringList names;
    for (const Source& source : sources)
        names.append(source.name);
    if (!setItems(names, current))
        fetchCurrent();
}

void zqSourceInfo::chooseItem(int index)
{
    if (index < 0 || index >= int(m_sources.size()))
        return;
    if (!set_currentIndex(index) && m_isFetchDue)
        fetchCurrent();
    storeCurrentId();
}

QString zqSourceInfo::currentId() const
{
    const auto row = size_t(get_currentIndex());
    return row < m_sources.size() ? m_sources[row].id : QString();
}

QString zqSourceInfo::storedId() const
{
    return appSettings()->value(m_settingsKey).toString();
}

void zqSourceInfo::storeCurrentId() const
{
    if (!m_settingsKey.isEmpty())
        appSettings()->setValue(m_settingsKey, currentId());
}

void zqSourceInfo::fetchCurrent()
{
    const auto row = size_t(get_currentIndex());
    m_isFetchDue = true;
    if (get_active() && row < m_sources.size())
        fetch(m_sources[row]);
}

void zqSourceInfo::show(const QVariant& messages, const QString& lack)
{
    update_errorText(lack);
    if (!m_isFetchDue && !lack.isEmpty())
        return; // of a refresh
    m_isFetchDue = !lack.isEmpty();
    m_sinceFetch.start();
    cycle()->setInfo(Messages, messages);
}

void zqSourceInfo::complain(const QString& reason)
{
    m_isFetchDue |= !m_sinceFetch.isValid(); // a refresh comes again by itself
    update_errorText(reason);
}
