using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// How the content of a <see cref="ScrollView"/> runs out, stretches beyond its edges and springs back.
/// </summary>
internal static class ScrollMotion
{
    /// <summary>How fast the content springs back.</summary>
    private const float Spring = 14;

    /// <summary>Share of a pull by which the content gives way at first.</summary>
    private const float Elasticity = 0.55f;

    /// <summary>Part of the speed that is left after a second of running out.</summary>
    private const float DecelerationRate = 0.135f;

    /// <summary>Slower content stands still; in units a second.</summary>
    private const float StillSpeed = 5;

    /// <summary>Way and new speed of a content that nobody holds, along one axis.</summary>
    /// <param name="wayBack">The way back to the nearest edge; 0 within the edges.</param>
    internal static (float Way, float Speed) Run(float wayBack, float speed, float time, bool isElastic)
    {
        if (wayBack == 0)
        {
            speed *= MathF.Pow(DecelerationRate, time);
            return MathF.Abs(speed) < StillSpeed ? (0, 0) : (speed * time, speed);
        }

        if (!isElastic)
            return (wayBack, 0);
        // A spring with critical damping, which comes to rest at the edge without swinging. From a stretch x and a
        // speed v it has the stretch (x + (v + Spring x) t) / e^(Spring t) after the time t.
        var stretch = -wayBack;
        var growth = (speed + Spring * stretch) * time;
        var fade = MathF.Exp(-Spring * time);
        var newStretch = (stretch + growth) * fade;
        var newSpeed = (speed - Spring * growth) * fade;
        var isAtRest = MathF.Abs(newStretch) < 0.1f && MathF.Abs(newSpeed) < StillSpeed * 2;
        return isAtRest ? (wayBack, 0) : (newStretch - stretch, newSpeed);
    }

    /// <summary>How far a content really goes that is pulled beyond its edge: never by more than the view.</summary>
    internal static Vector2 StretchFor(Vector2 pull, Vector2 view) =>
        new(StretchFor(pull.X, view.X), StretchFor(pull.Y, view.Y));

    /// <summary>The other way round: how far somebody has pulled to stretch it so much.</summary>
    internal static Vector2 PullFor(Vector2 stretch, Vector2 view) =>
        new(PullFor(stretch.X, view.X), PullFor(stretch.Y, view.Y));

    private static float StretchFor(float pull, float view) =>
        view <= 0 ? 0 : MathF.Sign(pull) * (1 - 1 / (MathF.Abs(pull) * Elasticity / view + 1)) * view;

    private static float PullFor(float stretch, float view)
    {
        if (view <= 0)
            return 0;
        // At 1 the pull would have no end.
        var share = Math.Min(MathF.Abs(stretch) / view, 0.99f);
        return MathF.Sign(stretch) * share / (1 - share) * view / Elasticity;
    }
}
