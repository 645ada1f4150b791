using System.Numerics;

namespace Pelloria.Game;

/// <summary>
/// A button with which players of some telephones recommend the game to others. The makers' package draws it over the
/// game, and remembers whether it was pressed: see <see cref="PhoneSystem"/>.
/// </summary>
/// <param name="page">The address of the page about the game.</param>
public sealed class RecommendButton(string page)
{
    /// <summary>Which text stands beside the button, and how large both are, by the package's own numbers.</summary>
    public int TextStyle,
        ButtonSize;

    /// <summary>The package writes into the telephone's log what the button does.</summary>
    public bool WritesLog;

    /// <summary>The player has recommended the game.</summary>
    public static bool IsPressed => PhoneSystem.Call("liked", PhoneSystem.Activity) is true;

    /// <param name="place">In pixels of the telephone's screen.</param>
    public void Show(Vector2 place)
    {
        PhoneSystem.Call("initialize", PhoneSystem.Activity, page, WritesLog);
        // The package wants to hear of these steps, as any part of the system does.
        PhoneSystem.Call("onCreated");
        PhoneSystem.Call("onStarted");
        Resume();
        PhoneSystem.Call("GooglePlusOneButtonShown", (int)place.X, (int)place.Y, TextStyle, ButtonSize);
    }

    /// <summary>The player has come back to the game while the button was shown.</summary>
    public static void Resume() => PhoneSystem.Call("onResumed");

    public static void Hide()
    {
        PhoneSystem.Call("onStopped");
        PhoneSystem.Call("removePlus", PhoneSystem.Activity);
    }
}
