#include "zqMissileDefenceVisualizer.h"

using Asset = zqMissileDefencePlayerAsset;
using Missile = zqMissileDefenceMissile;

static constexpr float StepsPerSecond = 30;
static constexpr int ResumeSeconds = 3;
static constexpr int RestSteps = 48; ///< between two waves
static constexpr float FirstRepeatSeconds = 0.5f; ///< of Space while it is held
static constexpr float RepeatSeconds = 0.04f;
static constexpr int BombRestSteps = 30;
static constexpr int BombPrice = 1000;
static constexpr size_t MostInterceptors = 3;
static constexpr float LaunchHeight = -0.92f;
static constexpr float CaptionHeight = 0.12f; ///< above the middle silo
static constexpr unsigned CaptionColor = 0x00FF00;

zqMissileDefenceVisualizer::Wave::Wave(int level)
    : missiles(level < 20 ? 2 * level + 5 : 50)
    , missilesAtOnce(level < 4 ? level + 1
              : level == 4     ? 6
                               : 4)
    , ufos(level < 4 ? level - 1 : 4)
    , flightSteps(float(level > 30 ? 100 : 250 - 5 * level))
{
}

zqMissileDefenceVisualizer::zqMissileDefenceVisualizer()
    : zqArcadeEngine(tr("READY"), 1 / StepsPerSecond, ResumeSeconds)
    , m_scoreLabel(0.9f)
{
    m_captions.setHeight(CaptionHeight);
    m_captions.setColors(CaptionColor, CaptionColor);
    addSound(CityLost, "mc/mcexplodecity");
    addSound(MissileHit, "mc/mcexplodemissilea");
    addSound(SiloLost, "mc/mcexplodesilo");
    addSound(Refusal, "mc/mcfireunavailable");
    addSound(WaveCleared, "mc/mclevelclearedjingle");
    addSound(LongShot, "mc/mcmissilelong");
    addSound(MediumShot, "mc/mcmissilemedium");
    addSound(ShortShot, "mc/mcmissileshort");
    addSound(Music, "mc/loop");
    for (const Sound shot : {LongShot, MediumShot, ShortShot})
        if (zqQSound* sound = m_soundEffects[shot])
            sound->setForce(false);
}

void zqMissileDefenceVisualizer::load()
{
    m_picture.load();
}

void zqMissileDefenceVisualizer::addScore(int points)
{
    m_match.score += points;
    m_scoreLabel.setText(QString::asprintf("%05d", m_match.score));
}

void zqMissileDefenceVisualizer::startMatch()
{
    m_match = {};
    addScore(0);
    for (int i = 0; i < 5; ++i)
        m_match.assets.push_back({i % 2 == 0 ? Asset::Silo : Asset::City, 0.4f * float(i - 2)});
    m_captions.interrupt().countDown(ResumeSeconds);
}

/// The music begins with the countdown.
void zqMissileDefenceVisualizer::onGamePlay()
{
    m_soundEffects.holdMusic(Music, true);
}

void zqMissileDefenceVisualizer::onGamePause()
{
    m_soundEffects.holdMusic(Music, false);
}

void zqMissileDefenceVisualizer::step()
{
    m_match.bombRestSteps = std::max(m_match.bombRestSteps - 1, 0);
    const bool isRepeated = m_keys.repeats(Qt::Key_Space, RepeatSeconds, FirstRepeatSeconds) && chooseSilo();
    if (m_keys.take(Qt::Key_Space) || isRepeated)
        fire();
    if (m_keys.take(Qt::Key_B))
        useBomb();
    m_match.target.step(m_keys.x(), m_keys.y());

    moveMissiles();
    spreadBlasts();
    settle();
    for (Asset& asset : m_match.assets)
        asset.step();
    jolt();
    directWave();
}

void zqMissileDefenceVisualizer::fire()
{
    if (m_match.isLost || m_match.interceptors.size() >= MostInterceptors)
        return;
    m_match.target.fire();
    Asset* silo = chooseSilo();
    if (!silo)
        return m_soundEffects.play(Refusal);

    const zqVec2 aim = m_match.target.place;
    m_soundEffects.play(aim.y < -0.333f ? ShortShot : aim.y < 0.333f ? MediumShot : LongShot);
    m_match.interceptors.push_back(
        Missile::interceptor({silo->x, LaunchHeight}, aim, int(silo - m_match.assets.data())));
    silo->state = Asset::Firing;
    --silo->missiles;
}

Asset* zqMissileDefenceVisualizer::chooseSilo()
{
    constexpr float Tolerance = 0.00001f;
    Asset* nearest = nullptr;
    const auto distance = [this](const Asset& silo) {
        return std::abs(silo.x - m_match.target.place.x);
    };
    // Between two the middle one fires.
    for (const size_t i : {2, 0, 4}) {
        Asset& silo = m_match.assets[i];
        if (silo.canFire() && (!nearest || distance(silo) < distance(*nearest) - Tolerance))
            nearest = &silo;
    }
    return nearest;
}

/// Sets off every enemy missile in the sky.
void zqMissileDefenceVisualizer::useBomb()
{
    if (m_match.isLost || m_match.score < BombPrice || m_match.bombRestSteps > 0)
        return m_soundEffects.play(Refusal);
    for (Missile& enemy : m_match.enemies)
        enemy.hit();
    m_soundEffects.play(MissileHit);
    addScore(-BombPrice);
    m_match.bombRestSteps = BombRestSteps;
}

