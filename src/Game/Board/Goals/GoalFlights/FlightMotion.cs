using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>How collected things change in size and turn while they fly to the icon of their goal.</summary>
internal static class FlightMotion
{
    /// <summary>
    /// In the first part of its flight a copy grows, as if it came nearer. Then it gets as small as the icon.
    /// </summary>
    internal static void GrowAndShrink(SceneObject copy, float growthTime = 0.7f)
    {
        const float largest = 1.3f;
        Scale(copy, largest, growthTime).OnComplete(() => Shrink(copy));
    }

    private static void Shrink(SceneObject? copy)
    {
        const float iconScale = 0.65f,
            time = 0.3f;
        if (copy == null)
            return;
        Scale(copy, iconScale, time);
        Rotate(copy, angle: 0, time);
    }

    private static TweenHandle Scale(SceneObject copy, float scale, float time) =>
        Tween.ScaleTo(
            copy,
            new TweenArgs
            {
                Scale = new Vector3(scale, scale, 1),
                Time = time,
                IgnoreTimeScale = true,
            }
        );

    internal static void Rotate(SceneObject copy, float angle, float time) =>
        Tween.RotateTo(
            copy,
            new TweenArgs
            {
                Angle = angle,
                Time = time,
                Ease = Ease.InOutSine,
                IgnoreTimeScale = true,
            }
        );
}
