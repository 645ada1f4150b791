using Pelloria.Engine;

namespace Pelloria.Game;

// Objects that go away by themselves.

/// <summary>Destroys its object some time after its first frame.</summary>
public sealed class s_destroyObject : Component
{
    public float delay;

    protected override void OnStart() => Destroy(Object, delay);
}

/// <summary>For animations that end with the object.</summary>
public sealed class DestroyScoop : Component
{
    public void destroySelf() => Destroy(Object);
}

/// <summary>What the animation of a jelly monster calls on its way.</summary>
public sealed class OnJellyMoveStart : Component
{
    public void onstart()
    {
        var monster = Object.Parent == null ? null : Object.Parent.Parent;
        if (monster != null && monster.Get<StateAnimator>() is { } animator) animator.SetTrigger("JellyMove");
    }

    public void DestroyObject() => Destroy(Object.Parent);
}
