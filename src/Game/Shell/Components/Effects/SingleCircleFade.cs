using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Ends an introduction: its ground grows faster and faster, meanwhile a round hole opens in it, and at last the whole
/// introduction is destroyed. Hangs on the ground, which lies two levels below the introduction.
/// </summary>
public sealed class SingleCircleFade : Component
{
    /// <summary>How many times its size the ground has at the end.</summary>
    private const float FullScale = 10;

    /// <summary>Width of the open hole; see <see cref="CircleFadeEffect.Opening"/>.</summary>
    private const float HoleWidth = 0.24f;

    /// <summary>Seconds from the start until each step begins.</summary>
    private const float GrowthStart = 3,
        HoleStart = 8,
        End = 13;

    private const float GrowthTime = 8,
        OpeningTime = 0.4f;

    protected override void OnStart()
    {
        Object.DoScale(FullScale, GrowthTime).SetDelay(GrowthStart).SetEase(Ease.InQuad);

        var hole = Object.Require<CircleFadeEffect>();
        Object.DoValue(0, HoleWidth, OpeningTime, width => hole.Opening = width).SetDelay(HoleStart);

        if (Object.Parent is { Parent: { } introduction })
            Destroy(introduction, End);
    }
}
