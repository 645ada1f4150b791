using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Enlarges the effect around the current level of the map in a wide window, with the two effects below it: sparks and
/// a ring.
/// </summary>
public sealed class CurrentLevelMark : OrientationAdapter
{
    /// <summary>How much larger each effect is in a wide window: its scale there by that in an upright one.</summary>
    private const float WideGrowth = 2.5f / 0.9f,
        WideSparksGrowth = 1.5f,
        WideRingGrowth = 1 / 0.6f;

    /// <summary>Nothing to do: the template has the sizes for an upright window.</summary>
    protected override void OnShown() { }

    public override void OnOrientationChanged(Orientation orientation)
    {
        var isWide = orientation == Orientation.Landscape;
        Resize(Object, isWide ? WideGrowth : 1);
        if (Object.Children is not [var sparks, var ring, ..])
            return;
        Resize(sparks, isWide ? WideSparksGrowth : 1);
        Resize(ring, isWide ? WideRingGrowth : 1);
    }

    /// <summary>Not by the object's scale: that would enlarge the effects below it twice.</summary>
    private static void Resize(SceneObject part, float size)
    {
        if (part.Get<ParticleView>() is { } particles)
            particles.Size = size;
    }
}
