#pragma once

#include "zqColorStyleModel.h"
#include "zqCustomEffectModel.h"
#include "zqStoredObject.h"

#include <memory>

class zqAbstractApp;
class zqColorStyleFilter;
class zqFxManager;

/// One hue and one random colour effect for the whole show, on the pages that the user chose. They change with the
/// content.
class zqColorStyleSetup : public zqStoredObject
{
    Q_OBJECT
    Q_PROPERTY(QString id READ id CONSTANT)
    Q_PROPERTY(QString title READ title CONSTANT)
    /// The page on show is recoloured.
    ZQ_READONLY_PROPERTY(bool, isActive, false)
    /// The colour effects that may be picked.
    Q_PROPERTY(zqCustomEffectModel* effectsModel READ effectsModel NOTIFY effectsModelChanged)
    /// A new random hue for each content, in place of the base colour.
    ZQ_PROPERTY(bool, isRandomColor, true)
    /// Position of the hue slider, 0 to 1530.
    ZQ_RANGE_PROPERTY(int, baseColor, 0, 0, 1530)
    Q_PROPERTY(zqColorStyleModel* model READ model CONSTANT)
public:
    /// The id starts the settings keys.
    zqColorStyleSetup(const QString& id, const QString& title, QObject* parent);
    ~zqColorStyleSetup() override;

    QString id() const { return m_id; }
    QString title() const { return m_title; }
    zqCustomEffectModel* effectsModel() const { return m_effectsModel; }
    zqColorStyleModel* model() const { return m_model; }
    const zqColorStyleFilter* filter() const { return m_filter.get(); }

    /// Gives each page that can be recoloured its switch, once the pages exist. Nothing is recoloured while the
    /// effects are blocked; without an effect manager they never are.
    void init(const QVector<zqAbstractApp*>& pages, zqFxManager* effects);

public slots:
    /// A new hue and a new effect.
    void update();
    void setEnabled(const QString& effect, bool checked);
    void setEnabledAll(bool checked);
    void restore(bool isReset = false);

signals:
    void effectsModelChanged(zqCustomEffectModel* effectsModel);
    void enabledStateChanged();

private slots:
    void onActiveChanged(bool isActive);
    void updateFilterState();

private:
    void addPage(zqAbstractApp* page, bool isEnabledAtFirst);
    QString effectKey(const QString& effect) const { return m_id + "/" + effect; }
    void updateColor();
    void updateFilter();

    QString m_id;
    QString m_title;
    zqCustomEffectModel* m_effectsModel;
    zqColorStyleModel* m_model;
    std::unique_ptr<zqColorStyleFilter> m_filter;
    zqFxManager* m_effects = nullptr; ///< not owned
};
