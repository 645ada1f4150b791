using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Stops the second click of a double-click. When a button has given way to another window, something else lies below
/// the pointer, and the click is not for that.
/// </summary>
internal sealed class DoubleClickGuard
{
    /// <summary>Seconds in which the second click of a double-click comes.</summary>
    private const float DoubleClickTime = 0.3f;

    private float endTime;

    /// <summary>Whether clicks are ignored at this moment.</summary>
    internal bool IsActive => Clock.RealTime < endTime;

    /// <summary>To be called whenever a click has changed what lies below the pointer.</summary>
    internal void Start() => endTime = Clock.RealTime + DoubleClickTime;

    /// <summary>Keeps clicks from all controls that were drawn in this area before.</summary>
    internal void Protect(GuiArea area)
    {
        if (IsActive)
            GuiCover.Draw(area, Color.Clear);
    }
}
