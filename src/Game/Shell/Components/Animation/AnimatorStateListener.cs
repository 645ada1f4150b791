using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Base of components that act when the animator beside them enters or leaves a state.</summary>
public abstract class AnimatorStateListener : Component
{
    private StateAnimator? animator;

    protected override void OnEnable()
    {
        animator = Object.Get<StateAnimator>();
        if (animator == null)
            return;
        animator.StateEntered += OnStateEntered;
        animator.StateLeft += OnStateLeft;
    }

    protected override void OnDisable()
    {
        if (animator == null)
            return;
        animator.StateEntered -= OnStateEntered;
        animator.StateLeft -= OnStateLeft;
    }

    protected abstract void OnStateEntered(string state);

    protected virtual void OnStateLeft(string state) { }
}
