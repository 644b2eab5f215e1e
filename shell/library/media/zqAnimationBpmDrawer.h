#pragma once

#include "zqAnimationSequenceBezier.h"
#include "zqJobAside.h"

#include <QImage>
#include <QObject>

#include <atomic>

class zqAnimationBpmDelegator;
class zqRendererOpenlase;
class zqVisDirectionCtrl;

/// Plays one vector animation to the tempo of the music. It holds the frames only while it plays.
class zqAnimationBpmDrawer : public QObject
{
    Q_OBJECT
public:
    zqAnimationBpmDrawer(const QString& filePath, QObject* parent);

    QString filePath() const { return m_filePath; }
    /// Whether the name is that of a vector animation; nothing is opened.
    bool isValid() const { return zqAnimationSequenceBezier::isValid(m_filePath); }

    /// `start` loads by itself; call one of these before where nothing may wait for a disk.
    void loadAnimation();
    /// Returns at once; nothing is drawn until the frames are there.
    void loadAside();
    void unloadAnimation();
    /// Any thread.
    bool isLoaded() const { return m_isLoaded; }

public slots:
    void setDirectionCtrl(zqVisDirectionCtrl* directionCtrl);
    void start();
    void stop();
    void draw(zqRendererOpenlase* renderer);
    /// The middle frame; null when there is none. Any thread.
    QImage createPreview() const;

private:
    bool needsLoading() const { return !m_loading.isStarted() && !m_isLoaded; }
    void setPace();

    std::atomic<bool> m_isLoaded{false};
    const QString m_filePath;
    zqAnimationSequenceBezier m_animation;
    zqAnimationBpmDelegator* m_pacer;
    zqJobAside m_loading; ///< the last member, so that it ends first
};