void zqMissileDefenceVisualizer::moveMissiles()
{
    for (auto* missiles : {&m_match.enemies, &m_match.ufos, &m_match.interceptors})
        for (Missile& missile : *missiles)
            missile.step();
    for (Missile& enemy : m_match.enemies)
        if (enemy.isFlying())
            strike(enemy);
}

/// The city or silo that it has reached.
void zqMissileDefenceVisualizer::strike(Missile& enemy)
{
    for (Asset& asset : m_match.assets) {
        if (!asset.holds(enemy.place()))
            continue;
        asset.hit();
        enemy.burst();
        if (!asset.isStanding())
            m_soundEffects.play(asset.type == Asset::City ? CityLost : SiloLost);
    }
}

void zqMissileDefenceVisualizer::spreadBlasts()
{
    for (auto* missiles : {&m_match.enemies, &m_match.ufos, &m_match.interceptors})
        for (Missile& missile : *missiles)
            for (auto* near : {&m_match.enemies, &m_match.ufos})
                missile.catchIn(*near);

    if (hasBurst())
        m_soundEffects.play(MissileHit);
}

bool zqMissileDefenceVisualizer::hasBurst() const
{
    const auto hasOneBurst = [](const std::vector<Missile>& missiles) {
        return std::any_of(missiles.begin(), missiles.end(), [](const Missile& one) { return one.hasJustBurst(); });
    };
    return hasOneBurst(m_match.enemies) || hasOneBurst(m_match.ufos);
}

/// Pays for what has ended.
void zqMissileDefenceVisualizer::settle()
{
    int score = 0;
    for (const Missile& enemy : m_match.enemies)
        score += enemy.dead ? (enemy.chain - 1) * m_match.level : 0;
    for (const Missile& ufo : m_match.ufos)
        score += ufo.dead ? 50 * m_match.level : 0;
    if (!m_match.isLost && score != 0)
        addScore(score);
    for (const Missile& interceptor : m_match.interceptors) {
        Asset& silo = m_match.assets[size_t(interceptor.silo)];
        if (interceptor.dead && silo.state == Asset::Firing)
            silo.state = Asset::Idle;
    }
    for (auto* missiles : {&m_match.enemies, &m_match.ufos, &m_match.interceptors})
        removeDead(*missiles);
}

/// Up and to the right, as long as something burns.
void zqMissileDefenceVisualizer::jolt()
{
    constexpr float Reach = 0.09f;
    const bool isBurning = std::any_of(m_match.assets.begin(), m_match.assets.end(),
        [](const Asset& asset) { return asset.state == Asset::Destroyed; });
    m_match.shift = isBurning ? zqVec2(randRange(0, Reach), randRange(0, Reach)) : zqVec2();
}

void zqMissileDefenceVisualizer::directWave()
{
    Match& match = m_match;
    if (match.isLost)
        return;
    if (match.assets[0].state == Asset::Dead && match.assets[2].state == Asset::Dead
        && match.assets[4].state == Asset::Dead)
        return loseMatch();
    if (match.restSteps > 0) {
        --match.restSteps;
        return;
    }
    const float flightSteps = match.left.flightSteps;
    if (match.left.missiles > 0 && int(match.enemies.size()) < match.left.missilesAtOnce) {
        --match.left.missiles;
        match.enemies.push_back({Missile::Enemy, {randRange(-1, 1), 1}, {randRange(-1, 1), -1}, flightSteps});
    }
    if (match.left.ufos > 0 && match.ufos.empty()) {
        --match.left.ufos;
        const float height = randRange(0, 1);
        const float side = height > 0.5f ? 1 : -1;
        match.ufos.push_back({Missile::Ufo, {side, height}, {-side, height}, flightSteps});
    }
    if (match.enemies.empty() && match.left.missiles + match.left.ufos == 0)
        clearWave();
}

void zqMissileDefenceVisualizer::clearWave()
{
    int score = 0;
    for (Asset& asset : m_match.assets) {
        if (asset.state == Asset::Idle)
            score += asset.type == Asset::City ? 100 : 10 * asset.missiles;
        asset.missiles = Asset::FullSilo;
        if (asset.state == Asset::Firing)
            asset.state = Asset::Idle;
    }
    addScore(score);
    m_match.left = Wave(++m_match.level);
    m_match.restSteps = RestSteps;
    m_soundEffects.play(WaveCleared);
}

/// The last blasts go on behind the score.
void zqMissileDefenceVisualizer::loseMatch()
{
    m_match.isLost = true;
    m_captions.accompany().show(tr("GAME OVER"), {}, 4).then([this] { startMatch(); });
}

/// Colours also change in a pause.
void zqMissileDefenceVisualizer::drawField(float)
{
    m_picture.advance(m_renderer->getLastFrameDeltaSeconds());
    const float ahead = isInPlay() ? this->ahead() : 0;
    m_renderer->pushMatrix();
    m_renderer->translate(m_match.shift.x, m_match.shift.y);
    for (const auto* missiles : {&m_match.enemies, &m_match.interceptors, &m_match.ufos})
        for (const Missile& missile : *missiles)
            m_picture.drawMissile(m_renderer, missile, ahead);
    m_picture.drawSkyline(m_renderer, m_match.assets);
    if (!m_match.isLost)
        m_picture.drawTarget(m_renderer, m_match.target);
    m_renderer->popMatrix();
    if (m_match.restSteps > 0 || m_match.isLost || state() == ZqGameState::Ready)
        m_scoreLabel.innerDraw(m_renderer);
}
