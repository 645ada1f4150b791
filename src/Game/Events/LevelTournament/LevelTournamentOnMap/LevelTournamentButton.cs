using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The button on the road that leads to the tournament over five or ten levels. When the player has won it, its levels
/// return in a harder form: until then the button is pale, and tells when they come.
/// </summary>
public sealed class LevelTournamentButton : Component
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
        FiveLevelButton.SetShown(kind == TimedEventKind.Level_5);
        TenLevelButton.SetShown(kind == TimedEventKind.Level_10);
        var shown = kind switch
        {
            TimedEventKind.Level_5 => FiveLevelButton,
            TimedEventKind.Level_10 => TenLevelButton,
            _ => null,
        };
        if (shown != null)
            RefreshButton(shown);
    }

    private static void RefreshButton(SceneObject button)
    {
        var isWaitRunning = RepeatTournamentClock.Instance.RemainingTime > 0;
        ShowAsWaiting(button, isWaitRunning);
        if (button.Get<NewsBadge>() is { } badge)
            badge.Refresh();
    }

    /// <param name="waits">The button is pale and tells when the harder levels come, not when the tournament is
    /// over.</param>
    private static void ShowAsWaiting(SceneObject button, bool waits)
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
        if (!ButtonTaps.TryTap(button: null))
            return;
        // Also in the moment between the end of the wait and the return of the levels.
        var areHarderLevelsToCome = LevelTournamentClock.Instance.RemainingTime > 0 && StoredTournamentRepeat.IsStored;
        if (areHarderLevelsToCome)
            OpenHarderLevelsOrOfferClip();
        else
            CallLater(nameof(Enter), GameUIController.TapDelay);
        // Comes last: if the harder levels begin with this tap, MarkAsNew has just brought the badge back.
        MapTaps.HideBadge(button, TappedKeys);
    }

    /// <summary>
    /// If it is time for the harder levels, they open. If not, a window offers to end the wait by a clip.
    /// </summary>
    private static void OpenHarderLevelsOrOfferClip()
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
            LevelTournamentOnMap.EnterTournamentMap();
    }

    public void Enter()
    {
        // Its time may have run out since the tap.
        if (!MapController.IsMapOnTop || !LevelTournamentManager.Instance.CurrentTournament.Exists)
            return;
        LevelTournamentCounts.CountTap(LevelTournamentManager.StoredId);
        LevelTournamentOnMap.EnterTournamentMap();
    }
}
