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

    /// <summary>The button appears as soon as the pictures of all downloaded games are here.</summary>
    protected override void Listen() => OtherGamesController.OnGamesReady += ShowRoundButton;

    protected override void StopListening() => OtherGamesController.OnGamesReady -= ShowRoundButton;

    private void ShowRoundButton()
    {
        if (Container != null && Container.ActiveSelf)
            Container.ShowPart("MoregamesContainerMain", OtherGamesController.Instance.HasAllPictures);
    }

    /// <summary>
    /// Shows <see cref="Container"/>, or hides it: on the map of an event, and from players who have paid to see no
    /// advertising.
    /// </summary>
    public void Refresh()
    {
        if (Container != null)
            Container.SetActive(UserProfile.PlayedEventName.Length == 0 && !AdRemoval.IsOwned);
    }

    // ---- Windows that open by themselves ----

    /// <summary>
    /// An entry of <see cref="MapNews"/>: the player is back on the map from a won level, and sees the games there. For
    /// a while no window opens by itself to show them again.
    /// </summary>
    internal static News Seen => new(() => MapState.IsAfterWonLevel && Limit.MayShowGames, MarkSeen);

    /// <summary>
    /// The window shows the few games of <see cref="LocalGameList"/>, which have pictures of their own.
    /// </summary>
    private static bool CanShowWindow => GamePictureManager.Instance.HasAllPictures;

    private static OtherGamesLimit Limit => OtherGamesController.Instance.Limit;

    private static MapState MapState => MapController.Instance!.State;

    private static void MarkSeen()
    {
        MapState.ClearWonLevel();
        if (CanShowWindow)
            Limit.OnGamesShown();
    }

    /// <summary>Lets the map open a window with some of the games, if all their pictures are here.</summary>
    internal static void QueueWindow()
    {
        if (AdRemoval.IsOwned || !Internet.IsReachable)
            return;
        if (CanShowWindow)
            MapQueue.Enqueue("MoreGames", PopupPriority.DailyRewards);
    }

    // ---- Taps ----

    public void OnOtherGamesPressed() => this.Tap(button: null, nameof(OpenCatalogue));

    public void OpenCatalogue() => MapTaps.OpenWindow(OtherGamesController.Instance.CatalogueName);
}
