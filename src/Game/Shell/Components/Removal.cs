using Pelloria.Engine;

namespace Pelloria.Game;

// Objects that go away by themselves.

/// <summary>Destroys its object some time after its first frame.</summary>
public sealed class s_destroyObject : Component
{
    public float delay;

    protected override void OnStart() => Destroy(Object, delay);
}

/// <summary>An effect that ends by itself, and may go back where it belongs.</summary>
public sealed class EpisodeParticleDespawn : Component
{
    public bool doDestroyObject, SetParentAfterCompletion;
    public SceneObject? parent;

    /// <summary>0: it does not end.</summary>
    public float Duration = 3;

    public bool DiactivateOnDisable, setparentOnDisable, Activeoff;

    protected override void OnEnable()
    {
        Activeoff = false;
        if (Duration == 0) return;
        CancelCalls(nameof(DisableThisObject));
        CallLater(nameof(DisableThisObject), Duration);
    }

    protected override void OnDisable() => DisableAndSetParent();

    public void DisableAndSetParent()
    {
        if (Activeoff) return;
        Activeoff = true;
        if (DiactivateOnDisable && setparentOnDisable && parent != null) Object.SetParent(parent);
        Object.SetActive(false);
    }

    public void DisableThisObject()
    {
        if (doDestroyObject) Destroy(Object);
        else if (!SetParentAfterCompletion) DisableAndSetParent();
        else if (parent != null) Object.SetParent(parent);
        else if (EpisodeScreenManager.instance != null) Object.SetParent(EpisodeScreenManager.instance.Object);
    }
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
