#include "zqVisModel.h"

#include "zqPreviewProvider.h"
#include "zqService.h"
#include "zqShortcutManager.h"
#include "zqVisManager.h"

static const QString EmptyVisualizerName = QStringLiteral("No Pattern");

static zqPreviewProvider* previews()
{
    return findService<zqPreviewProvider>();
}

static QString shortcutOf(const zqVisualizeItem& item)
{
    if (!findHotkeys())
        return {};
    const QString own = findHotkeys()->getShortcut(item.id, zqShortcutItem::VISUALIZER_TYPE);
    return (own.isEmpty() ? findHotkeys()->getShortcut(item.sourceId, zqShortcutItem::VISUALIZER_TYPE) : own).toUpper();
}

static QString durationText(const zqVisualizeItem& item)
{
    if (item.isMissing)
        return zqVisModel::tr("missing");
    if (!item.hasDuration())
        return {};
    QString seconds = QString::number(item.duration, 'f', 1);
    if (seconds.endsWith(QLatin1String(".0")))
        seconds.chop(2);
    return seconds + " sec";
}

zqVisModel::zqVisModel(zqVisManager* manager, QObject* parent)
    : QAbstractListModel(parent)
    , m_manager(manager)
{
    if (findHotkeys())
        connect(findHotkeys(), &zqShortcutManager::shortcutChanged, this, &zqVisModel::onShortcutChanged);
    if (previews())
        connect(previews(), &zqPreviewProvider::previewGenerated, this, &zqVisModel::onPreviewGenerated);
    connect(manager, &zqVisManager::visualizerEnabledChanged, this,
        [this](const QString& id) { refresh(id, enabledRole); });
    connect(manager, &zqVisManager::visualizerMissingChanged, this, [this](const QString& id) {
        refresh(id, enabledRole);
        refresh(id, durationRole);
    });
    connect(manager, &zqVisManager::visualizerDurationChanged, this,
        [this](const QString& id) { refresh(id, durationRole); });

    const auto updateLength = [this] {
        update_length(m_ids.size());
    };
    connect(this, &QAbstractItemModel::rowsInserted, this, updateLength);
    connect(this, &QAbstractItemModel::rowsRemoved, this, updateLength);
}

int zqVisModel::rowCount(const QModelIndex& parent) const
{
    return parent.isValid() ? 0 : m_ids.size();
}

QVariant zqVisModel::data(const QModelIndex& index, int role) const
{
    const int row = index.row();
    if (row < 0 || row >= m_ids.size())
        return {};
    const zqVisualizeItem item = m_manager->visualizers().value(m_ids[row]);
    switch (role) {
    case Qt::DisplayRole:
    case nameRole:
        return item.name;
    case shortcutRole:
        return shortcutOf(item);
    case enabledRole:
        return item.enabled;
    case isManuallyAddedRole:
        return item.isManuallyAdded;
    case iconRole:
        return previews() ? previews()->getPreview(item) : QString();
    case durationRole:
        return durationText(item);
    case idRole:
        return m_ids[row];
    default:
        return {};
    }
}

QHash<int, QByteArray> zqVisModel::roleNames() const
{
    QHash<int, QByteArray> names = QAbstractListModel::roleNames();
    names.insert(
        {{shortcutRole, "shortcutRole"}, {enabledRole, "enabledRole"}, {isManuallyAddedRole, "isManuallyAddedRole"},
            {nameRole, "nameRole"}, {iconRole, "iconRole"}, {durationRole, "durationRole"}, {idRole, "idRole"}});
    return names;
}

void zqVisModel::append(const zqVisualizeItem& visualizer, bool withSort)
{
    noteOrder(visualizer.name, withSort);
    const int row = withSort ? sortedPosition(visualizer.name) : m_ids.size();
    beginInsertRows({}, row, row);
    m_ids.insert(row, visualizer.id);
    endInsertRows();
}

/// The empty visualizer leads, numbers follow by their value, then the other names.
static bool comesBefore(const QString& name, const QString& other)
{
    if (name == EmptyVisualizerName || other == EmptyVisualizerName)
        return other != EmptyVisualizerName;
    bool isNumber = false;
    const int number = name.toInt(&isNumber);
    if (!isNumber)
        return name.compare(other, Qt::CaseInsensitive) < 0;
    bool isOtherNumber = false;
    const int otherNumber = other.toInt(&isOtherNumber);
    return !isOtherNumber || number < otherNumber;
}

const QString& zqVisModel::nameAt(int row) const
{
    return m_manager->visualizers().constFind(m_ids[row])->name;
}

void zqVisModel::noteOrder(const QString& name, bool isSorted)
{
    bool isNumber = false;
    name.toInt(&isNumber);
    m_isSorted = m_isSorted && (isSorted || m_ids.isEmpty());
    m_hasNumbers = m_hasNumbers || isNumber;
    m_hasMixedNames = m_hasMixedNames || (!isNumber && (name.isEmpty() || name[0].unicode() <= '9'));
}

/// Before the first row that comes after it. Of equal names at the end of the list the last one stays the last.
int zqVisModel::sortedPosition(const QString& name) const
{
    int row = 0;
    int end = m_ids.size();
    const bool isClear = m_isSorted && !(m_hasNumbers && m_hasMixedNames);
    while (row < end) {
        const int looked = isClear ? (row + end) / 2 : row;
        if (comesBefore(name, nameAt(looked)))
            end = looked;
        else
            row = looked + 1;
    }
    const bool isEqual
        = row > 0 && row == m_ids.size() && name != EmptyVisualizerName && !comesBefore(nameAt(row - 1), name);
    return isEqual ? row - 1 : row;
}

void zqVisModel::remove(const zqVisualizeItem& visualizer)
{
    const int row = indexOf(visualizer.id);
    if (row < 0) {
        qWarning() << "Can't remove from vis model visualizer" << visualizer.name << visualizer.id;
        return;
    }
    beginRemoveRows({}, row, row);
    m_ids.removeAt(row);
    endRemoveRows();
    if (previews())
        previews()->removePreview(visualizer);
}

void zqVisModel::move(int sourceIndex, int destinationIndex)
{
    const int count = m_ids.size();
    if (sourceIndex == destinationIndex || sourceIndex < 0 || destinationIndex < 0 || sourceIndex >= count
        || destinationIndex >= count)
        return;
    // The model interface names the row before which the moved one is put, counted before the move.
    beginMoveRows(
        {}, sourceIndex, sourceIndex, {}, destinationIndex > sourceIndex ? destinationIndex + 1 : destinationIndex);
    m_ids.move(sourceIndex, destinationIndex);
    endMoveRows();
    m_isSorted = false;
    emit moved(sourceIndex, destinationIndex);
}

void zqVisModel::refresh(const QString& id, int role)
{
    const int row = indexOf(id);
    if (row >= 0)
        emit dataChanged(index(row), index(row), {role});
}

void zqVisModel::onPreviewGenerated(const QString& visId)
{
    refresh(visId, iconRole);
}

void zqVisModel::onShortcutChanged(const zqShortcutItem& item)
{
    if (item.type() != zqShortcutItem::VISUALIZER_TYPE)
        return;
    for (const zqVisualizeItem& entry : m_manager->visualizers())
        if (entry.id == item.id() || entry.sourceId == item.id())
            refresh(entry.id, shortcutRole);
}
