using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The map's advertising for the maker's other games: a picture that opens their catalogue, and a round button that
/// shows one of them.
/// </summary>
public sealed class OtherGamesOnMap : MapListener
{
    /// <summary>Holds the picture and the button.</summary>
    public SceneObject? Container;

    /// <summary>The button appears as soon as the pictures of all games have been downloaded.</summary>
    protected override void Listen() => OtherGamesController.OnGamesReady += ShowRoundButton;

    protected override void StopListening() => OtherGamesController.OnGamesReady -= ShowRoundButton;

    private void ShowRoundButton()
    {
        if (Container != null && Container.ActiveSelf)
            Container.ShowPart("MoregamesContainerMain", OtherGamesController.Instance.HasAllPictures);
    }

    /// <summary>
    /// Shows both. Not on the map of an event, and not to players who have paid to see no advertising.
    /// </summary>
    public void Refresh()
    {
        if (Container != null)
            Container.SetActive(UserProfile.PlayedEventName.Length == 0 && !AdRemoval.IsOwned);
    }

    public void OnOtherGamesPressed() => this.TapOnMap(button: null, nameof(OpenCatalogue));

    public void OpenCatalogue() => MapTaps.OpenWindow(OtherGamesController.Instance.CatalogueName);
}
