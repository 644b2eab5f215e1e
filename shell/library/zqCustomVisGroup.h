#pragma once

#include "zqGatheredSettings.h"
#include "zqVisGroup.h"

#include <QVector>

class zqVisGroupRegister;

/// One entry of a playlist: it refers to a visualizer of another group.
struct zqCustomVisGroupItem
{
    QString id; ///< in this playlist, where it is unique
    QString groupId; ///< of the group that holds the visualizer
    QString sourceId; ///< the visualizer's id there
};
Q_DECLARE_METATYPE(zqCustomVisGroupItem)

/// A playlist: visualizers of other groups in the user's order. Its entries share the visualizers and have effects
/// and durations of their own. A dynamic playlist lives in a file. What is out of reach at a start stays, marked as
/// missing.
class zqCustomVisGroup : public zqVisGroup
{
    Q_OBJECT
public:
    /// Letters, digits, blanks and parentheses: the id names the file.
    static bool isValidId(const QString& id);
    /// Where the files lie; created when missing.
    static QString folder();

    zqCustomVisGroup(const QString& id, bool isDynamic, QObject* parent);

    /// A dynamic playlist reads its file now: every other group must have its entries.
    void setGroupManager(const zqVisGroupRegister* groupManager);

    bool isDynamicGroup() const { return m_isDynamic; }
    QString configPath() const { return configPath(get_groupId()); }
    static QString configPath(const QString& groupId);

    const QVector<zqCustomVisGroupItem>& customItems() const { return m_items; }
    /// Adds what these refer to; false when the file can't be written.
    [[nodiscard]] bool addCustomItems(const QVector<zqCustomVisGroupItem>& items);
    /// The id of the entry that refers to this one; empty when there is none.
    QString itemOf(const zqVisGroup* group, const QString& visualizerId) const;
    /// The same for a visualizer of any group, as hotkeys name it.
    QString itemOf(const QString& visualizerId) const;
    /// The visualizer's entry in its own group; invalid when that is gone.
    zqVisualizeItem sourceOf(const QString& itemId) const;

    /// Removes every entry that refers to this one.
    void removeCustomItem(const zqVisGroup* group, const QString& visualizerId);
    /// Marks every entry that refers to this one.
    void setSourceMissing(const zqVisGroup* group, const QString& visualizerId, bool isMissing);
    /// Deletes the file, and takes out all entries and what was kept for them. False when the file can't be deleted.
    bool discard();
    /// Another group goes by a new id.
    void followRename(const QString& formerGroupId, const QString& groupId);

public slots:
    /// Both add an entry of another group, which is named by its id or by its row there. An entry of another
    /// playlist is followed to the group that holds the visualizer.
    void addCustomItem(const QString& groupId, const QString& visId);
    void addCustomItem(const QString& groupId, int row);
    void removeCustomItem(int index);
    /// Asks for another name when this one is taken or impossible, and returns false.
    bool rename(const QString& name);
    void clear() override;
    /// Every change reaches the file soon, and with this at once. False when it can't be written.
    [[nodiscard]] bool save();

signals:
    void customItemRemoved(zqCustomVisGroupItem item);

protected:
    void addItem(const zqVisGroup* group, const zqVisualizeItem& source);

    const zqVisGroupRegister* m_groupManager = nullptr;

private:
    void readItems();
    void store();
    bool moveFile(const QString& newId);
    void fillManager();
    QString freeItemId(const QString& visualizerId) const;
    int indexOf(const QString& itemId) const;
    zqVisualizeItem toCustomItem(const zqVisGroup* group, const zqVisualizeItem& source, const QString& id) const;
    void addRoot(const zqVisGroup* group, const QString& visualizerId);
    void onVisualizerRemoved(const zqVisualizeItem& entry);
    void onMoved(int from, int to);

    bool m_isDynamic;
    std::unique_ptr<zqGatheredSettings> m_file; ///< null without one
    QVector<zqCustomVisGroupItem> m_items; ///< in the order of the manager's rows
};
