namespace Pelloria.Game;

/// <summary>
/// A screen that is asked before it closes, whether the back key or a button wants that. A window without this just
/// closes, and a full screen without this stays.
/// </summary>
public interface ICloseHandler
{
    /// <returns>Whether the screen may be closed; false when it has acted itself, or wants to stay.</returns>
    bool OnCloseRequested();
}
