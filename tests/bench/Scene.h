#pragma once

// 10,000 moving, turning, tinted images: in a display tree, as a bare array of quads, and drawn by SDL alone.
struct SceneCosts {
    double treeMs, arrayMs;    // CPU of one frame: update, traversal, batching; nothing is drawn
    double treeRate, sdlRate;  // frames a second, drawn
};

SceneCosts measureScene();
