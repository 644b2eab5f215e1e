#include "zqVisAbstractModel.h"

#include "zqSettingsFile.h"

#include <QDir>
#include <QFileInfo>

#include <algorithm>

zqVisAbstractModel::zqVisAbstractModel(QObject* parent)
    : QObject(parent)
{
    m_echoNumber = addParameter(tr("Echoes"), "dialEchoNumber", {0, 8}, {0, 3});
    m_echoOffset = addParameter(tr("Offset"), "dialEchoOffset", {0, 100}, {10, 100});
    m_hue = addParameter(tr("Hue"), "hueSlider", {-1, 1530}, {0, 1530}, -1);
    m_hueMod = addParameter(tr("Hue Mod"), "dialHueMod", {0, 100}, {0, 100});
    m_numberBand = addParameter(tr("Nb Band"), "dialNumberBand", {1, 100}, {1, 100}, 1);
    m_hueBand = addParameter(tr("Hue Band"), "dialHueBand", {0, 100}, {0, 100});

    m_audioLink = addParameter(tr("Audio Link"), "audioLink", {}, {});
    m_audioTreatment = addParameter(tr("Audio Scaling"), "audioTreatment", {}, {});
    m_audioTreatment->setValueList({"Normal", "Logarithmic", "Exponential"});
    m_bpmLink = addParameter(tr("BPM Link"), "bpmLink", {}, {});
    m_signChange = addParameter(tr("Change signs"), "signChange", {}, {});
    m_signChange->setValueList({"Never", "Every 1 beat", "Every 2 beats", "Every 4 beats", "Every 8 beats"});
    m_colorLink = addParameter(tr("Color link"), "colorLink", {}, {});

    addGroup({"", {}, tr("Mode"), {}});
    addGroup({"", tr("Color"), tr("Color"), {m_echoNumber, m_echoOffset, m_hue, m_hueMod, m_numberBand, m_hueBand}});
    addGroup({"", tr("Audio"), tr("Audio"), {m_audioLink, m_audioTreatment, m_bpmLink, m_signChange, m_colorLink}});

    connect(this, &zqVisAbstractModel::changed, this, &zqVisAbstractModel::updateColorTexts);
    updateColorTexts();
}

zqVisAbstractObject* zqVisAbstractModel::addParameter(
    const QString& title, const QString& id, zqVARange range, zqVARange random, int defaultValue)
{
    auto* object = new zqVisAbstractObject(title, id, range, random, defaultValue, this);
    connect(object, &zqVisAbstractObject::valueChanged, this, &zqVisAbstractModel::changed);
    m_objects.push_back(object);
    return object;
}

void zqVisAbstractModel::addElement(
    const QString& id, const QString& title, const QString& lockTitle, const Objects& objects)
{
    addGroup({id, title, lockTitle, objects});
}

void zqVisAbstractModel::addGroup(const Group& group)
{
    const int lockMode = int(m_groups.size());
    m_groups.push_back(group);
    m_lockedModes.append(false);
    for (const zqVisAbstractObject* object : group.objects)
        followLock(object, lockMode);
}

zqVisAbstractObject* zqVisAbstractModel::addAudioList(
    const QString& title, const QString& id, const QStringList& texts, const zqVisAbstractObject* before)
{
    zqVisAbstractObject* list = addParameter(title, id, {}, {});
    list->setValueList(texts);
    Objects& objects = m_groups[Audio].objects;
    objects.insert(std::find(objects.begin(), objects.end(), before), list);
    followLock(list, Audio);
    return list;
}

std::vector<zqVisAbstractModel::Group> zqVisAbstractModel::panelGroups() const
{
    std::vector<Group> groups(m_groups.begin() + FirstElement, m_groups.end());
    groups.insert(groups.end(), {m_groups[Color], m_groups[Audio]});
    return groups;
}

QStringList zqVisAbstractModel::modes() const
{
    QStringList titles;
    for (const Group& group : panelGroups())
        titles.append(group.title);
    return titles;
}

QVariantList zqVisAbstractModel::panels() const
{
    QVariantList panels;
    for (const Group& group : panelGroups()) {
        const QList<QObject*> parameters(group.objects.begin(), group.objects.end());
        panels.append(QVariantMap{{"id", group.id}, {"parameters", QVariant::fromValue(parameters)}});
    }
    return panels;
}

QStringList zqVisAbstractModel::lockModesTitles() const
{
    QStringList titles;
    for (const Group& group : m_groups)
        titles.append(group.lockTitle);
    return titles;
}

void zqVisAbstractModel::toggleLockedMode(int lockMode)
{
    if (lockMode < 0 || lockMode >= m_lockedModes.size())
        return;
    const bool isLocked = !m_lockedModes[lockMode];
    setLockedMode(lockMode, isLocked);
    emit lockedModeToggled(lockMode, isLocked);
}

void zqVisAbstractModel::setLockedMode(int lockMode, bool isLocked)
{
    if (lockMode < 0 || lockMode >= m_lockedModes.size())
        return;
    for (zqVisAbstractObject* object : m_groups[lockMode].objects)
        object->set_locked(isLocked);
    publishLock(lockMode, isLocked);
}

