#include "zqCustomFxEditor.h"

#include "zqCustomFxManager.h"
#include "zqDialogs.h"
#include "zqFilterFactory.h"
#include "zqFxManager.h"
#include "zqService.h"

#include <QApplication>

zqCustomFxEditor::zqCustomFxEditor(QObject* parent)
    : QObject(parent)
    , m_effects(new zqCustomEffectModel(this))
    , m_newEffects(new zqCustomEffectModel(this))
    , m_chain(nullptr)
{
    QStringList names = zqFilterFactory::instance()->filterNames();
    names.sort(Qt::CaseInsensitive);
    m_effects->append(names);

    connect(this, &zqCustomFxEditor::isActiveChanged, this, &zqCustomFxEditor::onActiveChanged);
    for (const auto change : {&QAbstractItemModel::rowsInserted, &QAbstractItemModel::rowsRemoved})
        connect(m_newEffects, change, this, &zqCustomFxEditor::apply);
    connect(m_newEffects, &QAbstractItemModel::rowsMoved, this, &zqCustomFxEditor::apply);
    followStore();
}

/// An effect stays loaded while the editor is closed. Meanwhile it may get another name, or go and leave its name to a
/// new one.
void zqCustomFxEditor::followStore()
{
    const zqCustomFxManager* store = zqCustomFxManager::instance();
    connect(store, &zqCustomFxManager::itemEdited, this, [this](const zqCustomFxItem& item, const zqCustomFxItem& old) {
        if (old.name == get_loadedName())
            update_loadedName(item.name);
    });
    connect(store, &zqCustomFxManager::itemRemoved, this, [this](const QString& name) {
        if (name == get_loadedName())
            reset();
    });
}

void zqCustomFxEditor::apply()
{
    m_chain.changeFilters(m_newEffects->effects());
}

/// The output changes hands between two frames: it is never without effects.
void zqCustomFxEditor::onActiveChanged(bool active)
{
    qDebug() << "onIsActiveChanged" << active;
    if (active)
        takeOutput();
    if (auto* effects = findService<zqFxManager>()) {
        connect(effects, &zqFxManager::holdersChanged, this, &zqCustomFxEditor::takeOutput, Qt::UniqueConnection);
        effects->block(this, active);
    }
    takeOutput();
}

/// Others go first: a test pattern must stay as it is.
void zqCustomFxEditor::takeOutput()
{
    const auto* effects = findService<zqFxManager>();
    m_chain.setActive(get_isActive() && (!effects || effects->isFreeFor(this)));
}

void zqCustomFxEditor::reset()
{
    update_loadedName({});
    clear();
}

void zqCustomFxEditor::clear()
{
    m_newEffects->clear();
}

void zqCustomFxEditor::load(const QString& customEffect)
{
    const zqCustomFxItem item = zqCustomFxManager::instance()->findItem(customEffect);
    if (!item.isValid()) {
        qWarning() << "Can't load" << customEffect;
        return;
    }
    QStringList effects = item.enabledFilters;
    effects.removeDuplicates();
    clear();
    m_newEffects->append(effects);
    update_loadedName(customEffect);
}

void zqCustomFxEditor::addNew(int row)
{
    addNew(m_effects->effectName(row));
}

void zqCustomFxEditor::addNew(const QString& effect)
{
    if (!effect.isEmpty() && m_newEffects->indexOf(effect) < 0)
        m_newEffects->append(effect);
}

void zqCustomFxEditor::removeNew(int row)
{
    m_newEffects->remove(m_newEffects->effectName(row));
}

bool zqCustomFxEditor::save()
{
    zqCustomFxManager* store = zqCustomFxManager::instance();
    const QStringList effects = m_newEffects->effects();
    if (effects.isEmpty()) {
        QApplication::beep();
        return false;
    }
    const bool isNew = get_loadedName().isEmpty();
    const QString name = isNew ? store->askForNewName() : get_loadedName();
    if (name.isEmpty())
        return false;
    if (isNew)
        store->add(zqCustomFxItem{name, effects});
    else
        store->edit({name, effects});
    clear();
    return true;
}

bool zqCustomFxEditor::hasUnsaved() const
{
    // Of a new effect nothing is saved.
    return m_newEffects->effects() != zqCustomFxManager::instance()->findItem(get_loadedName()).enabledFilters;
}

bool zqCustomFxEditor::checkForUnsaved()
{
    if (!hasUnsaved())
        return true;
    if (!zqDialogs::instance()->confirm(tr("Unsaved changes"), tr("Do you want to discard changes?")))
        return false;
    reset();
    return true;
}
