#pragma once

#include "zqVisGroup.h"

#include <QTimer>

/// Everything that the user has imported. Files that turn out to be damaged are put aside or passed by, never deleted.
class zqMyMediaVisGroup : public zqVisGroup
{
    Q_OBJECT
public:
    explicit zqMyMediaVisGroup(QObject* parent);

    /// Where damaged files go.
    static QString asideFolder();

protected:
    void initSubmanager() override;

private:
    void migrateToImportsDir() const;
    void checkSome();
    void putAside(const QString& path, bool isRead);
    void reportAside();
    void removeMusic(const zqVisualizeItem& removed) const;

    QStringList m_unchecked; ///< ids of entries whose files may be damaged
    QTimer m_checkTimer;
    QStringList m_aside; ///< names of files that the user hasn't been told of
    QTimer m_reportTimer;
};
