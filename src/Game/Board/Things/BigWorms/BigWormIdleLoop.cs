using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Keeps a big worm moving while nobody hits it. It stands on the worm's figure, and whenever an animation has ended,
/// it lets the worm begin the next idle one.
/// </summary>
public sealed class BigWormIdleLoop : Component
{
    /// <summary>The state to which the figure's animator returns after each animation.</summary>
    private const string IdleState = "randomAnimation";

    private StateAnimator? animator;

    /// <summary>The worm sets itself here as it adds this component.</summary>
    public BigWorm? Worm;

    protected override void OnCreate()
    {
        animator = Object.Require<StateAnimator>();
        animator.StateEntered += OnEntered;
    }

    /// <summary>The animator may have begun before anybody listened.</summary>
    protected override void OnStart() => OnEntered(animator!.CurrentState);

    protected override void OnDestroy() => animator!.StateEntered -= OnEntered;

    private void OnEntered(string state)
    {
        if (state == IdleState && Worm != null)
            Worm.PlayIdleClip();
    }
}
