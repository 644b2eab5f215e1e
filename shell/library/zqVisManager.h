#pragma once

#include "zqManagerInterface.h"
#include "zqProperty.h"
#include "zqRandomSupport.h"
#include "zqVisDirectionCtrl.h"
#include "zqVisModel.h"
#include "zqVisualizeItem.h"

#include <QHash>

#include <functional>

class zqAutoPlayListener;
class zqRandomDelegator;

/// Holds the visualizers of one group and knows which is the current one. While it is active that one plays on the
/// laser's base layer, with its own effect and duration if it has any. Main thread.
class zqVisManager : public QObject, public zqManagerInterface, public zqRandomSupport
{
    Q_OBJECT
    /// Prefix of the settings of its entries.
    ZQ_READONLY_PROPERTY(QString, id, {})
    Q_PROPERTY(zqAutoPlayListener* autoPlayListener READ autoPlayListener CONSTANT)
    Q_PROPERTY(zqRandomDelegator* randomDelegator READ randomDelegator CONSTANT)
    Q_PROPERTY(zqVisDirectionCtrl* direction READ direction CONSTANT)
    Q_PROPERTY(zqVisModel* model READ model NOTIFY modelChanged)
    /// Row of the current entry.
    ZQ_READONLY_PROPERTY(int, currentVisualizerIndex, 0)
    ZQ_READONLY_PROPERTY(bool, isActive, false)
    /// Whether the current entry plays. While a playlist is put together, its draft and the page beside are both
    /// active.
    ZQ_READONLY_PROPERTY(bool, isOnShow, false)
    /// The group's title.
    ZQ_READONLY_PROPERTY(QString, title, {})
    /// Whether the laser goes dark when this manager has nothing to show. A draft's doesn't: the last picture stays,
    /// with its effect, and the page beside keeps the pads.
    ZQ_PROPERTY(bool, isAllowNullVis, true)
    /// The group's icon: its own, or the picture of its first entry.
    ZQ_READONLY_PROPERTY(QString, icon, {})
    /// Name and picture of the entry last made current.
    ZQ_READONLY_PROPERTY(QString, contentTitle, {})
    ZQ_READONLY_PROPERTY(QString, contentIcon, {})
public:
    static void registerMetaTypes();

    zqVisManager(const QString& id, QObject* parent);
    ~zqVisManager() override;

    zqAutoPlayListener* autoPlayListener() const { return m_autoPlayListener; }
    zqRandomDelegator* randomDelegator() const { return m_randomDelegator; }
    zqVisDirectionCtrl* direction() const { return m_direction; }
    zqVisModel* model() const { return m_model; }

    /// The entries by their id.
    const QHash<QString, zqVisualizeItem>& visualizers() const { return m_visualizers; }
    int countEnabledVisualizers() const;

    /// Makes the entry current that was it at the last exit. Once, when all entries are there.
    void restoreLastVis();
    void resetSettings() { m_direction->reset(); }

    /// Takes another id; the entries keep their settings.
    void rename(const QString& id);
    /// The effect in the settings, which may be none; the fallback when the user has never chosen for this entry.
    QString storedFx(const QString& visualizerId, const QString& fallback) const;

public slots:
    void setActive(bool active);

    /// @name Steps
    void next() override;
    void previous() override;
    void nextInSequence() override;
    void previousInSequence() override;
    QStringList ids() const override { return m_model->ids(); }
    bool isIgnoredInRandom(const QString& id) const override;
    void setCurrentId(const QString& id) override;
    QString currentId() const override { return m_currentId; }

    /// @name The current entry
    /// Invalid when there is none.
    zqVisualizeItem currentVisualizeItem() const;
    void setCurrentVisualizer(const QString& visualizerId);
    /// The user's choice of a row: it ends autoplay, unless that changes only effects.
    void setCurrentVisualizerIndex(int index);
    /// Asks first; false when there is no current entry.
    bool removeCurrentVisualizer();

    /// @name Entries
    /// False when there is an entry of that id. Without sorting the entry becomes the last row.
    bool addVisualizer(const zqVisualizeItem& item, bool withSort = true);
    /// Deletes the file or folder behind the entry, too; false when that fails, and the entry stays.
    bool removeVisualizer(const QString& visualizerId);
    void clear();

    /// @name Settings of an entry
    void setEnabled(const QString& visualizer, bool enabled);
    void setEnabledAll(bool enabled);
    void toggleSelected();
    /// An entry whose file is out of reach keeps what the user gave it, and autoplay passes it by until it is back.
    void setMissing(const QString& id, bool isMissing);
    /// Applies when the entry is next made current; empty for none.
    void setVisFx(const QString& id, const QString& fx);
    /// Seconds, -1 for none.
    void setVisDuration(const QString& id, double duration);

signals:
    void modelChanged(zqVisModel* model);
    void visualizerRemoved(zqVisualizeItem item);
    void visualizerEnabledChanged(QString visualizer, bool enabled);
    void visualizerMissingChanged(QString visualizer, bool isMissing);
    void visualizerFxChanged(QString visualizer, QString fx);
    void visualizerDurationChanged(QString visualizer, double duration);

private slots:
    void onModelDataChanged(const QModelIndex& entry, const QModelIndex& last, const QVector<int>& roles);

private:
    void connectParts();
    void updateIcon();
    void followCurrentRow();
    void updateAutoDuration();
    void step(const std::function<void()>& take);
    void makeCurrent(const zqVisualizeItem& item);
    void updateOnShow();
    void passOverMissing();
    void leaveRemoved(int row);
    void play(const zqVisualizeItem& item);
    void clearLaser();
    bool deleteFile(const zqVisualizeItem& item) const;
    void forgetSettings(const QString& visualizerId) const;
    /// Drops the stored effect and duration.
    void forgetAssignments(const QString& visualizerId) const;
    QString settingsKey(const QString& visualizerId, const QString& name) const;

    zqAutoPlayListener* m_autoPlayListener;
    zqRandomDelegator* m_randomDelegator;
    zqVisDirectionCtrl* m_direction;
    zqVisModel* m_model;
    QHash<QString, zqVisualizeItem> m_visualizers;
    QString m_currentId;
    /// @name During a step
    bool m_isStepping = false;
    int m_metGone = 0; ///< entries whose file has gone since the start
    /// What this manager has put on the laser, until something else is there.
    std::shared_ptr<zqVisualizer> m_playing;
};
