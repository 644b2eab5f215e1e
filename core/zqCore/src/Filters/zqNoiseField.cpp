#include "zqNoiseField.h"

#include "zqClamp.h"
#include "zqFilterMath.h"
#include "zqMaths.h"

#include <algorithm>
#include <cmath>

void zqNoiseField::set(int columns, int rows, float speed, bool smooth, float spread)
{
    m_columns = std::max(columns, 1);
    m_rows = std::max(rows, 1);
    m_speed = speed;
    m_smooth = smooth;
    m_cells.resize(size_t(m_columns * m_rows));
    for (Cell& cell : m_cells) {
        cell.value = 2 * zqFilterMath::rand01() - 1;
        cell.phase = zqFilterMath::rand01() * zqMaths::TwoPi;
        cell.rate = zqMaths::rndSign() * zqMaths::TwoPi * (1 + zqFilterMath::rand01() * (spread - 1));
    }
    update(0);
}

void zqNoiseField::update(float seconds)
{
    if (m_smooth) {
        for (Cell& cell : m_cells) {
            cell.phase = std::fmod(cell.phase + cell.rate * m_speed * seconds, zqMaths::TwoPi);
            cell.value = std::sin(cell.phase);
        }
        return;
    }
    const float step = std::sqrt(std::max(m_speed * seconds, 0.f) * zqMaths::TwoPi / 4);
    for (Cell& cell : m_cells)
        cell.value = std::clamp(cell.value + step * zqMaths::rndSign(), -1.f, 1.f);
}

float zqNoiseField::get(float u, float v) const
{
    const float x = clamp01(u) * float(m_columns - 1);
    const float y = clamp01(v) * float(m_rows - 1);
    const int column = std::clamp(int(x), 0, std::max(m_columns - 2, 0));
    const int row = std::clamp(int(y), 0, std::max(m_rows - 2, 0));
    const int right = std::min(column + 1, m_columns - 1);
    const auto alongRow = [&](int r) {
        const Cell* cells = &m_cells[size_t(r * m_columns)];
        return cells[column].value + (cells[right].value - cells[column].value) * (x - float(column));
    };
    const float below = alongRow(row);
    return below + (alongRow(std::min(row + 1, m_rows - 1)) - below) * (y - float(row));
}
