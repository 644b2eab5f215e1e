#pragma once

#include "zqSoundInterface.h"

#include <QElapsedTimer>
#include <QString>
#include <QTimer>

#include <atomic>
#include <memory>
#include <vector>

class AudioDecoder;
class zqSoundAnalyzer;

/// Lets the analysis hear a music file that a player plays: decodes the same file beside it, at the player's position.
class zqAudioDecoder : public zqSoundInterface
{
    Q_OBJECT
    Q_PROPERTY(bool isActive READ isActive NOTIFY isActiveChanged)
public:
    explicit zqAudioDecoder(QObject* parent = nullptr);
    ~zqAudioDecoder() override;

    /// Whether a file is being decoded. Any thread.
    bool isActive() const { return m_isActive; }
    zqSoundAnalyzer* analyzer() const { return m_analyzer; }
    /// Of the player that started it last; empty once it is stopped.
    const QString& filePath() const { return m_filePath; }

    /// Delivers the music that a player at this position (ms) has reached. The timer calls it 60 times a second.
    void decodeUntil(qint64 time);

public slots:
    /// Decodes from the player's position (ms) on. The file already open only moves there and resumes.
    void start(const QString& filePath, qlonglong elapsedTime = 0);
    /// Keeps the file open.
    void pause();
    void stop();
    /// The player's position (ms) after a jump.
    void setElapsedTime(qlonglong time);

signals:
    void isActiveChanged(bool isActive);
    /// A player begins with another file: whoever played before isn't heard any longer.
    void fileChanged(const QString& filePath);

private:
    bool open(const QString& filePath);
    void setActive(bool active);

    std::atomic<bool> m_isActive{false};
    QString m_filePath;
    std::unique_ptr<AudioDecoder> m_reader; ///< null while no file is open
    QTimer m_timer;
    QElapsedTimer m_clock;
    qint64 m_startOffset = 0; ///< the player's position (ms) when the clock started
    bool m_hasEnded = false; ///< nothing more to read at the player's position
    std::vector<float> m_buffer;
    zqSoundAnalyzer* m_analyzer;
};