void zqVisAbstractModel::followLock(const zqVisAbstractObject* object, int lockMode)
{
    connect(object, &zqVisAbstractObject::lockedChanged, this, [this, lockMode] { followLocks(lockMode); });
}

/// A group is locked while all its parameters are.
void zqVisAbstractModel::followLocks(int lockMode)
{
    const Objects& objects = m_groups[lockMode].objects;
    publishLock(lockMode, std::all_of(objects.begin(), objects.end(), [](const zqVisAbstractObject* object) {
        return object->get_locked();
    }));
}

void zqVisAbstractModel::publishLock(int lockMode, bool isLocked)
{
    QList<bool> locks = m_lockedModes;
    locks[lockMode] = isLocked;
    update_lockedModes(locks);
}

void zqVisAbstractModel::updateColorTexts()
{
    for (zqVisAbstractObject* object : {m_echoNumber, m_hueMod, m_numberBand, m_hueBand})
        object->update_text(QString::number(object->get_value()));
    m_echoOffset->update_text(QString::number(m_echoOffset->get_value()) + "%");
}

zqVABaseData zqVisAbstractModel::baseData() const
{
    zqVABaseData data;
    data.echoNumber = m_echoNumber->get_value();
    data.echoOffset = m_echoOffset->get_value();
    data.hue = m_hue->get_value();
    data.hueMod = m_hueMod->get_value();
    data.numberBand = m_numberBand->get_value();
    data.hueBand = m_hueBand->get_value();
    data.audioLink = m_audioLink->get_value();
    data.audioTreatment = m_audioTreatment->get_value();
    data.bpmLink = m_bpmLink->get_value();
    data.colorLink = m_colorLink->get_value();
    data.signChange = m_signChange->get_value();
    return data;
}

zqVisAbstractObject* zqVisAbstractModel::object(const QString& id) const
{
    const auto found = std::find_if(
        m_objects.begin(), m_objects.end(), [&id](const zqVisAbstractObject* object) { return object->id() == id; });
    return found != m_objects.end() ? *found : nullptr;
}

std::vector<int> zqVisAbstractModel::values() const
{
    std::vector<int> values;
    for (const zqVisAbstractObject* object : m_objects)
        values.push_back(object->get_value());
    return values;
}

void zqVisAbstractModel::setValues(const std::vector<int>& values)
{
    for (size_t i = 0; i < m_objects.size(); ++i)
        m_objects[i]->set_value(values.at(i));
}

void zqVisAbstractModel::reset()
{
    for (zqVisAbstractObject* object : m_objects)
        object->reset();
}

void zqVisAbstractModel::randomize()
{
    for (zqVisAbstractObject* object : m_objects)
        if (!isKept(object))
            object->randomize();
}

/// Locked colours stay as they are only if the music doesn't begin to turn them.
bool zqVisAbstractModel::isKept(const zqVisAbstractObject* object) const
{
    return object->get_locked() || (object == m_colorLink && m_lockedModes[Color]);
}

void zqVisAbstractModel::takeLocked(const zqVisAbstractModel& other)
{
    using Model = zqVisAbstractModel;
    for (const auto parameter :
        {&Model::m_hue, &Model::m_hueMod, &Model::m_numberBand, &Model::m_hueBand, &Model::m_audioLink,
            &Model::m_audioTreatment, &Model::m_bpmLink, &Model::m_signChange, &Model::m_colorLink}) {
        zqVisAbstractObject* own = this->*parameter;
        const zqVisAbstractObject* source = other.*parameter;
        const int value = source->get_value();
        // A row of a list can mean something else there.
        const bool isSame = own->valueList().value(value) == source->valueList().value(value);
        if (isKept(own) && other.isKept(source) && isSame)
            own->set_value(value);
    }
}

bool zqVisAbstractModel::loadPreset(const QString& path)
{
    const QVariantMap file = zqSettingsFile::read(path);
    if (file.isEmpty()) {
        qWarning() << "loadPreset"
                   << "Can't load" << path;
        return false;
    }
    for (zqVisAbstractObject* object : m_objects)
        object->load(file);
    return true;
}

bool zqVisAbstractModel::savePreset(const QString& path, const QVariantMap& preset)
{
    QDir().mkpath(QFileInfo(path).path());
    return zqSettingsFile::write(path, preset);
}

QVariantMap zqVisAbstractModel::preset() const
{
    QVariantMap values;
    for (const zqVisAbstractObject* object : m_objects)
        values.insert(object->id(), object->get_value());
    return values;
}

QString zqVisAbstractModel::presetAlreadyExists(const QString& folder, const QVariantMap& preset) const
{
    for (const QString& name : QDir(folder).entryList({"*.ini"}, QDir::Files)) {
        const QVariantMap file = zqSettingsFile::read(folder + "/" + name);
        if (std::all_of(m_objects.begin(), m_objects.end(), [&](const zqVisAbstractObject* object) {
                return object->storedValue(file) == object->storedValue(preset);
            }))
            return name;
    }
    return {};
}
