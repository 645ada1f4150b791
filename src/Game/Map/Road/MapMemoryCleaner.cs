using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Gives memory that levels have needed back to the system, a moment after the map has been shown. The whole game
/// stands still for that, so this waits until nothing moves on the map.
/// </summary>
public sealed class MapMemoryCleaner : Component
{
    /// <summary>Seconds until the first look, and until the next one while something moves.</summary>
    private const float FirstDelay = 1.5f,
        LookPeriod = 0.3f;

    protected override void OnEnable() => CallLater(nameof(Release), FirstDelay);

    protected override void OnDisable() => CancelCalls(nameof(Release));

    public void Release()
    {
        if (IsMapMoving)
            CallLater(nameof(Release), LookPeriod);
        else if (UserProfile.Instance != null)
            SpareMemory.Release();
    }

    private bool IsMapMoving
    {
        get
        {
            var map = MapController.Instance;
            if (map == null)
                return false;
            var isSomethingShown =
                map.IsReturning || !MapController.IsMapOnTop || MapQueue.IsHeld || !InputController.IsInputEnabled;
            var isPlayerScrolling = Object.Require<LandCulling>().HasScrolled || Touches.Held.Count > 0;
            return isSomethingShown || isPlayerScrolling;
        }
    }
}
