using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Stands on the figure of a big worm, and tells the worm when an animation has ended and the next idle one can begin.
/// </summary>
public sealed class BigWormRest : Component
{
    /// <summary>The state to which the figure's animator returns after each animation.</summary>
    private const string NothingToDo = "randomAnimation";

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
        if (state == NothingToDo && Worm != null)
            Worm.PlayIdleClip();
    }
}
