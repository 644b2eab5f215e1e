#include "zqVisManager.h"

#include "zqAutoPlayListener.h"
#include "zqCore.h"
#include "zqCustomFxManager.h"
#include "zqDialogs.h"
#include "zqDirectionSupport.h"
#include "zqFxManager.h"
#include "zqNotificationManager.h"
#include "zqRandomDelegator.h"
#include "zqService.h"
#include "zqSettingsWrapper.h"
#include "zqShortcutManager.h"
#include "zqTools.h"
#include "zqVisualizationTask.h"
#include "zqVisualizer.h"

#include <QFile>
#include <QFileInfo>
#include <QPointer>
#include <qqml.h>

static const QString SettingsPrefix = QStringLiteral("visualizers/");
/// Current until the user has chosen another one; in a group without it the first entry is.
static const QString FirstVisualizer = QStringLiteral("Synesthesia");
static constexpr double NoDuration = zqVisualizeItem::NoDuration;
static constexpr int BaseLayer = 0;

static zqVisualizationTask* task()
{
    return findService(&zqCore::task);
}

static zqFxManager* effects()
{
    return findService<zqFxManager>();
}

void zqVisManager::registerMetaTypes()
{
    zqVisDirectionCtrl::registerMetaTypes();
}

zqVisManager::zqVisManager(const QString& id, QObject* parent)
    : QObject(parent)
    , m_id(id)
    , m_autoPlayListener(new zqAutoPlayListener(this, this))
    , m_randomDelegator(new zqRandomDelegator(this, this))
    , m_direction(new zqVisDirectionCtrl(this))
    , m_model(new zqVisModel(this, this))
{
    qmlRegisterAnonymousType<zqAutoPlay>("Corvane", 1);
    qmlRegisterAnonymousType<zqVisDirectionCtrl>("Corvane", 1);
    qmlRegisterAnonymousType<zqVisModel>("Corvane", 1);
    connectParts();
    updateIcon();
}

zqVisManager::~zqVisManager()
{
    if (m_playing && task() && task()->getBaseVisualizer() == m_playing.get())
        task()->setVisualizer(nullptr, BaseLayer);
}

void zqVisManager::connectParts()
{
    if (m_autoPlayListener->autoPlay())
        connect(m_autoPlayListener->autoPlay()->timer(), &zqAutoPlayTimer::isActiveChanged, this, [this](bool active) {
            if (!active || !get_isActive())
                return;
            updateAutoDuration();
            if (!ids().isEmpty() && countEnabledVisualizers() == 0 && !m_autoPlayListener->autoPlay()->get_isFxOnly())
                zqNotificationManager::showToast(
                    tr("Autoplay finds nothing to play on this page: no figure is ticked"));
        });

    connect(m_model, &zqVisModel::dataChanged, this, &zqVisManager::onModelDataChanged);
    connect(m_model, &zqVisModel::rowsRemoved, this, &zqVisManager::followCurrentRow);
    connect(m_model, &zqVisModel::rowsInserted, this, &zqVisManager::followCurrentRow);
    connect(m_model, &zqVisModel::moved, this, &zqVisManager::followCurrentRow);
    if (task())
        connect(task(), &zqVisualizationTask::baseVisualizerChanged, this, [this](const zqVisualizer* visualizer) {
            if (visualizer != m_playing.get())
                m_playing.reset();
            updateOnShow();
        });
    const auto replaceFx = [this](const QString& former, const QString& fx) {
        for (const QString& id : ids())
            if (fx != former && m_visualizers.value(id).fx == former)
                setVisFx(id, fx);
    };
    const zqCustomFxManager* savedFx = zqCustomFxManager::instance();
    connect(savedFx, &zqCustomFxManager::itemEdited, this,
        [=](const zqCustomFxItem& fx, const zqCustomFxItem& former) { replaceFx(former.name, fx.name); });
    connect(savedFx, &zqCustomFxManager::itemRemoved, this, [=](const QString& fx) { replaceFx(fx, {}); });
}

