using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Chooses which of the maker's other games the round button on the map shows: the games of
/// <see cref="LocalGameList.Games"/> take turns.
/// </summary>
public sealed class LocalGamesManager : Singleton<LocalGamesManager>
{
    /// <summary>Settings key: the index of the next game in the list.</summary>
    private const string NextIndexKey = "SpotAdButtonIndex";

    private int currentIndex;

    /// <summary>The game whose turn it is; null before the list has been read.</summary>
    public LocalGameEntry? CurrentGame => LocalGameList.Games.ElementAtOrDefault(currentIndex);

    public static event Action? OnGameChanged;

    protected override void OnStart()
    {
        if (GamePictureManager.Instance.AllPictures.Count > 0)
            MoveToNextGame();
    }

    /// <summary>Goes on to the next game, and after the last one to the first.</summary>
    public void MoveToNextGame()
    {
        var count = LocalGameList.Games.Count;
        if (count > 0)
        {
            // After the last game, and if the list has become shorter, there is no game with the stored index.
            var storedIndex = Settings.GetInt(NextIndexKey);
            var hasGame = storedIndex >= 0 && storedIndex < count;
            currentIndex = hasGame ? storedIndex : 0;
            Settings.SetInt(NextIndexKey, currentIndex + 1);
        }

        Listeners.Call(OnGameChanged);
    }
}
