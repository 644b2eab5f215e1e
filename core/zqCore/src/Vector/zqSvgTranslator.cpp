#include "zqSvgTranslator.h"

#include <QColor>
#include <QRegularExpression>
#include <QStringList>
#include <QTransform>
#include <QXmlStreamReader>
#include <QXmlStreamWriter>

#include <algorithm>
#include <cmath>

/// What a picture without a size is taken for.
static constexpr QSizeF DefaultPage(100, 100);
/// Fainter paint belongs to shadows and shine.
static constexpr double FaintestPaint = 1.0 / 3;
static constexpr double UsualFontSize = 16;
/// The painter has too few of them, and would show what stands there for programs that can't draw.
static const QLatin1String RequiredFeatures("requiredFeatures");
/// Each line of a text repeats what is said of it; a malicious one would fill the memory.
static constexpr int MostGrowth = 4;
static constexpr int RoomToGrow = 1'000'000; ///< characters
static constexpr int LongestList = 10'000;

/// Elements that others are cut, filled or decorated with; the painter would paint what is inside.
static bool isStencil(const QStringRef& name)
{
    static const QStringList stencils{"clipPath", "mask", "marker", "pattern", "flowRegion"};
    return stencils.contains(name);
}

/// Of most of their lengths the painter reads the numbers alone, whatever the unit.
static bool hasUnits(const QStringRef& name, const QXmlStreamAttributes& attributes)
{
    static const QStringList shapes{"circle", "ellipse", "line", "rect"};
    static const QRegularExpression length("^\\s*[-+.\\d]+(pt|pc|mm|cm|in|%)\\s*$");
    return shapes.contains(name)
        && std::any_of(attributes.begin(), attributes.end(),
            [](const QXmlStreamAttribute& attribute) { return length.match(attribute.value()).hasMatch(); });
}

static bool isPaint(const QStringRef& attribute)
{
    static const QStringList paints{"fill", "stroke", "style", "color", "stop-color"};
    return paints.contains(attribute);
}

/// Colours that the painter takes for black: "transparent", and those of four numbers or of hue and saturation. Classes
/// and gradients may have that name, too.
static const QRegularExpression& newerColor()
{
    static const QRegularExpression color(
        R"((?<![\w.#-])transparent(?![\w-])|\b(rgb|hsl)a?\(\s*([\d.]+)(%|deg)?[\s,]+([\d.]+)%?[\s,]+([\d.]+)%?\s*)"
        R"((?:[,/]\s*([\d.]+)(%?)\s*)?\)|#([\da-fA-F]{8}|[\da-fA-F]{4})(?=\s*(?:[;}!]|$)))");
    return color;
}

/// Colours that a web page could change, with the one that holds without it.
static const QRegularExpression& changeableColor()
{
    static const QRegularExpression color(R"(var\(\s*--[\w-]+\s*,([^()]*)\))");
    return color;
}

/// One for day and one for night.
static const QRegularExpression& doubleColor()
{
    static const QRegularExpression color(R"(light-dark\(([^(),]*),[^()]*\))");
    return color;
}

static bool hasNewerColor(const QStringRef& text)
{
    return newerColor().match(text).hasMatch() || text.contains(QLatin1String("var("))
        || text.contains(QLatin1String("light-dark("));
}

/// "#rgba" or "#rrggbbaa", without its opacity.
static QString plainHexColor(const QString& digits)
{
    const int width = digits.size() / 4;
    const int opacity = digits.right(width).repeated(3 - width).toInt(nullptr, 16);
    return opacity < FaintestPaint * 255 ? "none" : "#" + digits.left(3 * width);
}

static QString plainColor(const QRegularExpressionMatch& color)
{
    if (!color.captured(8).isEmpty())
        return plainHexColor(color.captured(8));
    const auto number = [&](int group, double whole) {
        return std::min(color.captured(group).toDouble() / whole, 1.0);
    };
    const bool isSolid = color.captured(6).isEmpty() || number(6, color.captured(7) == "%" ? 100 : 1) >= FaintestPaint;
    if (color.captured(1).isEmpty() || !isSolid)
        return "none";
    if (color.captured(1) == "hsl")
        return QColor::fromHslF(number(2, 360), number(4, 100), number(5, 100)).name();
    const double whole = color.captured(3) == "%" ? 100 : 255;
    return QColor::fromRgbF(number(2, whole), number(4, whole), number(5, whole)).name();
}

