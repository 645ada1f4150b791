namespace Pelloria.Game;

/// <summary>Lets the games that a banner advertises take turns, in the order of their priority.</summary>
internal sealed class PromotedGameRotation
{
    private List<PromotedGame> games = [];

    private int nextIndex;

    /// <summary>
    /// The turn stays where it is: a banner that returns begins with the game that it showed last, and then goes on.
    /// </summary>
    internal void SetGames(IEnumerable<PromotedGame> all) =>
        games = [.. all.Where(game => game.IsEnabledForAds).OrderBy(game => game.Priority)];

    /// <returns>The next game that has a picture of this shape; null if none has one.</returns>
    internal PromotedGame? TakeNext(BannerShape shape)
    {
        for (var tries = 0; tries < games.Count; tries++)
        {
            var game = games[nextIndex];
            nextIndex = (nextIndex + 1) % games.Count;
            if (game.PictureOf(shape).Length > 0)
                return game;
        }

        return null;
    }
}
