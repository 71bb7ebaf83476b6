/*
 * Simulates and draws short-lived particles. Starting an emitter puts its flight on the stage's
 * clock, and each step of the clock first ages and moves the flying particles, then emits those
 * that have become due. Drawing only reads what the steps have left behind. The particles
 * themselves come from one pool that all emitters share and go back to it when they expire or the
 * emitter is cleared.
 */
#include "stage/Particles.h"

#include <algorithm>
#include <cmath>
#include <deque>
#include <limits>
#include <numbers>
#include <random>

#include "stage/Animation.h"
#include "stage/BlendMode.h"
#include "stage/Painter.h"
#include "stage/Stage.h"

namespace korvadia {

struct ParticleEmitter::Particle {
    Point at, speed, source;  // in the emitter's parent
    double age = 0, life = 1;
    double radial = 0, tangential = 0;
    double size = 0, finishSize = 0, rotation = 0, finishRotation = 0;
    ParticleColor color, finishColor;
};

namespace {

// The particles of all emitters. Their memory is kept for the next emission.
class ParticlePool {
public:
    ParticlePool() {
        for (int i = 0; i < 100; ++i) _spare.push_back(&_all.emplace_back());
    }
    ParticleEmitter::Particle* take() {
        // A deque doesn't move its elements when it grows at the end, so the pointers that
        // emitters hold stay good. A reused particle still has its old values, so emit() has to
        // set every field.
        if (_spare.empty()) return &_all.emplace_back();
        auto* const particle = _spare.back();
        _spare.pop_back();
        return particle;
    }
    void giveBack(ParticleEmitter::Particle* particle) { _spare.push_back(particle); }

private:
    std::deque<ParticleEmitter::Particle> _all;
    std::vector<ParticleEmitter::Particle*> _spare;
};

ParticlePool& particlePool() {
    // Never destroyed, so that an emitter that goes only at the end of the program can still give
    // its particles back.
    static auto& pool = *new ParticlePool;
    return pool;
}

constexpr double smallestParticle = 0.1, shortestLife = 0.001;

double chosen(Varied range) {
    static std::minstd_rand chance;
    return range.value + range.variance * std::uniform_real_distribution(-1.0, 1.0)(chance);
}

ParticleColor chosen(const ParticleColor& color, const ParticleColor& variance) {
    return {chosen({color.red, variance.red}), chosen({color.green, variance.green}),
            chosen({color.blue, variance.blue}), chosen({color.alpha, variance.alpha})};
}

double radians(double degrees) { return degrees * std::numbers::pi / 180; }

double mixed(double from, double to, double part) { return from + (to - from) * part; }

Color colorOf(const ParticleColor& from, const ParticleColor& to, double part) {
    const auto channel = [&](double one, double other) {
        // Variance can push a channel out of range, so it is clamped, but only after mixing:
        // halfway from 1.4 to 0.2 is 0.8, which gives 204.
        return static_cast<Color>(std::lround(std::clamp(mixed(one, other, part), 0.0, 1.0) * 255));
    };
    return channel(from.red, to.red) << 16 | channel(from.green, to.green) << 8 | channel(from.blue, to.blue);
}

}  // namespace

class ParticleEmitter::Flight : public Animated {
public:
    explicit Flight(ParticleEmitter& emitter) : _emitter(emitter) {}
    void advance(double seconds) override { _emitter.advance(seconds); }
    // After the emission has ended, the flight goes on until the last particle has expired.
    bool isFinished() const override { return !_emitter.isEmitting() && _emitter._particles.empty(); }

private:
    // Doesn't keep the emitter alive. The emitter therefore takes the flight off its clock in
    // clear(), which the destructor calls too.
    ParticleEmitter& _emitter;
};

ParticleEmitter::ParticleEmitter(Ref<ParticleConfig> config)
    : _config(std::move(config)), _flight(make<Flight>(*this)) {
    set_blendMode(BlendMode::named("add"));
    set_touchable(false);
}

ParticleEmitter::~ParticleEmitter() { clear(); }

void ParticleEmitter::dispose() {
    clear();
    DisplayObject::dispose();
}

void ParticleEmitter::clear() {
    _remaining = 0;
    if (auto* clock = _flight->get_clock()) clock->remove(_flight.get());
    for (auto* particle : std::exchange(_particles, {})) particlePool().giveBack(particle);
}

void ParticleEmitter::start(std::optional<double> seconds) {
    if (isDisposed()) return;
    // Without a time, the rest is infinite and stays so however much is subtracted.
    _remaining = seconds.value_or(std::numeric_limits<double>::infinity());
    resume();
    Stage::current().clock().add(_flight);
}

void ParticleEmitter::pause() { _flight->set_paused(true); }
void ParticleEmitter::resume() { _flight->set_paused(false); }

void ParticleEmitter::advance(double seconds) {
    const auto& config = *_config;
    std::erase_if(_particles, [&](Particle* particle) {
        Particle& p = *particle;
        p.age += seconds;
        if (p.age >= p.life) {
            particlePool().giveBack(particle);
            return true;
        }
        const Point away = p.at - p.source;
        // The lower bound avoids a division by zero. A particle right on its source has no outward
        // direction, so only gravity moves it.
        const double distance = std::max(0.01, away.length());
        const Point outwards = away * (1 / distance), sideways{-outwards.y, outwards.x};
        // The speed changes before the place, so this step's acceleration already counts in the
        // movement below.
        p.speed = p.speed + (config.gravity + outwards * p.radial + sideways * p.tangential) * seconds;
        p.at = p.at + p.speed * seconds;
        return false;
    });

    // With a lifespan of 1 s and a capacity of 100, one particle is due every 0.01 s. The last
    // step of an emission may count only in part.
    const double emitting = std::min(seconds, _remaining), each = config.lifespan.value / config.capacity;
    _remaining -= emitting;
    // Spreads the births over the step instead of bunching them at its end. If 2.5 are due at 0.01
    // s each, the first is already 0.015 s old and the second 0.005 s, and 0.5 is carried over. If
    // the emission ended within the step, the time since then is added to the ages. What is due
    // while the emitter is full is dropped, not put off.
    for (_due += emitting / each; _due >= 1; --_due)
        if (countParticles() < config.capacity) emit((_due - 1) * each + seconds - emitting);
    // Otherwise the leftover fraction would count towards the next emission.
    if (!isEmitting()) _due = 0;
    changed();
}

void ParticleEmitter::emit(double age) {
    const auto& config = *_config;
    const double life = std::max(shortestLife, chosen(config.lifespan));
    // Would have expired within this very step, so nothing is taken from the pool.
    if (age >= life) return;
    Particle& p = *particlePool().take();
    p.life = life;
    p.age = age;
    // Fixed at birth and without the variance: radial and tangential forces refer to this middle,
    // not to the point where the particle appears.
    p.source = Point{get_x(), get_y()} + Point{config.sourceX.value, config.sourceY.value};
    const double angle = radians(chosen(config.angle));
    p.speed = Point{std::cos(angle), std::sin(angle)} * chosen(config.speed);
    // Makes up for the time since birth by speed alone; gravity and the other accelerations begin
    // with the next step.
    p.at = p.source + Point{chosen({0, config.sourceX.variance}), chosen({0, config.sourceY.variance})} + p.speed * age;
    p.radial = chosen(config.radialAcceleration);
    p.tangential = chosen(config.tangentialAcceleration);
    p.size = std::max(smallestParticle, chosen(config.startSize));
    p.finishSize = std::max(smallestParticle, chosen(config.finishSize));
    p.rotation = radians(chosen(config.startRotation));
    p.finishRotation = radians(chosen(config.finishRotation));
    p.color = chosen(config.startColor, config.startColorVariance);
    p.finishColor = chosen(config.finishColor, config.finishColorVariance);
    _particles.push_back(&p);
}

void ParticleEmitter::draw(Painter& painter) {
    const Texture& texture = *_config->texture;
    const double shape = texture.get_height() / texture.get_width();
    // The painter's matrix already includes the emitter's own place, while particles are kept in
    // the parent's coordinates. Taking it out again lets them fly on unmoved when the emitter
    // moves.
    const Matrix parent = painter.matrix() * get_matrix().inverted();
    for (const Particle* p : _particles) {
        const double part = p->age / p->life;
        // The size is the width, and the height follows the texture: at size 20, one of 64 by 32
        // is drawn 20 by 10.
        const double width = mixed(p->size, p->finishSize, part), height = width * shape;
        const double rotation = mixed(p->rotation, p->finishRotation, part);
        const double c = std::cos(rotation), s = std::sin(rotation);
        painter.set_matrix(parent * Matrix{c, s, -s, c, p->at.x, p->at.y});
        Painter::Picture picture{&texture, {-width / 2, -height / 2, width, height}};
        picture.color = colorOf(p->color, p->finishColor, part);
        // May lie outside 0 to 1 because of the variance; the painter clamps it.
        picture.alphas.fill(static_cast<float>(mixed(p->color.alpha, p->finishColor.alpha, part)));
        painter.picture(picture);
    }
}

}  // namespace korvadia