QString zqVisManager::settingsKey(const QString& visualizerId, const QString& name) const
{
    return SettingsPrefix + m_id + "/" + visualizerId + "/" + name;
}

// Icon and titles

void zqVisManager::onModelDataChanged(const QModelIndex& entry, const QModelIndex&, const QVector<int>& roles)
{
    if (!roles.contains(zqVisModel::iconRole))
        return;
    if (get_icon().isEmpty())
        updateIcon();
    if (entry.row() == m_currentVisualizerIndex)
        update_contentIcon(entry.data(zqVisModel::iconRole).toString());
}

/// A group without an icon takes the picture of its first entry, and keeps it until an entry is removed.
void zqVisManager::updateIcon()
{
    const QString file = ":/image/visGroupIcons/" + m_id + ".svg";
    update_icon(QFile::exists(file) ? "qrc" + file : m_model->index(0).data(zqVisModel::iconRole).toString());
}

/// The current entry stays current wherever its row goes.
void zqVisManager::followCurrentRow()
{
    const int row = m_model->indexOf(m_currentId);
    if (row >= 0)
        update_currentVisualizerIndex(row);
}

// The laser

/// The entry's file if the user has moved or deleted it while the program runs, else empty.
static QString missingFile(const zqVisualizeItem& item)
{
    return QFile::exists(item.filePath) ? QString() : item.filePath;
}

void zqVisManager::setActive(bool active)
{
    if (active == m_isActive)
        return;
    m_autoPlayListener->set_isActive(active);
    if (active && m_visualizers.contains(m_currentId)) {
        if (m_autoPlayListener->get_isPlaying() && !missingFile(m_visualizers.value(m_currentId)).isEmpty())
            next();
        updateAutoDuration();
        const zqVisualizeItem current = m_visualizers.value(m_currentId);
        play(current);
        if (effects() && !current.fx.isEmpty())
            effects()->followContent(current.fx);
    } else {
        clearLaser();
    }
    // What a draft leaves on the laser goes on with its effect, and may be another manager's by now.
    if (!active && m_isAllowNullVis) {
        if (effects())
            effects()->endContentEffect();
        if (zqAutoPlay* autoPlay = m_autoPlayListener->autoPlay())
            autoPlay->tempTimer()->set_isActive(false);
    }
    update_isActive(active);
}

void zqVisManager::play(const zqVisualizeItem& item)
{
    if (!task())
        return;
    const QString missing = missingFile(item);
    if (!missing.isEmpty())
        zqNotificationManager::showToast(tr("The file of \"%1\" is missing\n%2").arg(item.name, missing));
    if (auto* player = dynamic_cast<zqDirectionSupport*>(item.visualizer.get()))
        player->setDirectionCtrl(m_direction);
    m_playing = item.visualizer;
    task()->setVisualizer(item.visualizer, BaseLayer);
}

void zqVisManager::clearLaser()
{
    if (m_isAllowNullVis && task())
        task()->setVisualizer(nullptr, BaseLayer);
}

/// An entry's own duration runs on autoplay's second timer, while the step timer rests.
void zqVisManager::updateAutoDuration()
{
    zqAutoPlay* autoPlay = m_autoPlayListener->autoPlay();
    if (!autoPlay)
        return;
    const zqVisualizeItem current = m_visualizers.value(m_currentId);
    autoPlay->tempTimer()->set_isActive(false);
    if (autoPlay->timer()->get_isActive() && current.hasDuration()) {
        autoPlay->tempTimer()->set_duration(std::max(current.duration, zqAutoPlay::MinDuration));
        autoPlay->tempTimer()->set_isActive(true);
    } else {
        autoPlay->timer()->set_isBlocked(false);
        autoPlay->timer()->restart();
    }
}

// Steps

bool zqVisManager::isIgnoredInRandom(const QString& id) const
{
    const zqVisualizeItem item = m_visualizers.value(id);
    return !item.enabled || item.ignoreInRandom || id == m_currentId || (m_metGone > 0 && !missingFile(item).isEmpty());
}

