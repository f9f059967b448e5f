#pragma once

namespace game {

class GameUnits;

struct ScenePoint {
    double x = 0, y = 0;
};

// The leader's great skill: everybody stands, and the player strikes with his finger. Each stroke through an enemy
// counts, and when the time is over they pay for all at once.
class KuangZhan {
public:
    enum Phase { NONE, ZOOM, SPLASH, PAN, WAIT, WINDOW, BACK };
    static constexpr int ZOOM_FRAMES = 18, SPLASH_FRAMES = 54;

    explicit KuangZhan(GameUnits& units) : units_(units) {}

    void start(int level);
    void stroke(ScenePoint from, ScenePoint to);  // a piece of the finger's way over the screen
    void update();                                // a frame of the clock
    void updateWindow();                          // a frame of the fight
    double grip(double frames) const;             // on the picture, so far into this phase: 0 none, 1 all of it

    Phase phase = NONE;
    int step = 0;       // frames of this phase
    int sweepStep = 0;  // … that the player has
    ScenePoint world;   // where the field is drawn …
    double scale = 1;   // … and how large

private:
    void enter(Phase next);
    void move(ScenePoint to, double scale);
    ScenePoint calculatePos(ScenePoint middle) const;
    bool checkLineCollision(ScenePoint from, ScenePoint to);
    void showHit();

    GameUnits& units_;
    ScenePoint from_, to_, origin_, offset_;
    double fromScale_ = 1, toScale_ = 1;
    bool sweepToLeft_ = false, sweepHit_ = false;
};

}  // namespace game
