namespace Pelloria.Game;

/// <summary>
/// The games that a <see cref="GameCatalogue"/> shows, with their pictures and their pages in the store.
/// </summary>
internal sealed class CatalogueGames
{
    /// <param name="wantsBuiltIn">The catalogue is meant for the games that came with this one. Others show these only
    /// until the downloaded ones are here.</param>
    internal CatalogueGames(bool wantsBuiltIn)
    {
        AreBuiltIn = wantsBuiltIn || Lists.ShownGames.Count == 0;
        ForEverybody = [.. AreBuiltIn ? Lists.BuiltInGames : Lists.ShownGames];
        ForKids = [.. Lists.ShownKidsGames];
    }

    /// <summary>The games for everybody came with this one. Those for kids are always downloaded.</summary>
    internal bool AreBuiltIn { get; }

    internal List<OtherGame> ForEverybody { get; }

    internal List<OtherGame> ForKids { get; }

    private static OtherGamesController Lists => OtherGamesController.Instance;

    internal static OtherGame? Find(string gameId) => Lists.Find(gameId) ?? Lists.FindBuiltIn(gameId);

    /// <summary>The name by which a game's icon can be shown; null if it is not here.</summary>
    internal string? IconOf(OtherGame game, bool isForKids) =>
        AreBuiltIn && !isForKids ? Lists.GetBuiltInIcon(game.IconName) : Lists.GetIcon(game.IconName);

    /// <summary>The game's banner; its icon if the banner is not here.</summary>
    internal string? BannerOf(OtherGame game, bool isForKids) =>
        Lists.GetBanner(game.BannerName) ?? IconOf(game, isForKids);

    internal void OpenStorePage(string gameId)
    {
        if (AreBuiltIn && Lists.FindBuiltIn(gameId) is not null)
            Lists.RedirectBuiltInToStore(gameId);
        else
            Lists.RedirectToStore(gameId);
    }
}