/// To look for the files of thousands of entries takes its time: only a step that meets one without its file is taken
/// again, and then looks at them all.
void zqVisManager::step(const std::function<void()>& take)
{
    m_isStepping = true;
    int metBefore = 0;
    do {
        metBefore = m_metGone;
        take();
    } while (m_metGone > metBefore);
    m_isStepping = false;
    m_metGone = 0;
}

/// Whoever goes through the list row by row gets what they choose.
void zqVisManager::setCurrentId(const QString& id)
{
    if (m_isStepping && id != m_currentId && !missingFile(m_visualizers.value(id)).isEmpty())
        ++m_metGone;
    else
        setCurrentVisualizer(id);
}

void zqVisManager::next()
{
    step([this] { m_randomDelegator->nextAs(m_autoPlayListener->playMode()); });
}

void zqVisManager::previous()
{
    step([this] { m_randomDelegator->previous(); });
}

void zqVisManager::nextInSequence()
{
    m_randomDelegator->stepInSequence(1);
}

void zqVisManager::previousInSequence()
{
    m_randomDelegator->stepInSequence(-1);
}

// The current entry

zqVisualizeItem zqVisManager::currentVisualizeItem() const
{
    return m_visualizers.value(m_model->getVisualizerId(m_currentVisualizerIndex));
}

void zqVisManager::setCurrentVisualizer(const QString& visualizerId)
{
    if (!m_visualizers.contains(visualizerId))
        return;
    makeCurrent(m_visualizers.value(visualizerId));
    appSettings()->setValue(SettingsPrefix + m_id + "/name", m_currentId);
}

void zqVisManager::makeCurrent(const zqVisualizeItem& item)
{
    m_currentId = item.id;
    if (m_isActive) {
        play(item);
        updateAutoDuration();
        if (effects())
            effects()->followContent(item.fx);
    }
    updateOnShow();
    update_currentVisualizerIndex(m_model->indexOf(item.id));
    update_contentTitle(item.name);
    const QString picture = m_model->index(m_currentVisualizerIndex).data(zqVisModel::iconRole).toString();
    if (!picture.isEmpty())
        update_contentIcon(picture);
}

void zqVisManager::updateOnShow()
{
    const zqVisualizer* playing = task() ? task()->getBaseVisualizer() : nullptr;
    update_isOnShow(playing && playing == m_visualizers.value(m_currentId).visualizer.get());
}

void zqVisManager::setCurrentVisualizerIndex(int index)
{
    const QString id = m_model->getVisualizerId(index);
    if (id.isEmpty())
        return;
    setCurrentVisualizer(id);
    m_autoPlayListener->stopForChoice();
}

bool zqVisManager::removeCurrentVisualizer()
{
    const zqVisualizeItem item = currentVisualizeItem();
    if (!item.isValid())
        return false;
    const QString question = tr("Are you sure you want to remove:\n%1?").arg(item.name);
    const QPointer<zqVisManager> guard(this); // a pad may delete the playlist meanwhile
    if (zqDialogs::instance()->confirm(tr("Confirm Deletion"), question) && guard)
        removeVisualizer(item.id);
    return true;
}

/// The laser would stay dark. The user's choice is kept for the day when it is back.
void zqVisManager::passOverMissing()
{
    if (!currentVisualizeItem().isMissing)
        return;
    for (const QString& id : ids()) {
        const zqVisualizeItem item = m_visualizers.value(id);
        if (!item.isMissing)
            return makeCurrent(item);
    }
}

void zqVisManager::restoreLastVis()
{
    setCurrentVisualizer(appSettings()->value(SettingsPrefix + m_id + "/name", FirstVisualizer).toString());
    passOverMissing();
    m_currentId = m_model->getVisualizerId(m_currentVisualizerIndex);
}

// Entries

