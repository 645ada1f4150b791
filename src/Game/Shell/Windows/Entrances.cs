using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A picture that jumps in a moment after its window.</summary>
public sealed class PopUp_image_animation : Component
{
    private static readonly Vector3 Flat = new(0, 0, 1);

    public float initDelay = 0.5f;
    public bool animateOnEnable = true;

    private StateAnimator? animator;

    protected override void OnCreate()
    {
        animator = Object.Get<StateAnimator>();
        if (animator == null) Destroy(this);
    }

    protected override void OnEnable()
    {
        Object.LocalScale = Flat;
        if (animateOnEnable) CallLater(nameof(EnterInitState), initDelay);
    }

    protected override void OnStart()
    {
        if (!animateOnEnable) CallLater(nameof(EnterInitState), initDelay);
    }

    protected override void OnDisable() => Object.LocalScale = Flat;

    public void EnterInitState() => TriggerState("Enter");

    public void TriggerState(string state)
    {
        if (animator != null) animator.SetTrigger(state);
    }
}
