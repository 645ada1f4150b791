namespace Pelloria.Game;

/// <summary>
/// A screen that has a say when it is to be closed, by the back key or by a button. Windows without it close; a full
/// screen without it stays.
/// </summary>
public interface IBackKeyHandler
{
    /// <returns>Whether the screen may be closed; false when it has acted itself, or wants to stay.</returns>
    bool OnBackButton();
}