bool zqVisManager::addVisualizer(const zqVisualizeItem& item, bool withSort)
{
    if (m_visualizers.contains(item.id)) {
        qWarning() << "addVisualizer" << m_id << ": can't add the same vis" << item.id;
        return false;
    }
    if (auto* player = dynamic_cast<zqDirectionSupport*>(item.visualizer.get())) {
        // A copy leaves the control alone: its source may be playing.
        if (item.sourceId.isEmpty())
            player->setDirectionCtrl(m_direction);
        if (player->hasDirectionChoice())
            m_direction->update_isActive(true);
    }

    zqVisualizeItem entry = item;
    if (entry.fx.isEmpty())
        entry.fx = storedFx(item.id, {});
    if (entry.duration == NoDuration)
        entry.duration
            = std::max(NoDuration, appSettings()->value(settingsKey(item.id, "duration"), NoDuration).toDouble());
    m_visualizers.insert(item.id, entry);
    m_model->append(entry, withSort);

    if (m_model->get_length() == 1) {
        // Not the user's choice: the stored one is still to be restored.
        makeCurrent(entry);
        if (m_isActive) // a playlist that is saved during a show is no choice for the laser
            m_autoPlayListener->stopForChoice();
        if (get_icon().isEmpty())
            updateIcon();
    }
    return true;
}

bool zqVisManager::removeVisualizer(const QString& visualizerId)
{
    if (!m_visualizers.contains(visualizerId)) {
        qWarning() << "removeVisualizer"
                   << "Can't remove vis, not exists" << visualizerId;
        return false;
    }
    const zqVisualizeItem item = m_visualizers.value(visualizerId);
    if (!deleteFile(item))
        return false;

    const int row = m_model->indexOf(item.id);
    const bool hasOther = countEnabledVisualizers() > int(item.enabled);
    if (item.id == m_currentId && hasOther)
        next();
    m_visualizers.remove(item.id);
    m_model->remove(item);
    if (item.id == m_currentId)
        leaveRemoved(row);
    updateIcon();

    forgetSettings(item.id);
    emit visualizerRemoved(item);
    return true;
}

/// Nothing else was enabled: the entry that took the removed one's place becomes the current one.
void zqVisManager::leaveRemoved(int row)
{
    if (!m_visualizers.isEmpty()) {
        setCurrentVisualizer(m_model->getVisualizerId(std::min(row, m_model->get_length() - 1)));
        return;
    }
    m_currentId.clear();
    update_contentTitle({});
    update_contentIcon({});
    if (m_isActive)
        clearLaser();
}

bool zqVisManager::deleteFile(const zqVisualizeItem& item) const
{
    const QFileInfo file(item.filePath);
    const bool isCopy = !item.sourceId.isEmpty();
    if (isCopy || item.filePath.isEmpty() || !(file.exists() || file.isSymLink()))
        return true;
    const bool isFolder = file.isDir() && !file.isSymLink();
    if (isFolder ? zqTools::removeFolder(item.filePath) : QFile::remove(item.filePath))
        return true;
    qWarning() << "removeVisualizer" << (isFolder ? "Can't remove folder" : "Can't remove file") << item.filePath;
    zqDialogs::instance()->warn(tr("Remove visualizer error"),
        isFolder ? tr("Can't remove visualizer folder. Please check file permissions")
                 : tr("Can't remove visualizer file. Please check file permissions"));
    return false;
}

/// The id may be given out again, to an entry that starts without these. It can be any text, also the name of a whole
/// group of settings: only the entry's own keys may go.
void zqVisManager::forgetSettings(const QString& visualizerId) const
{
    appSettings()->remove(SettingsPrefix + visualizerId + "/enabled");
    appSettings()->remove(SettingsPrefix + visualizerId + "/quality");
    if (auto* hotkeys = findHotkeys())
        hotkeys->reset(visualizerId, zqShortcutItem::VISUALIZER_TYPE, true);
    forgetAssignments(visualizerId);
}

