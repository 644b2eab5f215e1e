#pragma once

#include <QObject>
#include <QStringList>

class zqPlayMode;
class zqRandomSupport;

/// Steps through a holder's items: in order, at random without repeating one until all were played, and back
/// through what was played before. Main thread.
class zqRandomDelegator : public QObject
{
    Q_OBJECT
public:
    /// The holder must outlive this object; it is normally its parent.
    zqRandomDelegator(zqRandomSupport* support, QObject* parent);

    /// A step of any size in order; past either end it lands on the item at the other end.
    void nextOffset(int offset);
    /// One place up or down the list, ignored items included; from either end to the other.
    void stepInSequence(int offset);
    /// At random or in order, as the play mode says; in order without one.
    void nextAs(const zqPlayMode* mode);

public slots:
    void next();
    void nextRandom();
    void previous();
    /// Records an item that a step forward has reached.
    void addHistory(const QString& id);

private:
    void goForward(const QString& id);
    QStringList stepCandidates(const QString& currentId) const;
    QStringList randomCandidates(const QString& currentId);

    zqRandomSupport* m_support;
    QStringList m_history; ///< newest first
    QStringList m_played; ///< since the current random cycle began, each id once
};
