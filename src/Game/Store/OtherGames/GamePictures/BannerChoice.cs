using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Chooses which of its banners each of the maker's other games shows. The remote configuration decides that, once
/// after each start of the game. Until then each game shows its first banner.
/// </summary>
internal sealed class BannerChoice
{
    /// <summary>The number of the banner by the game's name, from 1 on. Null until it has been chosen.</summary>
    private Dictionary<string, int>? bannerNumbers;

    /// <summary>Does nothing until the configuration and the games are here, and nothing after the choice.</summary>
    internal void ChooseOnce(List<LocalGameEntry> games)
    {
        var isConfigReady = FirebaseController.Instance.Config.IsServiceReady && Internet.IsReachable;
        if (bannerNumbers is not null || games.Count == 0 || !isConfigReady)
            return;
        bannerNumbers = [];
        foreach (var game in games)
            bannerNumbers[game.GameName] = RemoteNumberOf(game.GameName);
    }

    private static int RemoteNumberOf(string gameName)
    {
        var number = FirebaseController.Instance.Config.Answer.GetLong("spotad_banner_" + gameName, 1);
        return (int)Math.Clamp(number, 1, int.MaxValue);
    }

    /// <summary>The chosen banner, or the first one if the game has fewer; null if it has none.</summary>
    internal string? BannerOf(GamePictures game)
    {
        if (game.Banners.Count == 0)
            return null;
        var number = bannerNumbers?.GetValueOrDefault(game.GameName, 1) ?? 1;
        return number <= game.Banners.Count ? game.Banners[number - 1] : game.Banners[0];
    }
}