static QString withPlainColors(QString text)
{
    for (auto color = newerColor().match(text); color.hasMatch();) {
        const QString plain = plainColor(color);
        text.replace(color.capturedStart(), color.capturedLength(), plain);
        color = newerColor().match(text, color.capturedStart() + plain.size());
    }
    return text.replace(changeableColor(), "\\1").replace(doubleColor(), "\\1");
}

static bool isPlainRule(const QStringRef& rule)
{
    const int head = rule.indexOf('{');
    return head >= 0 && !rule.left(head).contains('@') && !rule.left(head).contains('(');
}

/// The painter reads a style sheet no further than to a rule with a condition or a variable: those are left out.
static QString plainSheet(const QString& sheet)
{
    QString plain;
    int rule = 0; // where it begins
    int setting = 0;
    int depth = 0;
    for (int i = 0; i < sheet.size(); ++i) {
        if (sheet.midRef(i, 2) == QLatin1String("/*")) {
            const int end = sheet.indexOf("*/", i + 2);
            i = end < 0 ? sheet.size() : end + 1;
            continue;
        }
        const QChar c = sheet[i];
        const bool isEnd = c == ';' || c == '}';
        if (isEnd && plain.midRef(setting).trimmed().startsWith(QLatin1String("--")))
            plain.truncate(setting);
        plain += c;
        depth = std::max(depth + (c == '{' ? 1 : c == '}' ? -1 : 0), 0);
        if (isEnd && depth == 0) {
            if (!isPlainRule(plain.midRef(rule)))
                plain.truncate(rule);
            rule = plain.size();
        }
        if (isEnd || c == '{')
            setting = plain.size();
    }
    return withPlainColors(plain);
}

static QStringList settingsIn(const QStringRef& style)
{
    QStringList names;
    for (const QStringRef& setting : style.split(';'))
        names.append(setting.left(setting.indexOf(':')).trimmed().toString());
    return names;
}

/// A style goes before attributes, which the painter prefers. Of sizes and places it knows no others.
static QXmlStreamAttributes effective(QXmlStreamAttributes attributes, const QStringRef& style)
{
    static const QStringList places{"x", "y", "width", "height", "cx", "cy", "r", "rx", "ry", "d", "transform"};
    const QStringList settings = settingsIn(style);
    const auto isOverruled = [&](const QXmlStreamAttribute& attribute) {
        return settings.contains(attribute.qualifiedName()) && !places.contains(attribute.qualifiedName());
    };
    attributes.erase(std::remove_if(attributes.begin(), attributes.end(), isOverruled), attributes.end());
    return attributes;
}

static QXmlStreamAttributes attributesOf(const QXmlStreamReader& element)
{
    const QXmlStreamAttributes attributes = element.attributes();
    return effective(attributes, attributes.value("style"));
}

