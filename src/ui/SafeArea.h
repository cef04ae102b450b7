#pragma once

#include "core/CorvelleBehaviour.h"

namespace Corvelle::UI
{

namespace SafeAreaUtility
{

// What cut-outs, the status bar and the navigation bar leave free, in screen pixels.
Rect GetSafeArea();

}

// Anchors its object, the child of a canvas, to the device's safe area.
class SafeArea : public CorvelleBehaviour
{
public:
    virtual Rect GetSafeArea() const;

private:
    void OnCreated() override;
    void Apply();
};

// The configured rectangle is only told to those who ask; the panel follows the device all the same.
class UI_SafeArea final : public SafeArea
{
public:
    Rect GetSafeArea() const override { return m_safeArea == Rect() ? SafeArea::GetSafeArea() : m_safeArea; }
    void SetSafeArea(Rect area) { m_safeArea = area; }

private:
    Rect m_safeArea;
};

}
