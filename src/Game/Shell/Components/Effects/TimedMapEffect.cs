using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Ends an effect on the map some time after it has been shown, or when what it hangs on is hidden before that.
/// </summary>
public sealed class TimedMapEffect : Component
{
    /// <summary>Seconds; 0: the effect does not end by itself.</summary>
    public float Duration = 3;

    /// <summary>Off: the effect is only hidden at the end, and can be shown again.</summary>
    public bool IsDestroyedAtEnd;

    protected override void OnEnable()
    {
        if (Duration > 0)
            CallLater(nameof(EndEffect), Duration);
    }

    /// <summary>Hides the effect itself: it must not come back together with what it hangs on.</summary>
    protected override void OnDisable()
    {
        CancelCalls(nameof(EndEffect));
        Object.SetActive(false);
    }

    public void EndEffect()
    {
        if (IsDestroyedAtEnd)
            Destroy(Object);
        else
            Object.SetActive(false);
    }
}
