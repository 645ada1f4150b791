using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The games that a <see cref="GameCatalogue"/> shows on its two tabs.</summary>
internal sealed class CatalogueGames
{
    /// <param name="wantsBuiltIn">The catalogue is meant for the games that came with this one. Others show these only
    /// until the downloaded ones are here.</param>
    internal CatalogueGames(bool wantsBuiltIn)
    {
        var lists = OtherGamesController.Instance;
        AreBuiltIn = wantsBuiltIn || lists.ShownGames.Count == 0;
        ForEverybody = [.. AreBuiltIn ? lists.BuiltInGames : lists.ShownGames];
        ForKids = [.. lists.ShownKidsGames];
    }

    /// <summary>The games for everybody came with this one. Those for kids are always downloaded.</summary>
    internal bool AreBuiltIn { get; }

    internal List<OtherGame> ForEverybody { get; }

    internal List<OtherGame> ForKids { get; }

    /// <param name="tab">A name of <see cref="CatalogueKeys"/>.</param>
    internal List<OtherGame> GamesOn(string tab) => tab == CatalogueKeys.Kids ? ForKids : ForEverybody;

    /// <summary>
    /// The game that was chosen last on a tab. If it is gone, the first one; null if there are no games.
    /// </summary>
    internal OtherGame? ChosenOn(string tab)
    {
        var lastChosen = Settings.GetText(CatalogueKeys.GameOf(tab));
        return GamesOn(tab).Find(game => game.GameId == lastChosen) ?? GamesOn(tab).FirstOrDefault();
    }

    internal OtherGame? Find(string gameId) =>
        ForEverybody.Find(game => game.GameId == gameId) ?? ForKids.Find(game => game.GameId == gameId);
}
