#include "zqSocialApp.h"

#include "zqAutoPlayListener.h"
#include "zqInfoSocial.h"
#include "zqInfoValues.h"
#include "zqPlayMode.h"

#include <qqml.h>

zqSocialApp::zqSocialApp(QObject* parent)
    : zqBaseInfoApp("socialApp", tr("Social"), parent)
    , m_social(new zqInfoSocial(this))
{
    qmlRegisterAnonymousType<zqInfoSocial>("Corvane", 1);
    hasFxSupport = false; // the page that this one is part of has it
    addService(m_social);
    update_contentTitle(m_social->get_contentTitle());
    connect(m_social, &zqInfoSocial::contentTitleChanged, this, &zqSocialApp::update_contentTitle);
}

/// Also while autoplay is off.
bool zqSocialApp::isNextRandom(const zqPlayMode* mode) const
{
    return mode->get_isRandom();
}

void zqSocialApp::startApp()
{
    zqBaseInfoApp::startApp();
    autoPlayListener()->set_isActive(false);
}

bool zqSocialApp::hasShow() const
{
    return m_social->get_info().value<zqCounterInfo>().count != zqCounterInfo::NotYet;
}
