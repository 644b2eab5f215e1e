#pragma once

#include "zqAnimationSequenceBezier.h"

#include <QImage>
#include <QObject>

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

    /// `start` loads by itself; call this before where nothing may wait for a disk.
    void loadAnimation();
    void unloadAnimation();

public slots:
    void setDirectionCtrl(zqVisDirectionCtrl* directionCtrl);
    void start();
    void stop();
    void draw(zqRendererOpenlase* renderer);
    /// The middle frame; null when there is none. Any thread.
    QImage createPreview() const;
    zqAnimationSequenceBezier* asb() { return &m_animation; }

private:
    bool m_isLoaded = false;
    const QString m_filePath;
    zqAnimationSequenceBezier m_animation;
    zqAnimationBpmDelegator* m_pacer;
};
