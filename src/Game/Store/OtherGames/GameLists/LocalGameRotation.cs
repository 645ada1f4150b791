using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets the games of <see cref="LocalGameList.Games"/> take turns: the round button on the map shows one of them at a
/// time.
/// </summary>
public sealed class LocalGameRotation : Singleton<LocalGameRotation>
{
    /// <summary>Settings key: the place in the list of the game that comes after the current one.</summary>
    private const string NextPlaceKey = "SpotAdButtonIndex";

    /// <summary>0 for the first game in the list.</summary>
    private int currentPlace;

    /// <summary>The game whose turn it is; null before the list has been read.</summary>
    public LocalGameEntry? CurrentGame => LocalGameList.Games.ElementAtOrDefault(currentPlace);

    public static event Action? OnGameChanged;

    protected override void OnStart()
    {
        if (GamePictureManager.Instance.AllPictures.Count > 0)
            MoveToNextGame();
    }

    /// <summary>Goes on to the next game, and after the last one to the first.</summary>
    public void MoveToNextGame()
    {
        if (LocalGameList.Games.Count > 0)
        {
            currentPlace = NextPlace();
            Settings.SetInt(NextPlaceKey, currentPlace + 1);
        }

        Listeners.Call(OnGameChanged);
    }

    private static int NextPlace()
    {
        // After the last game, and if the list has become shorter, there is no game at the stored place.
        var stored = Settings.GetInt(NextPlaceKey);
        var hasGame = stored >= 0 && stored < LocalGameList.Games.Count;
        return hasGame ? stored : 0;
    }
}
