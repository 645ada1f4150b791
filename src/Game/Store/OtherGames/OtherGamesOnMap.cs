using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The map's button for the maker's other games, and pictures of them. Once the player has come back to the map from a
/// won level, no window offers these games any more until the player has been away for some time.
/// </summary>
public sealed class OtherGamesOnMap : MapListener
{
    /// <summary>Seconds on the map after which the games count as seen.</summary>
    private const float SeenDelay = 1;

    /// <summary>
    /// An entry of <see cref="MapNews"/>: notes that the player has seen the games after a won level.
    /// </summary>
    internal static News Shown =>
        new(
            () => Map.State.IsAfterWonLevel && GameUIController.Instance.OtherGames.MayShowGames,
            () =>
            {
                Map.State.ForgetWonLevel();
                Map.Object.Require<OtherGamesOnMap>().CallLater(nameof(NoteSeen), SeenDelay);
            }
        );

    /// <summary>Holds the button and the pictures.</summary>
    public SceneObject? Container;

    public void NoteSeen()
    {
        if (GamePictureManager.Instance.HasAllPictures)
            GameUIController.Instance.OtherGames.NoteGamesShown();
    }

    /// <summary>The button appears as soon as the list of the games and their pictures have been fetched.</summary>
    protected override void Listen() => OtherGamesController.OnGamesReady += ShowButton;

    protected override void StopListening() => OtherGamesController.OnGamesReady -= ShowButton;

    private void ShowButton()
    {
        if (Container != null && Container.ActiveSelf)
            Container.ShowPart("MoregamesContainerMain", OtherGamesController.Instance.HasAllPictures);
    }

    /// <summary>
    /// Shows all of it, but only where no event hides it, and for nobody who has paid to see no ads.
    /// </summary>
    public void Show() => SetShown(UserProfile.PlayedEventName.Length == 0 && !AdRemoval.IsOwned);

    internal void SetShown(bool isShown)
    {
        if (Container != null)
            Container.SetActive(isShown);
    }

    public void OnOtherGamesPressed() => this.TapOnMap(button: null, nameof(OpenCatalogue));

    public void OpenCatalogue() => MapTaps.OpenWindow(OtherGamesController.Instance.CatalogueName);
}
