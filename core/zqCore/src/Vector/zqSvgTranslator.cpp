#include "zqSvgTranslator.h"

#include <QStringList>
#include <QTransform>
#include <QXmlStreamReader>
#include <QXmlStreamWriter>

#include <algorithm>

/// What a picture without a size is taken for.
static constexpr QSizeF DefaultPage(100, 100);

/// Elements that others are cut, filled or decorated with; the painter would paint what is inside.
static bool isStencil(const QStringRef& name)
{
    static const QStringList stencils{"clipPath", "mask", "marker", "pattern", "flowRegion"};
    return stencils.contains(name);
}

/// In the units of the picture, with the painter's measures. `whole` is what percentages refer to.
static double lengthOf(const QStringRef& text, double whole, double otherwise)
{
    static const QHash<QString, double> units{{"pt", 1.25}, {"pc", 15}, {"mm", 3.543307}, {"cm", 35.43307}, {"in", 90}};
    int digits = text.size();
    while (digits > 0 && !text[digits - 1].isDigit())
        --digits;
    bool isNumber = false;
    const double number = text.left(digits).toDouble(&isNumber);
    const QString unit = text.mid(digits).toString();
    return isNumber ? number * (unit == "%" ? whole / 100 : units.value(unit, 1)) : otherwise;
}

zqSvgTranslator::Frame zqSvgTranslator::frameOf(const QXmlStreamAttributes& attributes)
{
    const QStringList box = attributes.value("viewBox").toString().replace(',', ' ').simplified().split(' ');
    const QString aspect = attributes.value("preserveAspectRatio").toString();
    if (box.size() != 4)
        return {{}, aspect};
    return {{box[0].toDouble(), box[1].toDouble(), box[2].toDouble(), box[3].toDouble()}, aspect};
}

QRectF zqSvgTranslator::placeOf(const QXmlStreamAttributes& attributes) const
{
    const QSizeF page = m_pages.isEmpty() ? DefaultPage : m_pages.last();
    return {lengthOf(attributes.value("x"), page.width(), 0), lengthOf(attributes.value("y"), page.height(), 0),
        lengthOf(attributes.value("width"), page.width(), page.width()),
        lengthOf(attributes.value("height"), page.height(), page.height())};
}

/// The attributes with a transform in place of the position, which fits the frame into the element's rectangle.
QXmlStreamAttributes zqSvgTranslator::placed(const QXmlStreamAttributes& attributes, const Frame& frame) const
{
    const QRectF place = placeOf(attributes);
    QTransform fit = QTransform::fromTranslate(place.x(), place.y());
    if (!frame.viewBox.isEmpty()) {
        double scaleX = place.width() / frame.viewBox.width();
        double scaleY = place.height() / frame.viewBox.height();
        if (!frame.aspect.startsWith("none"))
            scaleX = scaleY = frame.aspect.endsWith("slice") ? std::max(scaleX, scaleY) : std::min(scaleX, scaleY);
        const auto share = [&](const char* least, const char* most) {
            return frame.aspect.contains(least) ? 0 : frame.aspect.contains(most) ? 1 : 0.5;
        };
        fit.translate(share("xMin", "xMax") * (place.width() - scaleX * frame.viewBox.width()),
            share("YMin", "YMax") * (place.height() - scaleY * frame.viewBox.height()));
        fit.scale(scaleX, scaleY);
        fit.translate(-frame.viewBox.x(), -frame.viewBox.y());
    }
    QXmlStreamAttributes result;
    for (const QXmlStreamAttribute& attribute : attributes)
        if (!QStringList{"x", "y", "transform"}.contains(attribute.qualifiedName()))
            result.append(attribute);
    const QString matrix
        = QString(" matrix(%1 0 0 %2 %3 %4)").arg(fit.m11()).arg(fit.m22()).arg(fit.dx()).arg(fit.dy());
    result.append("transform", attributes.value("transform") + matrix);
    return result;
}

void zqSvgTranslator::look(const QXmlStreamReader& token)
{
    if (token.isProcessingInstruction())
        m_isNeeded = true;
    if (!token.isStartElement())
        return;
    const bool isPage = token.name() == "svg";
    const bool isSymbol = token.name() == "symbol";
    if (isSymbol)
        m_symbols.insert(token.attributes().value("id").toString(), frameOf(token.attributes()));
    m_isNeeded = m_isNeeded || isSymbol || (isPage && m_hasPage) || token.name() == "image" || isStencil(token.name());
    m_hasPage = m_hasPage || isPage;
}

void zqSvgTranslator::translateStart(const QXmlStreamReader& xml, QXmlStreamWriter& out)
{
    QString name = xml.qualifiedName().toString();
    QXmlStreamAttributes attributes = xml.attributes();
    if (xml.name() == "svg") {
        const Frame frame = frameOf(attributes);
        const QSizeF size = frame.viewBox.isEmpty() ? placeOf(attributes).size() : frame.viewBox.size();
        if (!m_pages.isEmpty()) {
            name = "g";
            attributes = placed(attributes, frame);
        }
        m_pages.append(size);
    } else if (xml.name() == "symbol") {
        out.writeStartElement("defs");
        name = "g";
    } else if (xml.name() == "use") {
        for (const QXmlStreamAttribute& link : xml.attributes()) {
            const auto symbol = m_symbols.constFind(link.value().mid(1).toString());
            if (symbol != m_symbols.constEnd() && link.qualifiedName().endsWith(QLatin1String("href")))
                attributes = placed(xml.attributes(), *symbol);
        }
    } else if (isStencil(xml.name())) {
        name = "defs";
    }
    out.writeStartElement(name);
    for (const QXmlStreamAttribute& attribute : attributes)
        out.writeAttribute(attribute.qualifiedName().toString(), attribute.value().toString());
}

QByteArray zqSvgTranslator::translated(const QByteArray& svg)
{
    if (!m_isNeeded)
        return svg;
    QXmlStreamReader xml(svg);
    xml.setNamespaceProcessing(false);
    QString text;
    QXmlStreamWriter out(&text);
    while (!xml.atEnd()) {
        xml.readNext();
        if (xml.isStartElement() && xml.name() == "image") {
            xml.skipCurrentElement();
        } else if (xml.isStartElement()) {
            translateStart(xml, out);
        } else if (xml.isEndElement()) {
            out.writeEndElement();
            if (xml.name() == "symbol")
                out.writeEndElement();
            if (xml.name() == "svg")
                m_pages.removeLast();
        } else if (xml.isCharacters()) {
            out.writeCharacters(xml.text().toString());
        }
    }
    return text.toUtf8();
}