static void writeAttributes(const QXmlStreamAttributes& attributes, QXmlStreamWriter& out)
{
    for (const QXmlStreamAttribute& attribute : attributes) {
        if (attribute.qualifiedName() == RequiredFeatures)
            continue;
        const QString value = attribute.value().toString();
        const bool isColored = isPaint(attribute.qualifiedName());
        out.writeAttribute(attribute.qualifiedName().toString(), isColored ? withPlainColors(value) : value);
    }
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

QXmlStreamAttributes zqSvgTranslator::withoutUnits(const QXmlStreamAttributes& attributes) const
{
    const QSizeF page = m_pages.isEmpty() ? DefaultPage : m_pages.last();
    static const QStringList across{"x", "width", "cx", "rx", "x1", "x2"};
    static const QStringList down{"y", "height", "cy", "ry", "y1", "y2"};
    QXmlStreamAttributes result;
    for (const QXmlStreamAttribute& attribute : attributes) {
        const QString name = attribute.qualifiedName().toString();
        const double whole = across.contains(name) ? page.width()
            : down.contains(name)                  ? page.height()
            : name == "r"                          ? std::hypot(page.width(), page.height()) / std::sqrt(2)
                                                   : 0;
        const QString value = attribute.value().toString();
        result.append(name, whole > 0 ? QString::number(lengthOf(attribute.value(), whole, 0)) : value);
    }
    return result;
}

void zqSvgTranslator::look(const QXmlStreamReader& token)
{
    m_isNeeded = m_isNeeded || token.isProcessingInstruction();
    if (token.isCharacters() && m_isInSheet)
        m_sheet += token.text();
    m_isInSheet = (m_isInSheet && !token.isEndElement()) || (token.isStartElement() && token.name() == "style");
    if (!token.isStartElement())
        return;
    // The painter knows a style sheet from where it stands.
    static const QStringList heading{"svg", "defs", "title", "desc", "metadata", "style"};
    m_isNeeded = m_isNeeded || (m_isInSheet && m_hasBegun);
    m_hasBegun = m_hasBegun || !heading.contains(token.name()) || token.attributes().hasAttribute("class");

    const bool isPage = token.name() == "svg";
    const bool isSymbol = token.name() == "symbol";
    if (isSymbol)
        m_symbols.insert(token.attributes().value("id").toString(), frameOf(token.attributes()));
    m_isNeeded = m_isNeeded || isSymbol || (isPage && m_hasPage) || token.name() == "image" || token.name() == "tspan"
        || isStencil(token.name()) || hasUnits(token.name(), token.attributes())
        || token.attributes().hasAttribute(RequiredFeatures) || attributesOf(token) != token.attributes();
    for (const QXmlStreamAttribute& attribute : token.attributes())
        m_isNeeded = m_isNeeded || (isPaint(attribute.qualifiedName()) && hasNewerColor(attribute.value()));
    m_hasPage = m_hasPage || isPage;
}

void zqSvgTranslator::translateStart(const QXmlStreamReader& xml, QXmlStreamWriter& out)
{
    QString name = xml.qualifiedName().toString();
    QXmlStreamAttributes attributes = attributesOf(xml);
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
                attributes = placed(attributesOf(xml), *symbol);
        }
    } else if (hasUnits(xml.name(), attributes)) {
        attributes = withoutUnits(attributes);
    } else if (isStencil(xml.name())) {
        name = "defs";
    }
    out.writeStartElement(name);
    writeAttributes(attributes, out);
}

/// In front of all that it is for. The picture itself has begun by then: a group takes its class.
static void writeSheet(const QString& sheet, const QString& pictureClass, QXmlStreamWriter& out)
{
    out.writeTextElement("style", sheet);
    if (pictureClass.isEmpty())
        return;
    out.writeStartElement("g");
    out.writeAttribute("class", pictureClass);
}

/// What holds for a part of a text: its own attributes and those around it.
static QXmlStreamAttributes joined(const QXmlStreamAttributes& outer, const QXmlStreamAttributes& inner)
{
    static const QStringList unique{"x", "y", "dx", "dy", "id", "xml:space"};
    QXmlStreamAttributes result;
    for (const QXmlStreamAttribute& attribute : inner) {
        const QString name = attribute.qualifiedName().toString();
        const QString around = outer.value(name).toString();
        const bool isList = name == "style" || name == "class";
        if (isList && !around.isEmpty() && around.size() < LongestList)
            result.append(name, around + (name == "style" ? ';' : ' ') + attribute.value());
        else if (!unique.contains(name))
            result.append(name, attribute.value().toString());
    }
    for (const QXmlStreamAttribute& attribute : effective(outer, inner.value("style")))
        if (!inner.hasAttribute(attribute.qualifiedName().toString()))
            result.append(attribute);
    return result;
}

static double fontSizeOf(const QXmlStreamAttributes& attributes)
{
    static const QRegularExpression inStyle("font-size:\\s*([^;]+)");
    const QString style = inStyle.match(attributes.value("style")).captured(1).trimmed();
    return lengthOf(style.isEmpty() ? attributes.value("font-size") : QStringRef(&style), UsualFontSize, UsualFontSize);
}

