#pragma once

#include "zqCustomEffectModel.h"
#include "zqFxChain.h"

/// Lets the user put an effect together from others. While the editor is active, its effect runs on the laser.
class zqCustomFxEditor : public QObject
{
    Q_OBJECT
    /// All there are, by name.
    Q_PROPERTY(zqCustomEffectModel* effectsModel READ effectsModel CONSTANT)
    /// Those of the new effect, in the order in which they run.
    Q_PROPERTY(zqCustomEffectModel* newEffectsModel READ newEffectsModel CONSTANT)
    ZQ_PROPERTY(bool, isActive, false)
    /// The saved effect that is edited; empty for a new one.
    ZQ_READONLY_PROPERTY(QString, loadedName, {})
public:
    explicit zqCustomFxEditor(QObject* parent);

    zqCustomEffectModel* effectsModel() const { return m_effects; }
    zqCustomEffectModel* newEffectsModel() const { return m_newEffects; }

public slots:
    /// Begins a new effect.
    void reset();
    void clear();
    /// Edits a saved effect from now on.
    void load(const QString& customEffect);
    /// Adds the effect of that row of `effectsModel`, once.
    void addNew(int row);
    void addNew(const QString& effect);
    /// Takes out that row of `newEffectsModel`.
    void removeNew(int row);
    /// Asks for a name when there is none yet; false when nothing was saved.
    bool save();
    bool hasUnsaved() const;
    /// False when the user wants to keep working on it; otherwise unsaved changes are gone.
    bool checkForUnsaved();

private:
    void followStore();
    void onActiveChanged(bool active);
    void takeOutput();
    /// The laser shows what is listed.
    void apply();

    zqCustomEffectModel* m_effects;
    zqCustomEffectModel* m_newEffects;
    zqFxChain m_chain;
};
