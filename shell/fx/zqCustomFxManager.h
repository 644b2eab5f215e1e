#pragma once

#include "zqProperty.h"

#include <QStringList>

/// One of the user's own effects: a name for several effects in a row.
struct zqCustomFxItem
{
    QString name;
    QStringList enabledFilters; ///< in the order in which they run

    bool isValid() const { return !name.isEmpty(); }
    bool operator==(const zqCustomFxItem& other) const
    {
        return name == other.name && enabledFilters == other.enabledFilters;
    }
};
Q_DECLARE_METATYPE(zqCustomFxItem)

/// Keeps the user's own effects, in the settings file too. Their names stand wherever an effect's name stands.
class zqCustomFxManager : public QObject
{
    Q_OBJECT
    /// What the next effect is called when nobody is asked.
    ZQ_READONLY_PROPERTY(QString, newName, {})
public:
    /// Created on first use, and gone with the program. Main thread.
    static zqCustomFxManager* instance();

    zqCustomFxManager();

    const QVector<zqCustomFxItem>& items() const { return m_items; }
    /// Invalid when there is none.
    zqCustomFxItem findItem(const QString& name) const;
    /// The name of the first one that runs exactly these effects; empty when there is none.
    QString findItem(const QStringList& effects) const;

public slots:
    void add(const zqCustomFxItem& item);
    /// Saves effects under the new name, which it returns. The user's own effects among them are taken apart.
    QString add(const QStringList& effects);
    /// Replaces the effects of the one with that name.
    void edit(const zqCustomFxItem& item);
    /// These two ask the user.
    void rename(const QString& name);
    void remove(const QString& effect);
    /// Until the name is free; empty when the user cancels.
    QString askForNewName(const QString& oldName = {}) const;

signals:
    void itemAdded(zqCustomFxItem item);
    /// It runs other effects, or has another name.
    void itemEdited(zqCustomFxItem item, zqCustomFxItem oldItem);
    void itemRemoved(QString name);

private:
    int indexOf(const QString& name) const;
    void replace(int index, const zqCustomFxItem& item);
    void restore();
    void save();
    void findNewName();

    QVector<zqCustomFxItem> m_items;
};
