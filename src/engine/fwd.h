#pragma once

// The names of the engine, for headers that only mention them.

namespace engine {

// objects and scenes
class Component;
class ComponentClass;
class FieldList;
class Object;
class Template;

// drawing and animation
class Animator;
class Camera;
class ClipPlayer;
class ClipRenderer;
class ClipWidget;
class JointedFigure;
class SkeletalClip;
class Sprite;
class SpriteRenderer;

// ui
class AnchoredRectangle;
class BoxCollider;
class Button;
class Grid;
class Label;
class MeshWidget;
class Panel;
class ProgressBar;
class ScrollView;
class SpriteWidget;
class TableLayout;
class TextInput;
class Toggle;
class UiRoot;
class Widget;

// sound
class AudioSource;
struct SoundClip;

} // namespace engine
