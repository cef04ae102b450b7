/*
 * Gives every easing equation a number and a callable constant. An EasingFunction holds nothing
 * but its enumerator, so it is cheap to copy and can be made at compile time; the calculation is
 * chosen anew in each call. GetFunction is the checked way from a number that comes from elsewhere
 * to such a function.
 */
#pragma once

#include "engine/base/Enum.h"

#include <optional>

namespace Trellis
{

// The order is part of the calculation: after Linear at 0, each family has its In, Out and InOut
// in a row. CubicOut is 8, and 8 - 1 = 7 gives family 2, form 1. A new family needs its three
// members together and a row at the same place in the table of shapes. GetFunction takes
// BounceInOut as the last valid member.
TRELLIS_ENUM(EasingFunctionType, int, Linear, SineIn, SineOut, SineInOut, QuadIn, QuadOut, QuadInOut, CubicIn, CubicOut, CubicInOut,
    QuartIn, QuartOut, QuartInOut, QuintIn, QuintOut, QuintInOut, ExpoIn, ExpoOut, ExpoInOut, CircIn, CircOut, CircInOut, BackIn, BackOut,
    BackInOut, ElasticIn, ElasticOut, ElasticInOut, BounceIn, BounceOut, BounceInOut);

// One of Robert Penner's easing equations.
struct EasingFunction
{
    // Left alone, it moves at an even pace.
    EasingFunctionType Type = EasingFunctionType::Linear;

    // Exactly start + change once the duration is reached, and exactly start before it began.
    float operator()(float elapsed, float start, float change, float duration) const;
};

// Throws std::invalid_argument for a value outside the enumeration.
EasingFunction GetFunction(EasingFunctionType);

namespace EasingFunctions
{

// What every equation gives outside of its duration; nothing inside it.
std::optional<float> CheckOutOfRange(float elapsed, float start, float change, float duration);

// Called like functions: QuadOut(0.5f, 10, 4, 1) is 10 + 4 * 0.75 = 13.
constexpr EasingFunction Linear{EasingFunctionType::Linear};
constexpr EasingFunction SineIn{EasingFunctionType::SineIn};
constexpr EasingFunction SineOut{EasingFunctionType::SineOut};
constexpr EasingFunction SineInOut{EasingFunctionType::SineInOut};
constexpr EasingFunction QuadIn{EasingFunctionType::QuadIn};
constexpr EasingFunction QuadOut{EasingFunctionType::QuadOut};
constexpr EasingFunction QuadInOut{EasingFunctionType::QuadInOut};
constexpr EasingFunction CubicIn{EasingFunctionType::CubicIn};
constexpr EasingFunction CubicOut{EasingFunctionType::CubicOut};
constexpr EasingFunction CubicInOut{EasingFunctionType::CubicInOut};
constexpr EasingFunction QuartIn{EasingFunctionType::QuartIn};
constexpr EasingFunction QuartOut{EasingFunctionType::QuartOut};
constexpr EasingFunction QuartInOut{EasingFunctionType::QuartInOut};
constexpr EasingFunction QuintIn{EasingFunctionType::QuintIn};
constexpr EasingFunction QuintOut{EasingFunctionType::QuintOut};
constexpr EasingFunction QuintInOut{EasingFunctionType::QuintInOut};
constexpr EasingFunction ExpoIn{EasingFunctionType::ExpoIn};
constexpr EasingFunction ExpoOut{EasingFunctionType::ExpoOut};
constexpr EasingFunction ExpoInOut{EasingFunctionType::ExpoInOut};
constexpr EasingFunction CircIn{EasingFunctionType::CircIn};
constexpr EasingFunction CircOut{EasingFunctionType::CircOut};
constexpr EasingFunction CircInOut{EasingFunctionType::CircInOut};
// The Back and Elastic functions leave the range between start and start + change on their way.
// BackIn at half time lies about 0.09 of the change before the start, so the receiver must bear
// such values.
constexpr EasingFunction BackIn{EasingFunctionType::BackIn};
constexpr EasingFunction BackOut{EasingFunctionType::BackOut};
constexpr EasingFunction BackInOut{EasingFunctionType::BackInOut};
constexpr EasingFunction ElasticIn{EasingFunctionType::ElasticIn};
constexpr EasingFunction ElasticOut{EasingFunctionType::ElasticOut};
constexpr EasingFunction ElasticInOut{EasingFunctionType::ElasticInOut};
constexpr EasingFunction BounceIn{EasingFunctionType::BounceIn};
constexpr EasingFunction BounceOut{EasingFunctionType::BounceOut};
constexpr EasingFunction BounceInOut{EasingFunctionType::BounceInOut};

}

}
