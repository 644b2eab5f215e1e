#pragma once

#include "zqInfoAbstract.h"

#include <QElapsedTimer>
#include <QTimer>

#include <vector>

class zqAbstractApi;

/// A service whose items are sources in the web: the messages of the chosen one are fetched and shown. The choice
/// outlasts restarts. A service is then its `fetch`, and what it makes of the answers:
///     void zqInfoRss::fetch(const Source& feed) { m_reader->getFeed(feed.id); }
class zqSourceInfo : public zqInfoAbstract
{
    Q_OBJECT
    /// While sources or messages are on their way.
    ZQ_READONLY_PROPERTY(bool, isLoading, false)
    /// What went wrong, in words for the user; empty while all is well. The next visit tries again.
    ZQ_READONLY_PROPERTY(QString, errorText, {})
public:
    struct Source
    {
        QString id; ///< how the service knows it
        QString name; ///< two sources may share one
    };

    /// The chosen source's id is kept under the key; an empty one keeps none. The hint is shown until there is content.
    zqSourceInfo(const QString& settingsKey, const QString& hint, QObject* parent);

public slots:
    /// The user's choice, which is remembered; steps are not.
    void chooseItem(int index);

protected:
    /// Asks for the messages of a source; `show` ends it. Another source takes the place of one on its way.
    virtual void fetch(const Source& source) = 0;
    void activateImpl() override;
    void refreshCounterImpl() override;
    /// Takes over when the client is busy, and why its requests end without a result. Those are tried again after a
    /// while, as at the next visit; until then the audience reads on what it had.
    void follow(const zqAbstractApi* api);

    /// Makes one of them the current source and fetches it.
    void setSources(const std::vector<Source>& sources, int current);
    /// Empty without a current source.
    QString currentId() const;
    QString storedId() const;
    void storeCurrentId() const;
    /// Waits for the next visit while the service is inactive.
    void fetchCurrent();

    /// A list of texts, or a `zqNewsInfo`. Where there is nothing in it, the user is told why; the next visit asks
    /// again.
    void show(const QVariant& messages, const QString& lack = {});
    /// Tells the user alone: the audience reads on what it had.
    void complain(const QString& reason);

private:
    void fetchAgain();

    QString m_settingsKey;
    std::vector<Source> m_sources;
    bool m_isFetchDue = false; ///< what is shown is not the current source's
    QElapsedTimer m_sinceFetch; ///< of what is shown
    QTimer m_retryTimer{this}; ///< runs after a failure of the web
};
