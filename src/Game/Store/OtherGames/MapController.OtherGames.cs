namespace Pelloria.Game;

/// <summary>
/// The map shows a button of the maker's other games. Once the player has come back to it from a won level, no window
/// offers these games any more until the player has been away for some time.
/// </summary>
public partial class MapController
{
    /// <summary>Seconds on the map after which the games count as seen.</summary>
    private const float OtherGamesDelay = 1;

    /// <summary>
    /// The player has come from the window of a won level, and does not go on to the next one. Cleared when the other
    /// games count as seen, and when the map is left.
    /// </summary>
    private bool isAfterWonLevel;

    private static News OtherGames =>
        new(
            map => map.isAfterWonLevel && GameUIController.Instance.OtherGames.MayShowGames,
            map =>
            {
                map.isAfterWonLevel = false;
                map.CallLater(nameof(NoteOtherGamesShown), OtherGamesDelay);
            }
        );

    private void NoteWonLevel(MapReturn back) => isAfterWonLevel = back is { Win: not null, OpensLevelWindow: false };

    /// <summary>Called when the map is left: only the level before the next return counts then.</summary>
    private void ForgetWonLevel() => isAfterWonLevel = false;

    public void NoteOtherGamesShown()
    {
        var pictures = GamePictureManager.Instance;
        if (pictures.HasReadFolder && pictures.HasAllPictures())
            GameUIController.Instance.OtherGames.NoteGamesShown();
    }

    /// <summary>The button of our other games appears as soon as their list and pictures have been fetched.</summary>
    private void ListenToOtherGames(bool listens)
    {
        if (listens)
            OtherGamesController.OnGamesReady += ShowGamesButton;
        else
            OtherGamesController.OnGamesReady -= ShowGamesButton;
    }
}
