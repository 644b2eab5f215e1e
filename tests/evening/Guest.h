#pragma once

#include "ScriptedDialogs.h"

#include <QObject>
#include <QTimer>

#include <atomic>
#include <functional>
#include <random>
#include <set>
#include <vector>

class QQuickWindow;
class zqAbstractApp;
class zqAppCore;
class zqVisGroup;
class zqVisGroupApp;

/// Somebody at the controls who never rests: goes through all content while autoplay runs, and meanwhile presses,
/// turns, plugs in and pulls out whatever comes to hand.
class Guest : public QObject
{
public:
    Guest(unsigned seed, const QString& musicPath);

    void start();
    /// What it did last; for reports from any thread.
    const std::atomic<const char*>& deed() const { return m_deed; }
    int shownContents() const { return int(m_shown.size()); }
    int knownContents() const { return m_known; }

private:
    struct Deed
    {
        const char* name;
        int weight; ///< how often, compared with the others
        std::function<void()> act;
    };

    void addDeeds();
    void act();
    /// @name Deeds
    void keepPlaying();
    void showNext();
    void changePage();
    void changeEffect();
    void changeSetting();
    void bindHotkey();
    void pressKey();
    void click();
    void resizeWindow();
    void switchLaser();
    void plugController();
    void makePlaylist();

    void planTour();
    void turn(QObject* object);
    int any(int count) { return count > 0 ? int(m_random() % unsigned(count)) : 0; }
    QQuickWindow* window() const;
    zqVisGroup* anyGroup();

    std::mt19937 m_random;
    const QString m_musicPath;
    ScriptedDialogs m_dialogs;
    std::vector<Deed> m_deeds;
    std::vector<std::function<void()>> m_tour; ///< all content, each once; refilled when empty
    std::set<QString> m_shown;
    int m_known = 0;
    std::atomic<const char*> m_deed{"start"};
    QTimer m_deedTimer;
    QTimer m_tourTimer;
    QTimer m_hostTimer;
};
