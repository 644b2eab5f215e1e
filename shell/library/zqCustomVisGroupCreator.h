#pragma once

#include "zqCustomVisGroup.h"

class zqCustomVisGroupManager;
class zqVisGroupManager;

/// Holds the playlist that the user is putting together, until it gets a name or is thrown away.
class zqCustomVisGroupCreator : public QObject
{
    Q_OBJECT
    Q_PROPERTY(zqCustomVisGroup* newGroup READ newGroup CONSTANT)
public:
    zqCustomVisGroupCreator(zqCustomVisGroupManager* manager, QObject* parent);
    void init(zqVisGroupManager* groupManager);

    zqCustomVisGroup* newGroup() const { return m_newGroup; }

public slots:
    /// Asks for a name and makes a playlist of the draft; false when the user cancels or it can't be saved.
    bool createCustomGroup();
    /// Whether the draft may be left: it is empty, or the user agreed to lose it.
    bool checkUnsavedGroup();

private:
    QString proposedName() const;
    bool createNamed(const QString& name);

    zqCustomVisGroup* m_newGroup;
    zqCustomVisGroupManager* m_manager;
    zqVisGroupManager* m_groupManager = nullptr;
};
