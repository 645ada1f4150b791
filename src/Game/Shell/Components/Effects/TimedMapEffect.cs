using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Ends an effect on the map some time after it has been shown, or when what it hangs on is hidden before that.
/// </summary>
public sealed class TimedMapEffect : Component
{
    /// <summary>What becomes of the effect's object when its time is over.</summary>
    public enum Ending
    {
        /// <summary>It is hidden, and can be shown again.</summary>
        Hide,

        /// <summary>It stays visible and moves to <see cref="ReturnParent"/>; without one, to the map.</summary>
        Return,

        Destroy,
    }

    /// <summary>Seconds; 0: it does not end by itself.</summary>
    public float Duration = 3;

    public Ending AtEnd;

    /// <summary>For effects that are lent to another object: where they belong.</summary>
    public SceneObject? ReturnParent;

    /// <summary>Moves to <see cref="ReturnParent"/> when it is hidden, too.</summary>
    public bool ReturnsWhenHidden;

    private bool isHidden;

    protected override void OnEnable()
    {
        isHidden = false;
        if (Duration == 0)
            return;
        CancelCalls(nameof(EndEffect));
        CallLater(nameof(EndEffect), Duration);
    }

    /// <summary>Also called when only an object above it was hidden: the effect must not come back with that.</summary>
    protected override void OnDisable() => Hide();

    public void EndEffect()
    {
        switch (AtEnd)
        {
            case Ending.Destroy:
                Destroy(Object);
                break;
            case Ending.Return:
                Return();
                break;
            default:
                Hide();
                break;
        }
    }

    private void Hide()
    {
        // Hiding the object calls OnDisable, which calls this again.
        if (isHidden)
            return;
        isHidden = true;
        if (ReturnsWhenHidden && ReturnParent != null)
            Object.SetParent(ReturnParent);
        Object.SetActive(false);
    }

    private void Return()
    {
        if (ReturnParent != null)
            Object.SetParent(ReturnParent);
        else if (MapController.Instance != null)
            Object.SetParent(MapController.Instance.Object);
    }
}
