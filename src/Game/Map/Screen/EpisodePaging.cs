using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Leads the player to another episode of the map, one of the pieces of forty levels that the road consists of. Behind
/// the last one the window <see cref="ComingSoon"/> opens in place of the map.
/// <para><see cref="ShowEpisode"/> shows the map anew, with all that this brings. <see cref="ScrollToEpisode"/> only
/// moves the road.</para>
/// </summary>
public sealed class EpisodePaging : Component
{
    /// <summary>
    /// Seconds of the loading picture on the way to a chosen episode, and until the road is scrolled behind it.
    /// </summary>
    private const float LoadingTime = 2,
        ScrollDelay = 0.5f;

    public SceneObject? NextButton,
        PreviousButton;

    private static MapController Map => MapController.Instance!;

    private static bool IsBehindLastEpisode => ScreenStack.Instance.PeekScreenName() == nameof(ComingSoon);

    // ---- Buttons ----

    public void OnNextButtonPressed(Button button) => this.TapOnMap(button, nameof(ShowNextEpisode));

    public void OnPreviousButtonPressed(Button button) => this.TapOnMap(button, nameof(ShowPreviousEpisode));

    public void ShowNextEpisode()
    {
        IntroductionRoute.EndOnMap();
        ShowEpisode(Map.State.EpisodeNumber + 1);
    }

    public void ShowPreviousEpisode()
    {
        if (UserProfile.PlayedEventName.Length > 0)
        {
            EventExit.LeaveEvent();
            return;
        }

        IntroductionRoute.EndOnMap();
        if (IsBehindLastEpisode)
            ScreenStack.Instance.GoBack();
        else
            ShowEpisode(Map.State.EpisodeNumber - 1);
    }

    /// <summary>The button's name ends in the number of an episode.</summary>
    public void OnPagingButtonPressed(Button button)
    {
        if (!InputController.IsInputEnabled)
            return;
        if (IsBehindLastEpisode)
            ScreenStack.Instance.GoBack();
        GameUIController.Instance.PlayTapSound();
        InputController.Instance.DisableInputFor(MapTaps.InputPause);
        var episode = button.Object.NumberInName();
        if (episode != 0)
            ShowEpisode(episode);
    }

    /// <summary>Shows which way the player can turn the map from here.</summary>
    /// <param name="isBehindLastEpisode">The window that stands there is open: the only way is back.</param>
    public void ShowButtons(bool isBehindLastEpisode)
    {
        InputController.Instance.DisableInputFor(1);
        if (NextButton != null)
            NextButton.SetActive(!isBehindLastEpisode);
        if (PreviousButton != null)
            PreviousButton.SetActive(isBehindLastEpisode || Map.State.EpisodeNumber != 1);
    }

    // ---- To an episode ----

    /// <param name="episode">From 1; any number behind the last one opens <see cref="ComingSoon"/>.</param>
    public static void ShowEpisode(int episode)
    {
        var shown = Map.State.EpisodeNumber;
        if (episode == shown || episode < 1)
            return;
        if (episode > UserProfile.Instance.Episodes.Count)
        {
            ComingSoon.Open(shown);
            return;
        }

        Map.State.ShowEpisode(episode);
        Map.RestartReturn();
    }

    /// <summary>
    /// Scrolls the road to the first level of an episode, which the player has chosen in <see cref="MapProgress"/>.
    /// </summary>
    public void ScrollToEpisode(int episode)
    {
        GameUIController.Instance.ShowLoadingScreen(LoadingTime, fadesIn: true);
        var firstLevel = (episode - 1) * UserProfile.LevelsPerEpisode + 1;
        if (MapRoad.Instance != null)
            MapRoad.Instance.DrawBlockOf(firstLevel);
        StartRoutine(ScrollTo(firstLevel));
    }

    private static IEnumerator<Wait> ScrollTo(int level)
    {
        yield return Wait.Seconds(ScrollDelay);
        if (MapRoad.Instance != null)
            MapRoad.Instance.Scroller.ScrollTo(level);
    }
}