/// The painter puts all parts of a text into one line, and knows none within others: here each line is a text by
/// itself.
void zqSvgTranslator::translateText(QXmlStreamReader& xml, QXmlStreamWriter& out)
{
    const QXmlStreamAttributes text = joined({}, attributesOf(xml));
    const bool keepsSpaces = xml.attributes().value("xml:space") == "preserve";
    const QSizeF page = m_pages.isEmpty() ? DefaultPage : m_pages.last();
    QVector<QXmlStreamAttributes> parts{{}}; // around the current place
    QPointF place;
    bool isLineOpen = false;
    bool isSpaced = false;
    const auto move = [&](const QXmlStreamAttributes& to) {
        const auto first = [&to](const char* name) {
            return to.value(name).toString().replace(',', ' ').simplified().section(' ', 0, 0);
        };
        const QString x = first("x"), y = first("y"), dy = first("dy");
        const double size = fontSizeOf(joined(text, parts.last()));
        place.setX(lengthOf(QStringRef(&x), page.width(), place.x()));
        place.setY(lengthOf(QStringRef(&y), page.height(), place.y())
            + lengthOf(QStringRef(&dy), page.height(), 0) * (dy.endsWith("em") ? size : 1));
    };
    move(xml.attributes());
    out.writeStartElement("g");
    out.writeAttribute("id", xml.attributes().value("id").toString());
    while (!parts.isEmpty() && !xml.atEnd() && !isTooLong()) {
        xml.readNext();
        if (xml.isStartElement() && xml.name() != "tspan" && xml.name() != "a") {
            xml.skipCurrentElement();
        } else if (xml.isStartElement()) {
            parts.append(joined(parts.last(), attributesOf(xml)));
            if (!xml.attributes().hasAttribute("x"))
                continue;
            move(xml.attributes());
            if (isLineOpen)
                out.writeEndElement();
            isLineOpen = isSpaced = false;
        } else if (xml.isEndElement()) {
            parts.removeLast();
        } else if (xml.isCharacters() && xml.isWhitespace()) {
            isSpaced = isLineOpen;
        } else if (xml.isCharacters()) {
            const QString words = xml.text().toString();
            isSpaced = isSpaced || (isLineOpen && words.front().isSpace());
            if (!isLineOpen) {
                out.writeStartElement("text");
                writeAttributes(text, out);
                out.writeAttribute("x", QString::number(place.x()));
                out.writeAttribute("y", QString::number(place.y()));
                out.writeAttribute("xml:space", "preserve"); // or the painter joins words of different parts
            }
            isLineOpen = true;
            out.writeStartElement("tspan");
            writeAttributes(parts.last(), out);
            out.writeCharacters((isSpaced ? " " : "") + (keepsSpaces ? words.trimmed() : words.simplified()));
            out.writeEndElement();
            isSpaced = words.back().isSpace();
        }
    }
    if (isLineOpen)
        out.writeEndElement();
    out.writeEndElement();
}

bool zqSvgTranslator::isTooLong() const
{
    return m_text.size() > m_longest;
}

QByteArray zqSvgTranslator::translated(const QByteArray& svg)
{
    const QString sheet = plainSheet(m_sheet);
    if (!m_isNeeded && sheet == m_sheet)
        return svg;
    QXmlStreamReader xml(svg);
    xml.setNamespaceProcessing(false);
    m_longest = qint64(svg.size()) * MostGrowth + RoomToGrow;
    QXmlStreamWriter out(&m_text);
    while (!xml.atEnd() && !isTooLong()) {
        xml.readNext();
        if (xml.isStartElement() && (xml.name() == "image" || xml.name() == "style")) {
            xml.skipCurrentElement();
        } else if (xml.isStartElement() && xml.name() == "text") {
            translateText(xml, out);
        } else if (xml.isStartElement()) {
            translateStart(xml, out);
            if (xml.name() == "svg" && m_pages.size() == 1)
                writeSheet(sheet, xml.attributes().value("class").toString(), out);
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
    out.writeEndDocument(); // with the group in the picture
    return isTooLong() ? QByteArray() : m_text.toUtf8();
}
