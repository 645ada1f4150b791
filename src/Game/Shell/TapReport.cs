using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Notes what the player taps: the report of a crash tells the last taps before it.</summary>
internal static class TapReport
{
    /// <summary>All offers of a shop have a button of this name. Such a tap is noted with the offer's name.</summary>
    private const string BuyButton = "btn-buy";

    /// <summary>Notes the tap as the names of screen and button, such as "Settings_btn-help".</summary>
    internal static void LogTap(SceneObject? button)
    {
        if (button == null || ScreenStack.Instance.PeekScreen() is not { } screen)
            return;
        var pressed = button.Name == BuyButton && button.Parent is { } offer ? offer : button;
        CrashNotes.Add($"{screen.Name}_{pressed.Name}");
    }
}
