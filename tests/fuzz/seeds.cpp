#include "readers.h"

#include <gtest/gtest.h>

#include <QDirIterator>
#include <QFile>

#include <map>

#include <sys/time.h>

namespace {

class Seed : public testing::TestWithParam<std::string>
{
public:
    static std::vector<std::string> all()
    {
        std::vector<std::string> files;
        for (QDirIterator it(TEST_DATA_DIR, QDir::Files, QDirIterator::Subdirectories); it.hasNext();)
            files.push_back(it.next().toStdString());
        return files;
    }
};

/// A reader that takes more of the processor's time ends the test.
void limitSeconds(time_t seconds)
{
    const itimerval timer{{}, {seconds, 0}};
    setitimer(ITIMER_PROF, &timer, nullptr);
}
} // namespace

TEST_P(Seed, IsReadInTime)
{
    const std::map<QString, void (*)(const QByteArray&)> readers{
        {"ilda", readers::ilda}, {"animation", readers::animation}, {"cipher", readers::cipher}, {"svg", readers::svg}};
    QFile file(QString::fromStdString(GetParam()));
    ASSERT_TRUE(file.open(QIODevice::ReadOnly));
    limitSeconds(5);
    readers.at(QFileInfo(file).dir().dirName())(file.readAll());
    limitSeconds(0);
}

INSTANTIATE_TEST_SUITE_P(, Seed, testing::ValuesIn(Seed::all()), [](const auto& info) {
    QString name = QFileInfo(QString::fromStdString(info.param)).baseName();
    return name.remove('-').toStdString();
});
