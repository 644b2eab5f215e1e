#pragma once

#include "zqFxItem.h"
#include "zqManagerInterface.h"
#include "zqObjectListModel.h"

class zqFilter;
class zqFxChain;
class zqFxProcessor;
class zqShortcutItem;

/// A list of effects to pick from. Either one entry is chosen, or the group is in its random mode, in which it draws
/// some of them anew whenever it is asked to. The effects run while the group is active.
class zqFxGroup : public QObject, public zqManagerInterface
{
    Q_OBJECT
    Q_PROPERTY(zqObjectListModelBase* effectsModel READ effectsModel CONSTANT)
    ZQ_PROPERTY(bool, isActive, false)
    /// Names the group in the settings.
    ZQ_READONLY_PROPERTY(QString, groupId, {})
    ZQ_READONLY_PROPERTY(QString, title, {})
    ZQ_READONLY_PROPERTY(QString, icon, {})
    /// The user's own effects are listed here.
    ZQ_READONLY_PROPERTY(bool, hasCustomEffects, false)
    /// -1 in the random mode.
    ZQ_READONLY_PROPERTY(int, currentEffectIndex, -1)
    /// One random draw yields as many effects as the user wants, not one.
    ZQ_READONLY_PROPERTY(bool, hasMultipleFx, true)
    /// What runs, in its order. A chosen effect of the user's own is taken apart.
    ZQ_READONLY_PROPERTY(QStringList, appliedFxNames, {})
    ZQ_READONLY_PROPERTY(QList<int>, appliedFxIndices, {})
    /// The same in one line.
    ZQ_READONLY_PROPERTY(QString, appliedFxShortName, {})
    /// The one of `appliedFxNames` that the next click on an entry replaces; -1 for none.
    ZQ_PROPERTY(int, selectedFxIndex, -1)
    ZQ_READONLY_PROPERTY(bool, isMusicAwareFilter, false)
public:
    static void registerMetaTypes();

    /// Starts in the random mode, with nothing drawn yet.
    zqFxGroup(const QString& id, const QString& title, const QStringList& effects, QObject* parent);

    zqObjectListModel<zqFxItem>* effectsModel() const { return m_effects; }

public slots:
    /// -1 for the random mode. Other rows outside the list do nothing.
    void setCurrentEffectIndex(int row);
    /// False when there is no entry of that name.
    bool setCurrentEffect(const QString& name);
    /// Puts the entry in the place of the selected one of several that run.
    void selectMultipleFxIndex(int row);

    /// @name Steps through the entries; in sequence also to those that are not enabled
    void next() override { step(1, true); }
    void previous() override { step(-1, true); }
    void nextInSequence() override { step(1, false); }
    void previousInSequence() override { step(-1, false); }

    /// Draws anew in the random mode; otherwise does nothing.
    void nextIfRandom();
    /// Whether random choice and steps visit the effects.
    void setEnabledAll(bool enabled);
    /// Goes to the random mode and draws.
    void nextRandom() { choose(nullptr); }

    void addFilter(const QString& name);
    /// Null while the effect does not run.
    zqFilter* getFilter(const QString& name) const;
    void remove(const QString& name);
    /// Everything that was kept under the old name moves along.
    void rename(const QString& oldName, const QString& newName);
    void setFxProcessor(zqFxProcessor* processor);
    /// Effects that one random draw combines in a group with `hasMultipleFx`. Draws anew in the random mode.
    void setQuantity(int quantity);
    /// Sorts the entries as the user left them.
    void restoreOrder();
    /// Empty in the random mode.
    QString getCurrentFxName() const;
    /// Whether the next random draw can bring anything else than what runs.
    bool canDrawOthers() const;

protected:
    /// After the user's own effects changed: what runs may have another name or other parts.
    void refreshApplied();

private slots:
    void onShortcutChanged(const zqShortcutItem& item, const QString& shortcut);

private:
    QString autoplayKey(const QString& name) const;
    QString orderKey() const;
    QStringList names() const;
    QStringList enabledNames() const;
    void choose(zqFxItem* item);
    void step(int direction, bool onlyEnabled);
    void apply(const QStringList& effects);
    QString draw(const QStringList& candidates);
    void refreshRows();
    void onRowsMoved();
    void saveOrder() const;

    zqObjectListModel<zqFxItem>* m_effects;
    zqFxChain* m_chain;
    zqFxItem* m_current = nullptr; ///< null in the random mode
    QStringList m_drawn; ///< lately, the newest last
    int m_quantity = 1;
    bool m_isRestoringOrder = false;
};
