/*
 * Turns the pages of the map by changing _currentEpisodeNumber in its data and then calling
 * RestartReturn. The number may stand one above LastEpisode, which means that the ComingSoon
 * window is open instead of an episode. The arrows and the numbered buttons work this way, while a
 * choice from the list is turned into a level and goes through EpisodeScrollManager.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Turning to another episode; behind the last one a window tells that more will come.</summary>
public partial class EpisodeScreen
{
    private const string SoonWindow = "ComingSoon";

    private static int LastEpisode => UserProfile.instance.InGameEpisodes;

    public void OnNextbuttonPressed(Button button) => Press(button, GameUIController.ButtonTypes.next_map_button, nameof(onnextButton));

    public void OnPreviousbuttonPressed(Button button) => Press(button, GameUIController.ButtonTypes.next_map_button, nameof(onpreviousButton));

    public void onnextButton()
    {
        EpisodeScreenManager.IntroAnimationRunning = false;
        // Compared before the number goes up: with 20 episodes, a step from 20 sets 21 and opens
        // the window, which is told 20.
        var isLast = Map!.EpisodeData._currentEpisodeNumber == LastEpisode;
        Map.EpisodeData._currentEpisodeNumber++;
        if (isLast) TellSoon(LastEpisode);
        else Map.RestartReturn();
    }

    public void onpreviousButton()
    {
        var data = Map!.EpisodeData;
        if (IsEvent)
        {
            LeaveEvent();
            return;
        }

        EpisodeScreenManager.IntroAnimationRunning = false;
        // Closing the window is the whole step back; the number is not lowered here.
        if (Stack.PeekScreenName() == SoonWindow) Stack.OnBackButtonPressed(true);
        else if (data._currentEpisodeNumber <= 1) data._currentEpisodeNumber = 1;
        else
        {
            data._currentEpisodeNumber--;
            Map.RestartReturn();
        }
    }

    /// <summary>The button's name ends in the number of an episode.</summary>
    public void OnPagingButtonPressed(Button button)
    {
        if (!InputController.canInput) return;
        if (Stack.PeekScreenName() == SoonWindow) Stack.OnBackButtonPressed(true);
        GameUIController.instance.PlayButtonTapSound(GameUIController.ButtonTypes.None);
        InputController.instance.DisableInputForDelay(PressPause);
        var episode = EpisodeScrollManager.NumberOf(button.Object);
        if (episode != 0) onPagingButton(episode);
    }

    public void onPagingButton(int EpisodeNumber)
    {
        var data = Map!.EpisodeData;
        var shown = data._currentEpisodeNumber;
        if (EpisodeNumber == shown) return;
        // With 20 episodes, 25 becomes 21 and 0 becomes 1. The next check uses the number as asked
        // for, and the window is told the episode that was shown before.
        data._currentEpisodeNumber = Math.Clamp(EpisodeNumber, 1, LastEpisode + 1);
        if (EpisodeNumber > LastEpisode) TellSoon(shown);
        else Map.RestartReturn();
    }

    private static void TellSoon(int episode)
    {
        var window = Stack.SpawnUIScreen(SoonWindow);
        if (window != null && window.Get<ComingSoon>() is { } soon) soon.CurrentEpisodeNumber = episode;
    }

    /// <summary>The list of the map has chosen an episode.</summary>
    public void UpdateMapPosition(int EpisodeNumber)
    {
        GameUIController.instance.ShowLoadingScreen(2, FadeinLoading: true);
        // The first level of the episode: with 20 levels in each, episode 3 gives 2 * 20 + 1 = 41.
        var level = (EpisodeNumber - 1) * UserProfile.EpisodeTotalLevels + 1;
        if (EpisodeScrollManager.Instance != null) EpisodeScrollManager.Instance.setEpisodeforLevel(level, isRuntime: true, isFromStaticImage: false);
        StartRoutine(setMapPos(level));
    }

    private IEnumerator<Wait> setMapPos(int levelNumber)
    {
        yield return Wait.Seconds(0.5f);
        // Checked again because the manager may have gone during the wait.
        if (EpisodeScrollManager.Instance != null) EpisodeScrollManager.Instance.MoveEpisodeToLevel1(levelNumber);
    }
}
