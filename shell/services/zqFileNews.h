#pragma once

#include <QObject>

class zqNotificationManager;
class zqSingleInstance;

/// Tells in the window when files can't be saved or read, and when others lie in their place or the program's.
class zqFileNews : public QObject
{
    Q_OBJECT
public:
    /// From when the window can show it, for as long as there are notifications.
    zqFileNews(const zqSingleInstance* starts, zqNotificationManager* notifications);

private:
    void tellOfDamaged() const;
    void tellOfTrouble() const;
    void tellOfReplaced(const QString& folder) const;
    void lookForNewFiles() const;
    QString hintFor(const QString& troubledFolder) const;

    zqNotificationManager* m_notifications;
    const QString m_settings; ///< the file's path
};
