using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Settings that only other editions of the game read. This one writes them all the same, as players' files have them.
/// </summary>
internal static class EditionSettings
{
    /// <summary>Called as the game starts.</summary>
    internal static void Reset()
    {
        Settings.SetInt("FBLoginScreenValue", 0);
        Settings.SetInt("ClickedWistarelLifeController", 0);
        Settings.SetInt("ClickedSornvaleLifeController", 0);
        Settings.SetInt("ShopScreenType", 0);
        Settings.SetInt("HasUserConsent", 0);
    }

    /// <summary>A new player has agreed to all. Nobody asks them how old they are.</summary>
    internal static void NoteUnknownAge()
    {
        const int unknownAge = 50;
        Settings.SetInt("userage", unknownAge);
    }

    /// <summary>The player has come so far on another device that the first step of the story is behind them.</summary>
    internal static void NoteStoryBegun() => Settings.SetInt("StoryStep1Completed", 1);
}
