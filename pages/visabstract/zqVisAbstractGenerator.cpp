#include "zqVisAbstractGenerator.h"

#include "zqAutoPlayListener.h"
#include "zqCore.h"
#include "zqFxManager.h"
#include "zqMovingSettings.h"
#include "zqNotificationManager.h"
#include "zqRandomGenerator.h"
#include "zqService.h"
#include "zqVisualizationTask.h"

#include <QCoreApplication>
#include <QDir>
#include <QFileInfo>

static constexpr int BaseLayer = 0;
static constexpr size_t MaxHistory = 1000; ///< autoplay goes on all night
static constexpr int GatheringMs = 2000;

static void changeRandomEffect()
{
    if (auto* effects = findService<zqFxManager>())
        effects->nextIfRandom();
}

zqVisAbstractGenerator::zqVisAbstractGenerator(QObject* parent)
    : zqStoredObject(parent)
    , m_autoPlayListener(new zqAutoPlayListener(this, this))
{
    for (const zqVisAbstractKind& kind : visAbstractKinds()) {
        m_generators.push_back(kind.createGenerator());
        const zqVisAbstractModel* model = m_generators.back().model.get();
        connect(model, &zqVisAbstractModel::lockedModeToggled, this, &zqVisAbstractGenerator::setLockMode);
        connect(model, &zqVisAbstractModel::changed, this, &zqVisAbstractGenerator::onChanged);
    }
    m_saver.setMaxThreadCount(1);
    m_gathering.setSingleShot(true);
    m_gathering.setInterval(GatheringMs);
    connect(&m_gathering, &QTimer::timeout, this, &zqVisAbstractGenerator::saveLastPresets);
    store("smoothTransformation", "visabstract/smoothTransformation", false, [this] {
        for (const zqVisAbstractGener& generator : m_generators)
            generator.visualizer->setSmoothTransformation(m_smoothTransformation);
    });
    restoreLastPresets();
    restoreStored();

    connect(this, &zqVisAbstractGenerator::isActiveChanged, this, &zqVisAbstractGenerator::onActiveChanged);
    connect(this, &zqVisAbstractGenerator::modeVisChanged, this, &zqVisAbstractGenerator::showCurrent);
    connect(qApp, &QCoreApplication::aboutToQuit, this, &zqVisAbstractGenerator::keepLastPresets);
}

QStringList zqVisAbstractGenerator::modelVis() const
{
    QStringList titles;
    for (const zqVisAbstractKind& kind : visAbstractKinds())
        titles.append(kind.title());
    return titles;
}

QVariantList zqVisAbstractGenerator::generators() const
{
    QVariantList generators;
    for (int mode = 0; mode < VisAbstractKindCount; ++mode)
        generators.append(QVariantMap{
            {"pageId", visAbstractKinds()[mode].pageId}, {"model", QVariant::fromValue<QObject*>(model(mode))}});
    return generators;
}

void zqVisAbstractGenerator::showCurrent()
{
    if (auto* task = findService(&zqCore::task); task && get_isActive())
        task->setVisualizer(m_generators[get_modeVis()].visualizer.get(), BaseLayer);
}

void zqVisAbstractGenerator::onActiveChanged(bool isActive)
{
    m_autoPlayListener->set_isActive(isActive);
    showCurrent();
    if (!isActive && !m_isAutoAppMode)
        saveLastPresets();
}

/// What is tuned for hours has to outlive a power cut. A slider that moves with the beat tunes nothing.
void zqVisAbstractGenerator::onChanged()
{
    const bool isTuned = get_isActive() && !m_isAutoAppMode && !zqMovingSettings::isMoving();
    if (isTuned && !m_gathering.isActive())
        m_gathering.start();
}

void zqVisAbstractGenerator::setAutoAppMode(bool isAuto)
{
    if (isAuto)
        saveLastPresets();
    m_gathering.stop();
    m_isAutoAppMode = isAuto;
}

void zqVisAbstractGenerator::remember(int changedMode)
{
    m_history.push_back({get_modeVis(), changedMode, model(changedMode)->values()});
    if (m_history.size() > MaxHistory)
        m_history.pop_front();
    update_hasPrevious(true);
}

bool zqVisAbstractGenerator::set_modeVis(int mode)
{
    if (!zqProperty::isInRange("set_modeVis", mode, 0, VisAbstractKindCount - 1))
        return false;
    handLocked(mode);
    return update_modeVis(mode);
}

