using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>How a window comes and goes. After closing it is destroyed, or hidden when it is to be used again.</summary>
public sealed class WindowTransition : Component
{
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
    }

    public void OnWindowDespawn() => CallLater(nameof(RemoveScreen), DespawnDelay);

    public void RemoveScreen()
    {
        if (ResetOnDespawn) Object.AnchoredPosition = Vector2.Zero;
        if (RemoveOnDespawn) Destroy(Object);
        else Object.SetActive(false);
    }
}
