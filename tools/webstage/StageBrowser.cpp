#include "StageBrowser.h"

#include <QDesktopServices>
#include <QNetworkReply>
#include <QRegularExpression>

StageBrowser::StageBrowser()
{
    for (const char* scheme : {"http", "https", "file"})
        QDesktopServices::setUrlHandler(scheme, this, "open");
}

StageBrowser::~StageBrowser()
{
    for (const char* scheme : {"http", "https", "file"})
        QDesktopServices::unsetUrlHandler(scheme);
}

void StageBrowser::open(const QUrl& address)
{
    opened.append(address.toString());
    visit(address);
}

/// Shows a page, and presses one of its buttons: links with the classes "yes" and "no".
void StageBrowser::visit(const QUrl& address)
{
    QNetworkRequest request(address);
    request.setAttribute(QNetworkRequest::RedirectPolicyAttribute, QNetworkRequest::NoLessSafeRedirectPolicy);
    QNetworkReply* reply = m_network.get(request);
    connect(reply, &QNetworkReply::finished, this, [this, reply] {
        reply->deleteLater();
        shown = QString::fromUtf8(reply->readAll());
        const QRegularExpression button(QString("class=\"%1\" href=\"([^\"]*)\"").arg(isGranting ? "yes" : "no"));
        const QString link = button.match(shown).captured(1).replace("&amp;", "&");
        if (isAnswering && !link.isEmpty())
            visit(reply->url().resolved(QUrl(link)));
    });
}
