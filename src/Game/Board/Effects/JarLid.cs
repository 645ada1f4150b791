using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The lid of a jar that a piece has gone into comes down again.</summary>
public sealed class JarLid : Component
{
    protected override void OnEnable()
    {
        if (Object.Get<StateAnimator>() is { } animator) animator.StateLeft += Lower;
    }

    protected override void OnDisable()
    {
        if (Object.Get<StateAnimator>() is { } animator) animator.StateLeft -= Lower;
    }

    private void Lower(string state) => Object.Require<StateAnimator>().SetBool("Honey_Jar_Up", false);
}
