namespace Pelloria.Game;

/// <summary>
/// Notes that the player has seen the maker's other games, when they come back to the map from a won level. After that
/// no window offers these games until the player has been away for some time.
/// </summary>
public partial class MapController
{
    /// <summary>Seconds on the map after which the games count as seen.</summary>
    private const float OtherGamesDelay = 1;

    /// <summary>
    /// The player has come from the window of a won level, and does not go on to the next one. Cleared when our other
    /// games have been seen, and when the map is left.
    /// </summary>
    private bool isAfterWonLevel;

    private static News OtherGames =>
        new(
            map => map.isAfterWonLevel && GameUIController.Instance.CanShowOtherGames,
            map =>
            {
                map.isAfterWonLevel = false;
                map.CallLater(nameof(NoteOtherGamesShown), OtherGamesDelay);
            }
        );

    /// <summary>Called when the map is left: only the level before the next return counts then.</summary>
    private void ForgetWonLevel() => isAfterWonLevel = false;

    public void NoteOtherGamesShown()
    {
        var pictures = GamePictureManager.Instance;
        if (pictures.HasReadFolder && pictures.HasAllPictures())
            GameUIController.Instance.NoteOtherGamesShown();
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
