#pragma once

#include <optional>
#include <vector>

#include "stage/DisplayObject.h"
#include "stage/Texture.h"

namespace korvadia {

class Animated;

// A value that is chosen anew for each particle, evenly from value - variance to value + variance.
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
    int capacity = 100;  // the most particles; so many are emitted in the time that one lives
    Varied lifespan{1};
    Varied sourceX, sourceY;  // from the emitter's place
    Varied angle, speed;
    Point gravity;
    Varied radialAcceleration;      // away from the source
    Varied tangentialAcceleration;  // sideways, round the source
    Varied startSize{20}, finishSize{20};
    Varied startRotation, finishRotation;
    ParticleColor startColor, startColorVariance{0, 0, 0, 0};
    ParticleColor finishColor, finishColorVariance{0, 0, 0, 0};
};

// Emits particles. Those that are flying stay on their way when the emitter moves.
class ParticleEmitter : public DisplayObject {
public:
    explicit ParticleEmitter(Ref<ParticleConfig> config);
    ~ParticleEmitter() override;

    // Emits for so many seconds, or without end. A second call begins the time anew.
    void start(std::optional<double> seconds = {});
    void stop() { _remaining = 0; }  // flying particles go on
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
    double _due = 0;        // how many particles have to be emitted; the fraction waits for the next step
    Ref<Animated> _flight;
};

}  // namespace korvadia
