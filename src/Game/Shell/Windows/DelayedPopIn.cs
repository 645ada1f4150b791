using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets a picture jump in a moment after its window has opened. Until then it is too small to be seen.
/// </summary>
public sealed class DelayedPopIn : Component
{
    private static readonly Vector3 Vanished = new(0, 0, 1);

    public float Delay = 0.5f;

    /// <summary>
    /// The picture jumps in each time that it is shown. Off: only the first time, and later it is not seen at all.
    /// </summary>
    public bool EntersWhenShown = true;

    private StateAnimator? animator;

    protected override void OnCreate()
    {
        animator = Object.Get<StateAnimator>();
        if (animator == null)
            Destroy(this);
    }

    protected override void OnEnable()
    {
        Object.LocalScale = Vanished;
        if (EntersWhenShown)
            CallLater(nameof(Enter), Delay);
    }

    protected override void OnStart()
    {
        if (!EntersWhenShown)
            CallLater(nameof(Enter), Delay);
    }

    protected override void OnDisable() => Object.LocalScale = Vanished;

    public void Enter() => TriggerState("Enter");

    public void TriggerState(string state)
    {
        if (animator != null)
            animator.SetTrigger(state);
    }
}
