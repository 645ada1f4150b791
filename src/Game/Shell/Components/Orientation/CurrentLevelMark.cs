using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Enlarges an effect that marks a level when the window becomes wide, with the two effects below it: sparks and a
/// ring.
/// </summary>
public sealed class CurrentLevelMark : OrientationAdapter
{
    /// <summary>How much larger each effect is in a wide window: its scale there by that in an upright one.</summary>
    private const float WideGrowth = 2.5f / 0.9f,
        WideSparksGrowth = 1.5f,
        WideRingGrowth = 1 / 0.6f;

    /// <summary>Nothing yet: the template's sizes stay until the layout changes.</summary>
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

    /// <summary>A factor beside the object's own scale, which stays as the template has it.</summary>
    private static void Resize(SceneObject part, float size)
    {
        if (part.Get<ParticleView>() is { } particles)
            particles.Size = size;
    }
}
