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

    private void Lower(string state) => Object.Require<StateAnimator>().SetBool("Honey_Jar_Up", false);
}
