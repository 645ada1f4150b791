using System.Numerics;

namespace Pelloria.Game;

/// <summary>
/// A button with which players of some telephones recommend the game to others. The makers' package draws it over the
/// game, and remembers whether it was pressed: see <see cref="TelephoneSystem"/>.
/// </summary>
/// <param name="page">The address of the page about the game.</param>
public sealed class RecommendButton(string page)
{
    /// <summary>The text beside the button, and how large both are, by the package's own numbers.</summary>
    public int Text,
        Size;

    /// <summary>The player has recommended the game.</summary>
    public static bool IsPressed => TelephoneSystem.Call("liked", TelephoneSystem.Activity) is true;

    /// <param name="place">In pixels of the telephone's screen.</param>
    public void Show(Vector2 place)
    {
        const bool writesLog = false;
        TelephoneSystem.Call("initialize", TelephoneSystem.Activity, page, writesLog);
        // The package wants to hear of these steps, as any part of the system does.
        TelephoneSystem.Call("onCreated");
        TelephoneSystem.Call("onStarted");
        TelephoneSystem.Call("onResumed");
        TelephoneSystem.Call("GooglePlusOneButtonShown", (int)place.X, (int)place.Y, Text, Size);
    }

    public static void Hide()
    {
        TelephoneSystem.Call("onStopped");
        TelephoneSystem.Call("removePlus", TelephoneSystem.Activity);
    }
}
