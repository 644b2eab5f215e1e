#pragma once

#include "zqFxGroup.h"
#include "zqFxProcessor.h"

#include <QSet>

#include <optional>

/// Applies the effects: holds the groups of which one is current, and decides whether effects run at all.
class zqFxManager : public zqPropertyObject
{
    Q_OBJECT
    Q_PROPERTY(zqFxProcessor* fxProcessor READ fxProcessor CONSTANT)
    Q_PROPERTY(zqObjectListModelBase* groups READ groups CONSTANT)
    /// Follows the current page: pages without effects switch it off.
    ZQ_PROPERTY(bool, isEnabled, false)
    /// Set while somebody else has the output, whom no effect may touch: see `block`.
    ZQ_PROPERTY(bool, isBlocked, false)
    /// Enabled and not blocked.
    ZQ_READONLY_PROPERTY(bool, isActive, false)
    ZQ_READONLY_PROPERTY(int, currentGroupIndex, 0)
    /// Never null.
    ZQ_READONLY_PROPERTY(zqFxGroup*, currentGroup, nullptr)
public:
    static void registerMetaTypes();

    /// The name is where the settings are kept. Needs a core that runs.
    zqFxManager(const QString& name, QObject* parent);

    zqFxProcessor* fxProcessor() const { return m_processor; }
    zqObjectListModel<zqFxGroup>* groups() const { return m_groups; }
    /// Takes the group over.
    void addGroup(zqFxGroup* group);
    /// The chosen effect; empty in the random mode.
    QString currentFxName() const { return get_currentGroup()->getCurrentFxName(); }

    /// Effects that one random draw combines.
    void setEffectsQuantity(int quantity);

    /// Somebody takes the output, or gives it back. Several may hold it at a time.
    void block(const QObject* holder, bool isBlocked);
    /// Whether nobody else holds the output.
    bool isFreeFor(const QObject* holder) const;

public slots:
    /// Also puts the group into its random mode. Rows outside the list do nothing.
    void setCurrentGroupIndex(int row);
    /// Applies an effect of the current group, or else of the first group that has it, which becomes current.
    /// False when no group has it, and while effects don't run.
    bool setCurrentEffect(const QString& name);
    /// Applies the effect that belongs to the content on show. Content without one, or with one that the user has
    /// removed since, brings back what was chosen before, and new effects in the random mode.
    void followContent(const QString& effect);
    /// Brings back what was chosen before the content's effect; false when the content has none.
    bool endContentEffect();
    /// @name While effects run: see `zqFxGroup`
    void nextIfRandom();
    /// From a group without a choice it goes to the random effects.
    void nextRandom();

signals:
    void holdersChanged();

private:
    void followSavedEffects();
    void createGroups();
    void restore();
    void updateActiveState();
    void makeCurrent(int row);

    /// What the user had chosen before the content brought its effect.
    struct Choice
    {
        int group;
        QString effect; ///< empty in the random mode
    };
    bool isContentEffect() const { return m_former && currentFxName() == m_contentEffect; }

    std::optional<Choice> m_former;
    QString m_contentEffect;

    QString m_name;
    zqFxProcessor* m_processor;
    zqObjectListModel<zqFxGroup>* m_groups;
    QSet<const QObject*> m_holders; ///< of the output
};
