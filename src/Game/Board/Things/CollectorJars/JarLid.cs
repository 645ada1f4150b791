using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Lowers the lid of a jar again, once it has opened for a sweet.</summary>
public sealed class JarLid : Component
{
    protected override void OnEnable()
    {
        if (Object.Get<StateAnimator>() is { } animator)
            animator.StateLeft += Lower;
    }

    protected override void OnDisable()
    {
        if (Object.Get<StateAnimator>() is { } animator)
            animator.StateLeft -= Lower;
    }

    /// <summary>
    /// Called whenever the animation has played a state. If that was not the lid going up, the lid is down already, and
    /// nothing happens.
    /// </summary>
    private void Lower(string playedState) => Object.Require<StateAnimator>().SetBool("Honey_Jar_Up", false);
}
