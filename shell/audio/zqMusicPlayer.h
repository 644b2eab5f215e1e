#pragma once

#include "zqAutoPlayListener.h"
#include "zqManagerInterface.h"
#include "zqProperty.h"

#include <QMediaPlaylist>

class zqTrackPlayer;

/// Plays a list of music files, and lets the analysis hear the same music at the same place. Main thread.
class zqMusicPlayer : public QObject, public zqManagerInterface
{
    Q_OBJECT
    /// Names of the tracks, in the order of the list.
    ZQ_READONLY_PROPERTY(QStringList, trackList, {})
    Q_PROPERTY(int currentIndex READ get_currentIndex WRITE set_currentIndex NOTIFY currentIndexChanged)
    /// Its page is on show: autoplay steps through the tracks.
    ZQ_PROPERTY(bool, isActive, false)
    ZQ_READONLY_PROPERTY(int, state, Stopped)
    Q_PROPERTY(zqAutoPlayListener* autoPlayListener READ autoPlayListener CONSTANT)
    ZQ_READONLY_PROPERTY(qint64, position, 0) ///< milliseconds
    ZQ_READONLY_PROPERTY(qint64, songDuration, 0) ///< milliseconds
public:
    enum State
    {
        Stopped = 0,
        Playing = 1,
        Paused = 2
    };
    Q_ENUM(State)

    static void registerMetaTypes();

    explicit zqMusicPlayer(QObject* parent);

    zqAutoPlayListener* autoPlayListener() const { return m_autoPlayListener; }

    /// The picture that lies beside a track's file under the same name; empty when there is none.
    Q_INVOKABLE QUrl picture(int index) const;

public slots:
    /// Indices outside the list are ignored, here and below.
    bool set_currentIndex(int currentIndex);

    /// Appends files: those named "07 Title" first, by their number, then the others by their path.
    void addTracks(const QStringList& filePaths);
    void remove(int index);

    void play(int index);
    void play() { play(get_currentIndex()); }
    void stop();
    void pause();
    /// The next track, another random one while autoplay or the page play at random.
    void next() override;
    void previous() override;
    void nextInSequence() override;
    void previousInSequence() override { previous(); }

    /// The analysis still hears the music.
    void setMuted(bool muted);
    /// The page plays by itself: at random, and what the analysis hears is its own business. Otherwise that is the
    /// track while it plays, in place of the live input.
    void setAutoAppMode(bool autoAppMode);

private slots:
    /// Takes the analysis to the current track.
    void updateCurrentMedia();
    /// And to the player's place in it.
    void updateCurrentPos();
    void onTrackChanged();
    void onError(const QString& reason);

private:
    void followPlayer();
    void followAutoPlay();
    void enter(State state);
    bool isInList(int index) const { return index >= 0 && index < m_playlist->mediaCount(); }
    QString filePath(int index) const { return m_playlist->media(index).request().url().toLocalFile(); }

    ZQ_PROPERTY_BODY(int, currentIndex, -1)
    zqAutoPlayListener* m_autoPlayListener;
    zqTrackPlayer* m_player; ///< holds the current track unless stopped
    QMediaPlaylist* m_playlist;
    bool m_isAutoAppMode = false;
};
