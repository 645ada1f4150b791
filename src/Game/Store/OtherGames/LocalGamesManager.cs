using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Keeps the turn among the games of <see cref="UserProfile.LocalGames"/>: the round button on the map shows one of the
/// maker's other games, and the next one at each showing.
/// </summary>
public sealed class LocalGamesManager : Singleton<LocalGamesManager>
{
    /// <summary>Settings key: the place in the list of the game that is shown next.</summary>
    private const string NextKey = "SpotAdButtonIndex";

    private int currentIndex;

    /// <summary>The game whose turn it is; null before the list has been read.</summary>
    public LocalGameEntry? CurrentGame => UserProfile.LocalGames.ElementAtOrDefault(currentIndex);

    public static event Action? OnGameChanged;

    protected override void OnStart()
    {
        if (GamePictureManager.Instance.HasReadFolder)
            MoveToNextGame(tellsListeners: true);
    }

    /// <summary>
    /// Gives the turn to the next game, and after the last one to the first. The settings keep the turn over restarts.
    /// </summary>
    public void MoveToNextGame(bool tellsListeners)
    {
        var count = UserProfile.LocalGames.Count;
        if (count > 0)
        {
            var next = Settings.GetInt(NextKey);
            currentIndex = next > 0 && next < count ? next : 0;
            Settings.SetInt(NextKey, currentIndex + 1);
        }

        if (tellsListeners)
            Listeners.Call(OnGameChanged);
    }

    public void Initialize()
    {
        Settings.SetInt("ShowSpotAdBanner", 0);
        Settings.SetInt("ShowSpotAdBannerLifeController", 0);
    }
}
