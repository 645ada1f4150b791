using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Buttons with which the player turns the map by an episode, a part of the road. Behind the last one the window
/// <see cref="ComingSoon"/> opens. The map of this edition is one long road without these buttons; the developer panel
/// turns it.
/// </summary>
public sealed class EpisodePaging : Component
{
    /// <summary>Seconds without input while the buttons change.</summary>
    private const float InputPause = 1;

    public SceneObject? NextButton,
        PreviousButton;

    private static MapController Map => MapController.Instance!;

    private static bool IsPastLastEpisode => ScreenStack.Instance.PeekScreenName() == nameof(ComingSoon);

    // ---- Buttons ----

    public void OnNextButtonPressed(Button button) => this.Tap(button, nameof(ShowNext));

    public void OnPreviousButtonPressed(Button button) => this.Tap(button, nameof(ShowPrevious));

    /// <summary>For a button that leads to one episode, with a name such as "episode-3".</summary>
    public void OnEpisodeButtonPressed(Button button)
    {
        if (!ButtonTaps.TryTap(button: null))
            return;
        if (IsPastLastEpisode)
            ScreenStack.Instance.RequestCloseTop();
        Show(button.Object.NumberInName());
    }

    internal void ShowButtons(bool isPastLastEpisode)
    {
        InputController.Instance.DisableInputFor(InputPause);
        NextButton.SetShown(!isPastLastEpisode);
        PreviousButton.SetShown(isPastLastEpisode || Map.State.EpisodeNumber > 1);
    }

    // ---- To another episode ----

    public void ShowNext()
    {
        IntroductionProgress.EndOnMap();
        Show(Map.State.EpisodeNumber + 1);
    }

    /// <summary>From the levels of an event, it leads back to the road.</summary>
    public void ShowPrevious()
    {
        if (UserProfile.PlayedEventName.Length > 0)
        {
            EventExit.LeaveEvent();
            return;
        }

        IntroductionProgress.EndOnMap();
        if (IsPastLastEpisode)
            ScreenStack.Instance.RequestCloseTop();
        else
            Show(Map.State.EpisodeNumber - 1);
    }

    private static void Show(int episode)
    {
        var shown = Map.State.EpisodeNumber;
        if (episode < 1 || episode == shown)
            return;
        if (episode > UserProfile.Instance.Episodes.LastNumber)
        {
            ComingSoon.Open(episodeBefore: shown);
            return;
        }

        Map.State.ShowEpisode(episode);
        Map.RestartReturn();
    }
}
