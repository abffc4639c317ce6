#pragma once

// Opens the hub as it is before that task of the story and plays the task's scene. Somebody reads what is said
// and chooses the first decor; the player's own look of a scene is left in peace.
void playStoryScene(int taskId);
bool isStoryScenePlaying();