/// From the current generator to one that nobody sees yet: it has those values from its first frame on.
void zqVisAbstractGenerator::handLocked(int mode)
{
    if (mode == get_modeVis())
        return;
    model(mode)->takeLocked(*currentModel());
    m_generators[mode].visualizer->settle();
}

void zqVisAbstractGenerator::next()
{
    int mode = get_modeVis();
    if (!currentModel()->get_lockedModes()[zqVisAbstractModel::GeneratorMode])
        mode = zqRandomGenerator::instance()->generate(0, VisAbstractKindCount - 1);
    remember(mode);
    // The figure is new before it is seen.
    handLocked(mode);
    model(mode)->randomize();
    m_gathering.stop(); // nobody has tuned this one
    if (m_isAutoAppMode)
        m_lastPresets[mode] = model(mode)->values();
    update_modeVis(mode);
    changeRandomEffect();
}

void zqVisAbstractGenerator::previous()
{
    if (m_history.empty())
        return;
    const Step step = m_history.back();
    m_history.pop_back();
    update_hasPrevious(!m_history.empty());
    update_modeVis(step.shownMode);
    model(step.changedMode)->setValues(step.values);
    changeRandomEffect();
}

void zqVisAbstractGenerator::resetSettings()
{
    restoreStored(true);
    remember(get_modeVis());
    currentModel()->reset();
}

void zqVisAbstractGenerator::setLockMode(int lockMode, bool isLocked)
{
    for (const zqVisAbstractGener& generator : m_generators)
        generator.model->setLockedMode(lockMode, isLocked);
}

/// Returns what the user is told.
static QString saveNew(const zqVisAbstractModel& model, const zqVisAbstractKind& kind, const QVariantMap& preset)
{
    using Generator = zqVisAbstractGenerator;
    const QString folder = kind.presetDirPath();
    const QString existing = model.presetAlreadyExists(folder, preset);
    if (!existing.isEmpty())
        return Generator::tr("%1 is already saved as \"%2\"")
            .arg(kind.title(), kind.title(QFileInfo(existing).completeBaseName()));
    int number = 1;
    while (QFileInfo::exists(folder + "/" + QString::number(number) + ".ini"))
        ++number;
    const QString name = QString::number(number);
    return zqVisAbstractModel::savePreset(folder + "/" + name + ".ini", preset)
        ? Generator::tr("\"%1\" has been saved \n in app \"Playlists\" -> \"Abstracts\"").arg(kind.title(name))
        : Generator::tr("\"%1\" can't be saved. Please check the folder %2").arg(kind.title(name), folder);
}

void zqVisAbstractGenerator::savePreset()
{
    m_saver.start([this, model = currentModel(), &kind = currentKind(), preset = currentModel()->preset()] {
        const QString message = saveNew(*model, kind, preset);
        QMetaObject::invokeMethod(this, [message] { zqNotificationManager::showToast(message); });
    });
}

/// Also of the generators that were tuned before the current one.
void zqVisAbstractGenerator::saveLastPresets()
{
    for (int mode = 0; mode < VisAbstractKindCount; ++mode) {
        const std::vector<int> values = model(mode)->values();
        if (values == m_lastPresets[mode])
            continue;
        std::unique_ptr<zqGatheredSettings>& file = m_lastFiles[mode];
        if (!file)
            file = std::make_unique<zqGatheredSettings>(visAbstractKinds()[mode].lastPresetPath());
        const QVariantMap preset = model(mode)->preset();
        for (auto value = preset.begin(); value != preset.end(); ++value)
            file->setValue(value.key(), value.value());
        m_lastPresets[mode] = values;
    }
}

void zqVisAbstractGenerator::keepLastPresets()
{
    saveLastPresets();
    for (const std::unique_ptr<zqGatheredSettings>& file : m_lastFiles)
        if (file)
            file->save();
}

void zqVisAbstractGenerator::restoreLastPresets()
{
    for (int mode = 0; mode < VisAbstractKindCount; ++mode) {
        const QString path = visAbstractKinds()[mode].lastPresetPath();
        if (QFileInfo::exists(path) && model(mode)->loadPreset(path))
            m_lastPresets[mode] = model(mode)->values();
        else if (visAbstractKinds()[mode].beginsByChance)
            model(mode)->randomize();
    }
}
