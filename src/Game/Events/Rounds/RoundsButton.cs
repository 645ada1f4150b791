using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The button on the road that leads to the tournament over five or ten levels. If the tournament has been won, it
/// leads to the same levels in a harder form, for which the player has to wait.
/// </summary>
public sealed class RoundsButton : Component
{
    /// <summary>One for each kind of tournament. Only one of them is shown.</summary>
    public SceneObject? FiveLevelButton,
        TenLevelButton;

    /// <summary>
    /// Settings keys, one for each kind: the player has tapped the tournament's button, so it shows no mark for news.
    /// </summary>
    private static readonly string[] TappedKeys = ["badge_level_5", "badge_level_10"];

    /// <summary>
    /// The next tournament, or the next return of its levels, is marked as news until the player taps it.
    /// </summary>
    internal static void MarkAsNew() => Settings.Delete(TappedKeys);

    // ---- What it shows ----

    /// <summary>
    /// Looks again whether a tournament runs. On the tournament's own map the button would lead nowhere.
    /// </summary>
    public void Refresh()
    {
        var isShown = !MapController.Instance!.ShowsTournament && LevelTournamentClock.Instance.RemainingTime > 0;
        Show(isShown ? TimedEvents.Instance.GetLevelTournamentKind() : TimedEventKind.None);
    }

    internal void Hide() => Show(TimedEventKind.None);

    /// <param name="kind">The tournament whose button is shown; <see cref="TimedEventKind.None"/> hides both.</param>
    private void Show(TimedEventKind kind)
    {
        SetShown(FiveLevelButton, kind == TimedEventKind.Level_5);
        SetShown(TenLevelButton, kind == TimedEventKind.Level_10);
    }

    private static void SetShown(SceneObject? button, bool isShown)
    {
        if (button == null)
            return;
        button.SetActive(isShown);
        if (!isShown)
            return;
        ShowWaitForRepeat(button, RepeatTournamentClock.Instance.RemainingTime > 0);
        if (button.Get<NewsBadge>() is { } badge)
            badge.LookAgain();
    }

    /// <summary>
    /// While the player waits for harder levels, the button is pale and tells when they come, not when the tournament
    /// is over.
    /// </summary>
    private static void ShowWaitForRepeat(SceneObject button, bool waits)
    {
        button.ShowPart("img-bg/img-enable", !waits);
        button.ShowPart("img-bg/tournament_rays", !waits);
        button.ShowPart("img-bg/img-disable", waits);
        var sign = button.Require("img-timer-bg/txt-EndsIn");
        sign.Require<LevelTournamentTimer>().Enabled = !waits;
        sign.Require<RepeatTournamentTimer>().Enabled = waits;
    }

    // ---- Taps ----

    public void OnLevelTournamentPressed(Button button)
    {
        if (!MapTaps.TryTap(button: null))
            return;
        if (LevelTournamentClock.Instance.RemainingTime > 0 && StoredTournamentRepeat.IsStored)
            OpenRepeat();
        else
            CallLater(nameof(Enter), GameUIController.TapDelay);
        // Comes last: harder levels that begin just now bring the mark of news back, though the player knows of them.
        MapTaps.HideBadge(button, TappedKeys);
    }

    /// <summary>If the harder levels are there, they open. If not, a window offers to end the wait for them.</summary>
    private static void OpenRepeat()
    {
        // In the last second the window would close at once.
        if (RepeatTournamentClock.Instance.RemainingTime > 1)
        {
            var hasFive = TimedEvents.Instance.HasFiveLevels;
            ScreenStack.Instance.OpenScreen(hasFive ? "LevelTournament_5_Rematch" : "LevelTournament_10_Rematch");
            return;
        }

        LevelTournamentRepeat.OpenHarderLevels();
        if (TimedEvents.Instance.IsLevelTournamentRunning())
            RoundsOnMap.EnterTournamentMap();
    }

    public void Enter()
    {
        // Its time may have run out since the tap.
        if (!MapController.IsMapOnTop || !LevelTournamentManager.Instance.CurrentTournament.Exists)
            return;
        LevelTournamentCounts.CountTap(LevelTournamentManager.StoredId);
        RoundsOnMap.EnterTournamentMap();
    }
}
