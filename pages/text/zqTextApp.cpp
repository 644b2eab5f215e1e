#include "zqTextApp.h"

#include "zqAutoPlayListener.h"
#include "zqInfoNews.h"
#include "zqInfoRss.h"
#include "zqInfoSearch.h"
#include "zqSavedTextsVisGroup.h"
#include "zqService.h"
#include "zqTextInfo.h"

#include <qqml.h>

void zqTextApp::registerMetaTypes()
{
    qmlRegisterUncreatableType<zqTextApp>("Corvane", 1, 0, "ZqTextMode", "ZqTextMode enum can't be created");
    qmlRegisterAnonymousType<zqTextInfo>("Corvane", 1);
    qmlRegisterAnonymousType<zqInfoNews>("Corvane", 1);
    qmlRegisterAnonymousType<zqInfoRss>("Corvane", 1);
    qmlRegisterAnonymousType<zqInfoSearch>("Corvane", 1);
    qmlRegisterAnonymousType<zqSavedTextsVisGroup>("Corvane", 1);
}

zqTextApp::zqTextApp(QObject* parent)
    : zqBaseInfoApp("textApp", tr("Text"), parent)
    , m_text(new zqTextInfo(this))
    , m_news(new zqInfoNews(this))
    , m_rss(new zqInfoRss(this))
    , m_search(new zqInfoSearch(this))
    , m_savedTexts(new zqSavedTextsVisGroup(this))
{
    update_qml("qrc:/qml/ZqTextApp.qml");
    // In the order of `ServiceType`.
    for (zqInfoAbstract* service : std::initializer_list<zqInfoAbstract*>{m_text, m_news, m_rss, m_search})
        addService(service);
    connect(this, &zqTextApp::currentServiceChanged, this, &zqTextApp::showService);
    // Autoplay needs no network.
    connect(this, &zqAbstractApp::isAutoModeChanged, this, [this](bool isAuto) {
        if (isAuto)
            set_currentService(Text);
    });

    update_contentTitle(m_text->get_contentTitle());
    connect(m_text, &zqInfoAbstract::contentTitleChanged, this, &zqTextApp::update_contentTitle);
    connect(m_text, &zqTextInfo::textSaveRequested, m_savedTexts, &zqSavedTextsVisGroup::addText);
    if (const zqAutoPlay* autoPlay = autoPlayListener()->autoPlay())
        lendFontTo(*autoPlay);
}

void zqTextApp::lendFontTo(const zqAutoPlay& autoPlay)
{
    connect(&autoPlay, &zqAutoPlay::nextTriggered, this, [this] {
        if (autoPlayListener()->get_isPlaying()) // a step by hand keeps the font
            fontCtrl()->randomizeFontWithSize();
    });
    connect(autoPlay.playMode(), &zqPlayMode::isPlayingChanged, this, [this](bool isPlaying) {
        if (!isPlaying)
            fontCtrl()->restoreChoice();
    });
}

void zqTextApp::startApp()
{
    fontCtrl()->restoreChoice(); // autoplay may have left another font here, and plays on
    zqBaseInfoApp::startApp();
}

bool zqTextApp::hasShow() const
{
    return !m_text->get_items().isEmpty();
}
