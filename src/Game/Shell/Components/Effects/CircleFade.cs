using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Brings an introduction nearer while a round hole opens in the ground over it: first a little, then wide. Hangs on
/// the ground, right below the introduction.
/// </summary>
public sealed class CircleFade : Component
{
    /// <summary>How many times its size the introduction has at the end.</summary>
    private const float Nearness = 6.5f;

    /// <summary>Width of the hole after each opening; see <see cref="CircleFadeEffect.Opening"/>.</summary>
    private const float SlightWidth = 0.08f,
        FullWidth = 1;

    /// <summary>Seconds from the start until a movement begins, and for which it then lasts.</summary>
    private readonly record struct Movement(float Start, float Length);

    private static readonly Movement Approach = new(1.2f, 10),
        SlightOpening = new(5.3f, 0.2f),
        WideOpening = new(7.3f, 1.5f);

    protected override void OnStart()
    {
        var introduction = Object.Parent!;
        Scale(introduction, introduction.LocalScale * Nearness);
        // As the introduction grows, the ground shrinks: so in the end it covers the same part of the screen as at
        // first, and never less meanwhile.
        Scale(Object, Object.LocalScale / Nearness);

        OpenHole(0, SlightWidth, SlightOpening);
        OpenHole(SlightWidth, FullWidth, WideOpening);
    }

    private static void Scale(SceneObject part, Vector3 scale) =>
        part.DoScale(scale, Approach.Length).SetDelay(Approach.Start).SetEase(Ease.Linear);

    private void OpenHole(float from, float to, Movement opening)
    {
        var hole = Object.Require<CircleFadeEffect>();
        Object
            .DoValue(from, to, opening.Length, width => hole.Opening = width)
            .SetDelay(opening.Start)
            .SetEase(Ease.Linear);
    }
}
