namespace Pelloria.Game;

/// <summary>What the catalogues of other games remember.</summary>
internal static class CatalogueKeys
{
    internal const string Tab = "MoreGames_LastSelectedTab", Everybody = "Parent", Kids = "Child";
    internal const string KidsTabOpened = "isChildTabOpen", Opened = "MoreGamesOpen";

    /// <summary>The game that was chosen last in a section.</summary>
    internal static string GameOf(string section) => "MoreGames_LastSelectedGame" + section;
}
