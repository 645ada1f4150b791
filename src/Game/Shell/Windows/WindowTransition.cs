using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// How a window comes and goes. Prepared tweens below it with the id "0" open it, those with "1" close it. After
/// closing it is destroyed, or hidden when it is to be used again. It never touches the stack of screens.
/// </summary>
public sealed class WindowTransition : Component
{
    private const string Opening = "0", Closing = "1";

    public bool doAnimateOnSpawn = true;
    public bool doAnimateOnDespawn;
    public bool RemoveOnDespawn = true;
    public bool ResetOnDespawn = true;
    public float DespawnDelay = 0.4f;
    public bool doPlayTransitionSound = true;

    public void OnWindowSpawn()
    {
        // Opened again while it was still going: it must not vanish under the player's finger.
        CancelCalls(nameof(RemoveScreen));
        if (!doAnimateOnSpawn) return;
        foreach (var tween in Object.GetAllBelow<PreparedTween>())
        {
            if (tween.Id == Opening) tween.Restart();
        }

        if (doPlayTransitionSound) GameUIController.instance.PlayPopupSound();
    }

    public void OnWindowDespawn()
    {
        if (doAnimateOnDespawn) ShrinkAway();
        CancelCalls(nameof(RemoveScreen));
        CallLater(nameof(RemoveScreen), DespawnDelay);
    }

    /// <summary>It is no longer seen, but stays.</summary>
    internal void ShrinkAway() => Tween.RestartAll(Object, Closing);

    public void RemoveScreen()
    {
        if (ResetOnDespawn) Object.AnchoredPosition = Vector2.Zero;
        if (RemoveOnDespawn) Destroy(Object);
        else Object.SetActive(false);
    }
}
