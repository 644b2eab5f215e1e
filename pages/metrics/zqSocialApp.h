#pragma once

#include "zqBaseInfoApp.h"

class zqInfoSocial;

/// One of the user's counters on social networks, and the logins for them.
class zqSocialApp : public zqBaseInfoApp
{
    Q_OBJECT
    Q_PROPERTY(zqInfoSocial* social READ social CONSTANT)
public:
    explicit zqSocialApp(QObject* parent);

    zqInfoSocial* social() const { return m_social; }
    /// Whether the number on show has come, or a word in its place.
    bool hasShow() const override;
    /// Autoplay's steps come from the page around it.
    void startApp() override;

private:
    bool isNextRandom(const zqPlayMode* mode) const override;

    zqInfoSocial* m_social;
};
