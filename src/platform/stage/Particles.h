#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "stage/DisplayObject.h"
#include "stage/Texture.h"

namespace korvadia {

class Animated;

// A value that is drawn anew for each particle, evenly from value - variance to value + variance.
struct Varied {
    double value = 0, variance = 0;
};

struct ParticleColor {
    double red = 1, green = 1, blue = 1, alpha = 1;
};

// How the particles of an emitter look and fly. Angles are in degrees, 90 is down; speeds are pixels a second.
struct ParticleConfig : Counted {
    explicit ParticleConfig(Ref<Texture> texture) : texture(std::move(texture)) {}

    Ref<Texture> texture;
    int capacity = 100;  // it emits as many in the time that one lives
    Varied lifespan{1};
    Varied sourceX, sourceY;  // from the emitter's place
    Varied angle, speed;
    Point gravity;
    Varied radialAcceleration;      // away from the source
    Varied tangentialAcceleration;  // round it
    Varied startSize{20}, finishSize{20};
    Varied startRotation, finishRotation;
    ParticleColor startColor, startColorVariance{0, 0, 0, 0};
    ParticleColor finishColor, finishColorVariance{0, 0, 0, 0};
};

// Throws out particles that fly by themselves, whether it moves on or not.
class ParticleEmitter : public DisplayObject {
public:
    explicit ParticleEmitter(Ref<ParticleConfig> config);
    ~ParticleEmitter() override;

    // For so many seconds, or without end. Starting it again restarts the time.
    void start(std::optional<double> seconds = {});
    void stop() { _remaining = 0; }  // those under way fly on
    void pause();                    // all stand still
    void resume();
    bool isEmitting() const { return _remaining > 0; }
    int countParticles() const { return static_cast<int>(_particles.size()); }
    void dispose() override;

    struct Particle;

protected:
    void draw(Painter& painter) override;

private:
    class Flight;
    void advance(double seconds);
    void emit(double age);
    void clear();

    Ref<ParticleConfig> _config;
    std::vector<Particle*> _particles;
    double _remaining = 0;  // seconds
    double _due = 0;        // particles, the last one in part
    Ref<Animated> _flight;
};

}  // namespace korvadia
