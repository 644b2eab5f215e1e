#pragma once

#include "zqVisGroupApp.h"

class zqAbstractApi;
class zqFigureVisualizer;
class zqFontControl;

/// Base of pages whose entries are live numbers beside their emblems. Such a page is a table of them, and the question
/// that it puts to a service:
///     void zqStockApp::ask(const QString& ticker) { m_api->getPrice(ticker); }
class zqFigureApp : public zqVisGroupApp
{
    Q_OBJECT
    Q_PROPERTY(zqFontControl* fontCtrl READ fontCtrl CONSTANT)
public:
    struct Figure
    {
        QString name;
        QString emblem; ///< in the program's content: "images/flags/France.svg"
        QString symbol; ///< how the service knows it
    };

    zqFigureApp(const QString& appId, const QString& title, const QString& groupId, const std::vector<Figure>& figures,
        QObject* parent);

    zqFontControl* fontCtrl() const { return m_fontCtrl; }
    /// Whether the number on show has come.
    bool hasShow() const override;

public slots:
    void resetSettings() override;

protected:
    /// For the figure on show; every 5 s.
    virtual void ask(const QString& symbol) = 0;
    /// Tells the user when the service is out of reach.
    void follow(const zqAbstractApi* api);

    bool hasFigure(const QString& symbol) const { return m_figures.contains(symbol); }
    /// The texts take turns. Nothing happens without such a figure.
    void show(const QString& symbol, const QStringList& texts);
    void addFigure(const Figure& figure);
    /// Where an emblem is; empty when there is none.
    static QString findEmblem(const QString& emblem);

private:
    zqVisGroup* m_group;
    zqFontControl* m_fontCtrl;
    QHash<QString, zqFigureVisualizer*> m_figures; ///< by symbol
};
