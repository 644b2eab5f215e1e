#pragma once

#include <QByteArray>
#include <QHash>
#include <QRectF>
#include <QVector>
#include <QXmlStreamAttributes>

class QXmlStreamReader;
class QXmlStreamWriter;

/// Puts what the painter misunderstands in an SVG text into elements that it knows: masks and the like aren't painted,
/// symbols, inner pictures and lines of text lie where they belong, and newer ways to write a colour are understood.
/// Leaves out pictures, which a beam can't draw, and style sheets from other files.
class zqSvgTranslator
{
public:
    /// Shown each token of the text first.
    void look(const QXmlStreamReader& token);
    /// The same text when nothing needs it.
    QByteArray translated(const QByteArray& svg);

private:
    struct Frame
    {
        QRectF viewBox; ///< null when it keeps the units around it
        QString aspect;
    };
    static Frame frameOf(const QXmlStreamAttributes& attributes);
    QRectF placeOf(const QXmlStreamAttributes& attributes) const;
    QXmlStreamAttributes placed(const QXmlStreamAttributes& attributes, const Frame& frame) const;
    QXmlStreamAttributes withoutUnits(const QXmlStreamAttributes& attributes) const;
    void translateStart(const QXmlStreamReader& xml, QXmlStreamWriter& out);
    void translateText(QXmlStreamReader& xml, QXmlStreamWriter& out);
    bool isTooLong() const;

    bool m_hasPage = false;
    bool m_hasBegun = false; ///< there was something that a style sheet can be for
    bool m_isInSheet = false;
    bool m_isNeeded = false;
    QString m_sheet; ///< all style sheets of the text
    QHash<QString, Frame> m_symbols;
    QVector<QSizeF> m_pages; ///< the picture and the inner ones around the current element
    QString m_text; ///< the translation
    qint64 m_longest = 0; ///< characters that it may have
};
