#pragma once

#include <QNetworkAccessManager>
#include <QStringList>
#include <QUrl>

/// Takes the place of the user's browser while it lives, and of the user, who answers the consent pages of the stage.
class StageBrowser : public QObject
{
    Q_OBJECT
public:
    StageBrowser();
    ~StageBrowser() override;

    bool isGranting = true; ///< false: the user says no
    bool isAnswering = true; ///< false: the user looks at the page and does nothing
    QStringList opened; ///< the addresses
    QString shown; ///< the last page

public slots:
    void open(const QUrl& address);

private:
    void visit(const QUrl& address);

    QNetworkAccessManager m_network;
};
