using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Draws the particles of its object above the map for a moment, and in their usual place afterwards.
/// </summary>
public sealed class EffectAboveMap : Component
{
    private const int OrderAboveMap = 50;

    /// <summary>0 leaves them above the map until the object is hidden.</summary>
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

    public void ResetOrder() => SetOrder(0);

    private void SetOrder(int order)
    {
        if (Object.Get<ParticleView>() is { } particles)
            particles.SortingOrder = order;
    }
}
