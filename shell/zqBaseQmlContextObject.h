#pragma once

#include <QColor>
#include <QObject>

/// Constants and colour functions that every QML component reads without a prefix.
class zqBaseQmlContextObject : public QObject
{
    Q_OBJECT
    Q_PROPERTY(bool isPublicVersion MEMBER m_isPublicVersion CONSTANT)
    Q_PROPERTY(double pt MEMBER m_pt CONSTANT)
    Q_PROPERTY(double sizeInc MEMBER m_sizeInc CONSTANT)
    Q_PROPERTY(QString defaultFontFamily MEMBER m_defaultFontFamily CONSTANT)
    Q_PROPERTY(QString settingsFontFamily MEMBER m_settingsFontFamily CONSTANT)
public:
    explicit zqBaseQmlContextObject(QObject* parent = nullptr);

public slots:
    /// Positions of the hue sliders, see `zqColorSliderHelper`.
    QColor getColorFromValue(int value) const;
    int getValueFromColor(const QColor& color) const;

protected:
    bool m_isPublicVersion; ///< hides what only developers need
    double m_pt = 1; ///< factor on point sizes
    double m_sizeInc = 1; ///< factor on the sizes of controls
    QString m_defaultFontFamily = QStringLiteral("Avenir Next LT Pro");
    QString m_settingsFontFamily = QStringLiteral("SF UI Text");
};
