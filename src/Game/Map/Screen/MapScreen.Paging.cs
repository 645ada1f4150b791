/*
 * Turns the map one episode at a time, or straight to a chosen one. The handlers for next and
 * previous hand the name of a method to Press; the numbered buttons call ShowEpisode themselves.
 * Episodes count from 1, and the number just behind LastEpisode is the page over which ComingSoon
 * opens. GoToEpisode takes another way: it scrolls the road instead of setting the episode in the
 * map's state.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Turning to another episode; behind the last one a window tells that more will come.</summary>
public partial class MapScreen
{
    private static int LastEpisode => UserProfile.Instance.EpisodeCount;

    public void OnNextButtonPressed(Button button) => Press(button, nameof(ShowNextEpisode));

    public void OnPreviousButtonPressed(Button button) => Press(button, nameof(ShowPreviousEpisode));

    public void ShowNextEpisode()
    {
        Introduction.EndOnMap();
        // Read before the state changes: both the test for the last episode and the new number
        // depend on it.
        var shown = Map!.State.EpisodeNumber;
        var isLast = shown == LastEpisode;
        Map.State.ShowEpisode(shown + 1);
        if (isLast) ComingSoon.Open(LastEpisode);
        else Map.RestartReturn();
    }

    public void ShowPreviousEpisode()
    {
        if (IsEvent)
        {
            LeaveEvent();
            return;
        }

        Introduction.EndOnMap();
        // Going back from the page behind the last episode only closes the window, whose closing
        // decides which episode follows.
        if (Stack.PeekScreenName() == nameof(ComingSoon))
        {
            Stack.OnBackButtonPressed(true);
            return;
        }

        var shown = Map!.State.EpisodeNumber;
        // On episode 1 this shows episode 1 again, and RestartReturn is skipped.
        Map.State.ShowEpisode(Math.Max(shown - 1, 1));
        if (shown > 1) Map.RestartReturn();
    }

    /// <summary>The button's name ends in the number of an episode.</summary>
    public void OnPagingButtonPressed(Button button)
    {
        if (!InputController.IsInputEnabled) return;
        if (Stack.PeekScreenName() == nameof(ComingSoon)) Stack.OnBackButtonPressed(true);
        GameUIController.Instance.PlayButtonTapSound(GameUIController.ButtonType.None);
        InputController.Instance.DisableInputFor(PressPause);
        var episode = MapRoad.NumberOf(button.Object);
        // A button whose number is 0 still taps and pauses input, but turns nothing.
        if (episode != 0) ShowEpisode(episode);
    }

    public void ShowEpisode(int episode)
    {
        var shown = Map!.State.EpisodeNumber;
        if (episode == shown) return;
        // With 10 episodes, 15 becomes page 11 and 0 becomes 1. ComingSoon gets the episode shown
        // before, so that the map can return there.
        Map.State.ShowEpisode(Math.Clamp(episode, 1, LastEpisode + 1));
        if (episode > LastEpisode) ComingSoon.Open(shown);
        else Map.RestartReturn();
    }

    /// <summary>The list of the map has chosen an episode.</summary>
    public void GoToEpisode(int episode)
    {
        GameUIController.Instance.ShowLoadingScreen(2, fadesIn: true);
        // First level of the episode: with 20 levels in each, episode 3 starts at 2 * 20 + 1 = 41.
        var level = (episode - 1) * UserProfile.LevelsPerEpisode + 1;
        if (MapRoad.Instance != null) MapRoad.Instance.ShowBlockOf(level, isForced: true, scrollsToPlayer: false);
        StartRoutine(ScrollToLevel(level));
    }

    private IEnumerator<Wait> ScrollToLevel(int levelNumber)
    {
        yield return Wait.Seconds(0.5f);
        // Looked up again, as the road may have gone during the half second.
        if (MapRoad.Instance != null) MapRoad.Instance.ScrollToLevel(levelNumber);
    }
}