/// The current entry goes last, so that nothing steps through what is about to go.
void zqVisManager::clear()
{
    QStringList all = ids();
    if (all.removeOne(QString(m_currentId)))
        all.append(m_currentId);
    for (const QString& id : qAsConst(all))
        removeVisualizer(id);
}

/// What the user has never chosen for an entry stays open: a copy goes on following its source.
void zqVisManager::rename(const QString& id)
{
    if (id == m_id)
        return;
    const QString formerPrefix = SettingsPrefix + m_id + "/";
    for (const zqVisualizeItem& item : qAsConst(m_visualizers)) {
        for (const char* name : {"/fx", "/duration"}) {
            const QVariant assigned = appSettings()->value(formerPrefix + item.id + name);
            if (assigned.isValid())
                appSettings()->setValue(SettingsPrefix + id + "/" + item.id + name, assigned);
        }
        forgetAssignments(item.id);
    }
    update_id(id);
    appSettings()->setValue(SettingsPrefix + m_id + "/name", m_currentId);
}

QString zqVisManager::storedFx(const QString& visualizerId, const QString& fallback) const
{
    return appSettings()->value(settingsKey(visualizerId, "fx"), fallback).toString();
}

void zqVisManager::forgetAssignments(const QString& visualizerId) const
{
    appSettings()->remove(settingsKey(visualizerId, "fx"));
    appSettings()->remove(settingsKey(visualizerId, "duration"));
}

// Settings of an entry

int zqVisManager::countEnabledVisualizers() const
{
    return int(std::count_if(
        m_visualizers.begin(), m_visualizers.end(), [](const zqVisualizeItem& item) { return item.enabled; }));
}

void zqVisManager::setEnabled(const QString& visualizer, bool enabled)
{
    const auto entry = m_visualizers.find(visualizer);
    if (entry == m_visualizers.end()) {
        qWarning() << "setEnabled"
                   << "no such visualizer" << visualizer;
        return;
    }
    if (entry->enabled == enabled)
        return;
    entry->enabled = enabled;
    appSettings()->setValue(SettingsPrefix + visualizer + "/enabled", enabled);
    emit visualizerEnabledChanged(visualizer, enabled);
    if (enabled && countEnabledVisualizers() == 1)
        setCurrentVisualizer(visualizer);
}

void zqVisManager::setEnabledAll(bool enabled)
{
    // The first one to be enabled becomes current: the one that is current already stays so.
    if (m_visualizers.contains(m_currentId))
        setEnabled(m_currentId, enabled);
    for (const QString& id : ids())
        if (!enabled || !m_visualizers.value(id).isMissing)
            setEnabled(id, enabled);
}

void zqVisManager::toggleSelected()
{
    const zqVisualizeItem item = currentVisualizeItem();
    if (item.isValid())
        setEnabled(item.id, !item.enabled);
}

/// Not the user's choice: the stored tick stays.
void zqVisManager::setMissing(const QString& id, bool isMissing)
{
    const auto entry = m_visualizers.find(id);
    if (entry == m_visualizers.end() || entry->isMissing == isMissing)
        return;
    entry->isMissing = isMissing;
    entry->enabled = !isMissing && isVisualizerEnabled(id, true);
    emit visualizerMissingChanged(id, isMissing);
    if (id == m_currentId)
        passOverMissing();
}

void zqVisManager::setVisFx(const QString& id, const QString& fx)
{
    const auto entry = m_visualizers.find(id);
    if (entry == m_visualizers.end())
        return;
    entry->fx = fx;
    appSettings()->setValue(settingsKey(id, "fx"), fx);
    emit visualizerFxChanged(id, fx);
}

void zqVisManager::setVisDuration(const QString& id, double duration)
{
    const auto entry = m_visualizers.find(id);
    if (entry == m_visualizers.end())
        return;
    entry->duration = duration;
    appSettings()->setValue(settingsKey(id, "duration"), duration);
    emit visualizerDurationChanged(id, duration);
    if (id == m_currentId && m_isActive)
        updateAutoDuration();
}
