#pragma once

#include "zqDialogs.h"

#include <utility>

/// Answers the program's questions in the user's place while it lives, and remembers what was said.
class ScriptedDialogs : public zqDialogs
{
public:
    ScriptedDialogs()
        : m_previous(replace(this))
    {
    }
    ~ScriptedDialogs() override { replace(m_previous); }

    bool confirm(const QString& title, const QString&) override
    {
        log(title);
        if (const auto act = std::exchange(meanwhile, nullptr))
            act();
        return yes;
    }
    void inform(const QString& title, const QString&) override { log(title); }
    void warn(const QString& title, const QString&) override { log(title); }
    std::optional<QString> askText(const QString& title, const QString&, const QString& initial) override
    {
        log(title);
        offered = initial;
        return text;
    }
    QStringList openFiles(const QString& title, const QString&) override { return log(title), files; }
    QString openFile(const QString& title, const QString&) override { return log(title), files.value(0); }
    QString openFolder(const QString& title) override { return log(title), files.value(0); }
    QString saveFile(const QString& title, const QString&) override { return log(title), files.value(0); }

    /// The answers.
    bool yes = true;
    std::optional<QString> text;
    QStringList files;

    std::function<void()> meanwhile; ///< happens while the next yes-or-no question waits

    QStringList titles; ///< of all dialogs so far
    QString offered; ///< what the last text question suggested

private:
    void log(const QString& title) { titles.append(title); }

    zqDialogs* m_previous;
};
