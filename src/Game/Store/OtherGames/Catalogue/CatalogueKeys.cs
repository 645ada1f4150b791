namespace Pelloria.Game;

/// <summary>
/// Names of the two tabs in a catalogue of other games, and settings keys under which the catalogues remember what the
/// player did there.
/// </summary>
internal static class CatalogueKeys
{
    /// <summary>The tabs. In the templates their objects have these names, too.</summary>
    internal const string Everybody = "Parent",
        Kids = "Child";

    /// <summary>The tab that was shown last.</summary>
    internal const string LastTab = "MoreGames_LastSelectedTab";

    /// <summary>1 once the player has looked at the games for kids.</summary>
    internal const string KidsTabOpened = "isChildTabOpen";

    /// <summary>1 once the player has opened a catalogue with the games that came with this one.</summary>
    internal const string Opened = "MoreGamesOpen";

    /// <summary>The id of the game that was chosen last on a tab.</summary>
    internal static string GameOf(string tab) => "MoreGames_LastSelectedGame" + tab;
}
