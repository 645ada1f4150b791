using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Draws the particles of its object above the map for a moment, and in their usual place afterwards.
/// </summary>
public sealed class EffectAboveMap : Component
{
    private const int OrderAboveMap = 50,
        DefaultOrder = 0;

    /// <summary>Seconds above the map; with 0 the particles stay there until the object is hidden.</summary>
    public float Duration = 2;

    protected override void OnEnable()
    {
        SetOrder(OrderAboveMap);
        if (Duration == 0)
            return;
        CancelCalls(nameof(ResetOrder));
        CallLater(nameof(ResetOrder), Duration);
    }

    protected override void OnDisable() => ResetOrder();

    public void ResetOrder() => SetOrder(DefaultOrder);

    private void SetOrder(int order)
    {
        if (Object.Get<ParticleView>() is { } particles)
            particles.SortingOrder = order;
    }
}
