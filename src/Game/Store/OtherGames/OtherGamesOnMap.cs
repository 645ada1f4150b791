namespace Pelloria.Game;

/// <summary>
/// The map shows a button of the maker's other games. Once the player has come back to it from a won level, no window
/// offers these games any more until the player has been away for some time.
/// </summary>
public sealed class OtherGamesOnMap : EventOnMap
{
    /// <summary>Seconds on the map after which the games count as seen.</summary>
    private const float SeenDelay = 1;

    internal static News Shown =>
        new(
            () => Map.State.IsAfterWonLevel && GameUIController.Instance.OtherGames.MayShowGames,
            () =>
            {
                Map.State.ForgetWonLevel();
                Map.Object.Require<OtherGamesOnMap>().CallLater(nameof(NoteSeen), SeenDelay);
            }
        );

    public void NoteSeen()
    {
        var pictures = GamePictureManager.Instance;
        if (pictures.HasReadFolder && pictures.HasAllPictures())
            GameUIController.Instance.OtherGames.NoteGamesShown();
    }

    /// <summary>The button appears as soon as the list of the games and their pictures have been fetched.</summary>
    protected override void Listen() => OtherGamesController.OnGamesReady += ShowButton;

    protected override void StopListening() => OtherGamesController.OnGamesReady -= ShowButton;

    private static void ShowButton() => Map.SideButtons.ShowGamesButton();
}
