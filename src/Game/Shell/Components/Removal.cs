using Pelloria.Engine;

namespace Pelloria.Game;

// Objects that go away by themselves.

/// <summary>Destroys its object some time after its first frame.</summary>
public sealed class DestroyLater : Component
{
    public float Delay;

    protected override void OnStart() => Destroy(Object, Delay);
}

/// <summary>An effect that ends by itself, and may go back where it belongs.</summary>
public sealed class TimedMapEffect : Component
{
    public bool DestroysObject, ReturnsAtEnd;
    public SceneObject? ReturnParent;

    /// <summary>0: it does not end.</summary>
    public float Duration = 3;

    public bool DeactivatesOnDisable, ReturnsOnDisable, HasEnded;

    protected override void OnEnable()
    {
        HasEnded = false;
        if (Duration == 0) return;
        CancelCalls(nameof(EndEffect));
        CallLater(nameof(EndEffect), Duration);
    }

    protected override void OnDisable() => HideAndReturn();

    public void HideAndReturn()
    {
        if (HasEnded) return;
        HasEnded = true;
        if (DeactivatesOnDisable && ReturnsOnDisable && ReturnParent != null) Object.SetParent(ReturnParent);
        Object.SetActive(false);
    }

    public void EndEffect()
    {
        if (DestroysObject) Destroy(Object);
        else if (!ReturnsAtEnd) HideAndReturn();
        else if (ReturnParent != null) Object.SetParent(ReturnParent);
        else if (MapController.Instance != null) Object.SetParent(MapController.Instance.Object);
    }
}

/// <summary>For animations that end with the object.</summary>
public sealed class DestroyOnCall : Component
{
    public void DestroySelf() => Destroy(Object);
}

/// <summary>What the animation of a jelly monster calls on its way.</summary>
public sealed class JellyMonsterEvents : Component
{
    public void StartMove()
    {
        var monster = Object.Parent == null ? null : Object.Parent.Parent;
        if (monster != null && monster.Get<StateAnimator>() is { } animator) animator.SetTrigger("JellyMove");
    }

    public void DestroyParent() => Destroy(Object.Parent);
}
