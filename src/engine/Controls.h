#pragma once

// Declares the controls for headers that only hold references to them. Every view has it through UIBase.h.
namespace Trellis
{

class Button;
class Camera;
class CameraView;
class Canvas;
class Clip;
class Column;
class Control;
class Graphic;
class Grid;
class Image;
class InputField;
class Pager;
class PullToRefresh;
class RawImage;
class RecyclingGrid;
class RecyclingList;
class Row;
class ScrollView;
class Scroller;
class Slider;
class Snapper;
class Text;
class Toggle;
class ToggleGroup;

}
