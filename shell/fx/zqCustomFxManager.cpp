#include "zqCustomFxManager.h"

#include "zqDialogs.h"
#include "zqFilterFactory.h"
#include "zqNotificationManager.h"
#include "zqSettingsFile.h"
#include "zqSettingsWrapper.h"

#include <algorithm>

static const QString ItemsKey = QStringLiteral("customFX");
static const QString FormerItemsKey = QStringLiteral("global_fx/customFX");
static const QString EffectsKey = QStringLiteral("enabledEffects");
static const QString NameKey = QStringLiteral("id");

zqCustomFxManager* zqCustomFxManager::instance()
{
    static zqCustomFxManager manager;
    return &manager;
}

zqCustomFxManager::zqCustomFxManager()
{
    restore();
    findNewName();
}

static QStringList readEffects(QSettings& settings)
{
    const QStringList known = zqFilterFactory::instance()->allFilterNames();
    QStringList effects;
    const int count = zqSettingsFile::beginReadArray(settings, EffectsKey);
    for (int i = 0; i < count; ++i) {
        settings.setArrayIndex(i);
        const QString effect = settings.value(NameKey).toString();
        if (known.contains(effect))
            effects.append(effect);
    }
    settings.endArray();
    return effects;
}

void zqCustomFxManager::restore()
{
    QSettings& settings = *appSettings();
    const bool isFormer = !settings.contains(ItemsKey + "/size");
    const int count = zqSettingsFile::beginReadArray(settings, isFormer ? FormerItemsKey : ItemsKey);
    for (int i = 0; i < count; ++i) {
        settings.setArrayIndex(i);
        m_items.append({settings.value(NameKey).toString(), readEffects(settings)});
    }
    settings.endArray();
}

void zqCustomFxManager::save()
{
    QSettings& settings = *appSettings();
    settings.remove(ItemsKey);
    settings.beginWriteArray(ItemsKey, m_items.size());
    for (int i = 0; i < m_items.size(); ++i) {
        settings.setArrayIndex(i);
        settings.setValue(NameKey, m_items[i].name);
        const QStringList& effects = m_items[i].enabledFilters;
        settings.beginWriteArray(EffectsKey, effects.size());
        for (int k = 0; k < effects.size(); ++k) {
            settings.setArrayIndex(k);
            settings.setValue(NameKey, effects[k]);
        }
        settings.endArray();
    }
    settings.endArray();
}

void zqCustomFxManager::findNewName()
{
    const auto isTaken = [this](const QString& name) {
        return std::any_of(m_items.begin(), m_items.end(),
            [&](const zqCustomFxItem& item) { return item.name.compare(name, Qt::CaseInsensitive) == 0; });
    };
    for (int number = 1;; ++number) {
        const QString name = tr("Multi ") + QString::number(number);
        if (isTaken(name))
            continue;
        update_newName(name);
        return;
    }
}

int zqCustomFxManager::indexOf(const QString& name) const
{
    const auto item
        = std::find_if(m_items.begin(), m_items.end(), [&](const zqCustomFxItem& saved) { return saved.name == name; });
    return item == m_items.end() ? -1 : int(item - m_items.begin());
}

zqCustomFxItem zqCustomFxManager::findItem(const QString& name) const
{
    return m_items.value(indexOf(name));
}

QString zqCustomFxManager::findItem(const QStringList& effects) const
{
    for (const zqCustomFxItem& item : m_items)
        if (item.enabledFilters == effects)
            return item.name;
    return {};
}

void zqCustomFxManager::add(const zqCustomFxItem& item)
{
    m_items.append(item);
    findNewName();
    emit itemAdded(item);
    save();
    zqNotificationManager::showSaved('"' + item.name + "\" " + tr("has been saved in Effects > Saved"));
}

QString zqCustomFxManager::add(const QStringList& effects)
{
    QStringList plain;
    for (const QString& effect : effects) {
        const zqCustomFxItem saved = findItem(effect);
        plain += saved.isValid() ? saved.enabledFilters : QStringList(effect);
    }
    plain.removeDuplicates();
    const QString name = get_newName();
    add(zqCustomFxItem{name, plain});
    return name;
}

void zqCustomFxManager::replace(int index, const zqCustomFxItem& item)
{
    const zqCustomFxItem old = std::exchange(m_items[index], item);
    findNewName();
    emit itemEdited(item, old);
    save();
}

void zqCustomFxManager::edit(const zqCustomFxItem& item)
{
    const int index = indexOf(item.name);
    if (index >= 0)
        replace(index, item);
}

void zqCustomFxManager::rename(const QString& name)
{
    const QString newName = indexOf(name) < 0 ? QString() : askForNewName(name);
    const int index = indexOf(name); // pads go on working while the user is asked
    if (index >= 0 && !newName.isEmpty())
        replace(index, {newName, m_items[index].enabledFilters});
}

void zqCustomFxManager::remove(const QString& effect)
{
    const QString name = effect; // it may belong to the entry that goes
    if (indexOf(name) < 0) {
        qWarning() << "remove" << name << "not found";
        return;
    }
    if (!zqDialogs::instance()->confirm(
            tr("Confirm Deletion"), tr("Are you sure you want to remove FX:\n%1?").arg(name)))
        return;
    const int index = indexOf(name); // a pad may have asked a second time meanwhile
    if (index < 0)
        return;
    m_items.removeAt(index);
    save();
    findNewName();
    emit itemRemoved(name);
}

QString zqCustomFxManager::askForNewName(const QString& oldName) const
{
    const QStringList builtIn = zqFilterFactory::instance()->allFilterNames();
    QString label = tr("Name:");
    QString name = oldName;
    for (;;) {
        const auto answer = zqDialogs::instance()->askText(tr("Custom FX Name"), label, name);
        name = answer.value_or(QString());
        if (name.isEmpty() || (indexOf(name) < 0 && !builtIn.contains(name)))
            return name;
        label = tr("Effect with the same name exists. \n") + tr("Name:");
    }
}
