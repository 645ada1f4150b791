using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Methods for the animation of a jelly monster, if it plays on an object two levels below the monster's own.
/// </summary>
public sealed class JellyMonsterEvents : Component
{
    public void StartMove()
    {
        var monster = Object.Parent == null ? null : Object.Parent.Parent;
        if (monster != null && monster.Get<StateAnimator>() is { } animator)
            animator.SetTrigger("JellyMove");
    }

    public void DestroyParent() => Destroy(Object.Parent);
}
