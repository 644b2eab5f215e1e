#pragma once

#include <QPointer>
#include <QQuickItem>
#include <QQuickWindow>
#include <QTimer>

/// Hides its window's mouse pointer while that rests, for as long as the item is there.
class zqPointerRest : public QQuickItem
{
    Q_OBJECT
public:
    static void registerMetaTypes();

    explicit zqPointerRest(QQuickItem* parent = nullptr);
    ~zqPointerRest() override;

    bool eventFilter(QObject* watched, QEvent* event) override;

private:
    void watch(QQuickWindow* window);
    void setPointer(Qt::CursorShape shape);

    QPointer<QQuickWindow> m_window;
    QTimer m_rest;
};
