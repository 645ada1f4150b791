namespace Pelloria.Game;

/// <summary>
/// The downloaded list of the maker's other games. This game has a row in it, too, which says what other games are
/// shown here.
/// </summary>
internal sealed class DownloadedGameList
{
    internal static readonly DownloadedGameList Empty = new([], thisGame: null);

    private readonly OtherGame? thisGame;

    /// <param name="games">All rows.</param>
    /// <param name="thisGame">
    /// The row of this game; null if the list has none. Then no game of the list is shown.
    /// </param>
    internal DownloadedGameList(List<OtherGame> games, OtherGame? thisGame)
    {
        this.thisGame = thisGame;
        All = [.. games.Where(game => game.IsOffered).DistinctBy(game => game.GameId)];
        // Both are chosen from All.
        ForEverybody = FindAll(thisGame?.ShownGameIds ?? "");
        ForKids = FindAll(thisGame?.KidsGameIds ?? "");
    }

    /// <summary>All games that are sold in the store of this game, this one too.</summary>
    internal List<OtherGame> All { get; }

    /// <summary>The games that are to be shown, in their order.</summary>
    internal List<OtherGame> ForEverybody { get; }

    internal List<OtherGame> ForKids { get; }

    /// <summary>
    /// Tells the store that a visitor comes from this game; null if the list has no row for this game.
    /// </summary>
    internal string? ReferralSuffix => thisGame?.ReferralSuffix;

    internal OtherGame? Find(string gameId) => All.Find(game => game.GameId == gameId);

    /// <param name="ids">With semicolons between them. The makers can hide a game by writing its id in small letters.
    /// This game itself is left out, too.</param>
    private List<OtherGame> FindAll(string ids) =>
        [
            .. ids.Split(';')
                .Where(id => id == id.ToUpperInvariant())
                .Distinct()
                .Select(Find)
                .OfType<OtherGame>()
                .Where(game => game.PackageName != thisGame?.PackageName),
        ];
}
