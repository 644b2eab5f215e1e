#pragma once

#include "zqCaptureCamera.h"
#include "zqHarpImageProcessor.h"
#include "zqHarpPlayer.h"
#include "zqHarpVisualizer.h"
#include "zqPictureProvider.h"

#include <QSet>

#include <memory>

/// The laser harp: puts its strings on the laser, watches them with a camera, and plays the notes of the broken ones.
/// Watching and playing happen on the camera's thread.
class zqHarp : public QObject
{
    Q_OBJECT
public:
    /// Takes the MIDI output over. See `zqCaptureCamera` for the cameras.
    zqHarp(QObject* parent, zqMidiOutput* output, zqCaptureCameraImpl* cameras);
    ~zqHarp() override;

    zqHarpPlayer* player() { return &m_player; }
    zqHarpVisualizer* visualizer() { return &m_visualizer; }
    /// What the camera sees; null while there is none. Any thread.
    QImage getLastImage() const { return m_lastImage.get(); }

public slots:
    /// Its page is on show from now on.
    void start();
    void stop();
    void setPlaying(bool isPlaying);
    void setPreviewEnabled(bool isEnabled);
    void setThreshold(int threshold) { m_processor.setThreshold(threshold); }
    /// @name Not while it plays
    void setHorizontal(bool isHorizontal);
    void setMajorScale(bool isMajorScale);

    void setCameraIndex(int index);

signals:
    /// `getLastImage` returns another one.
    void imageAvailable();
    void playingChanged(bool isPlaying);
    void cameraCounted(int count);
    /// Why the camera gives no pictures; the text is for the user.
    void previewFailed(const QString& text);

private:
    void createCamera();
    bool isCameraWanted() const;
    void openCamera();
    void closeCamera();
    void endPlaying();
    void onError(const QString& text);

    /// @name The camera's thread
    void recvPreviewImage(const QImage& picture);
    void recvNotes(const std::vector<bool>& broken);

    zqHarpPlayer m_player;
    zqHarpVisualizer m_visualizer;
    zqHarpImageProcessor m_processor;
    zqLatestPicture m_lastImage;
    zqPictureNews m_news;
    mutable QMutex m_mutex; ///< held while a frame's notes and picture are taken: none comes after a stop
    bool m_isStarted = false;
    bool m_isPlaying = false;
    bool m_isInterrupted = false; ///< until the camera is back
    bool m_hasPlayedOn = false; ///< after that
    QSet<uint8_t> m_soundingNotes;
    zqCaptureCameraImpl* m_cameras; ///< until the camera takes it over
    std::unique_ptr<zqCaptureCamera>
        m_camera; ///< null until its page first opens; the last member: frames come until it has gone
};
