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
    private const float SlightOpening = 0.08f,
        WideOpening = 1;

    /// <summary>Seconds from the start until each movement begins.</summary>
    private const float ApproachStart = 1.2f,
        SlightOpeningStart = 5.3f,
        WideOpeningStart = 7.3f;

    private const float ApproachTime = 10,
        SlightOpeningTime = 0.2f,
        WideOpeningTime = 1.5f;

    protected override void OnStart()
    {
        var introduction = Object.Parent!;
        introduction
            .DoScale(introduction.LocalScale * Nearness, ApproachTime)
            .SetDelay(ApproachStart)
            .SetEase(Ease.Linear);
        // As the introduction grows, the ground shrinks: so it covers the same part of the screen all the time.
        Object.DoScale(Object.LocalScale / Nearness, ApproachTime).SetDelay(ApproachStart).SetEase(Ease.Linear);

        OpenHole(0, SlightOpening, SlightOpeningTime, SlightOpeningStart);
        OpenHole(SlightOpening, WideOpening, WideOpeningTime, WideOpeningStart);
    }

    private void OpenHole(float from, float to, float time, float delay)
    {
        var hole = Object.Require<CircleFadeEffect>();
        Object.DoValue(from, to, time, width => hole.Opening = width).SetDelay(delay).SetEase(Ease.Linear);
    }
}
