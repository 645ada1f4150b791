using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Tells of the boosts when they open, and of the tournament for stars on levels that could still bring some.</summary>
public partial class BoostScreen
{
    private const int HelpLevel = 7;
    private const float BoostHelpDelay = 0.7f, BoostHelpFade = 0.2f, TournamentHelpDelay = 1;
    private const float TournamentHelpHeight = -120, TournamentHelpSize = 5000;

    public bool IsHelpShown { get; private set; }

    /// <summary>Darkens all but the boosts.</summary>
    public SceneObject? HelpDarkness { get; private set; }

    private void PlanBoostHelp()
    {
        if (!IsHelpShown) StartRoutine(ShowBoostHelp(BoostHelpDelay));
    }

    public IEnumerator<Wait> ShowBoostHelp(float delay)
    {
        InputController.Instance.DisableInput();
        yield return Wait.Seconds(delay);
        InputController.Instance.EnableInput();
        if (PowerContainer == null || (HelpDarkness = PowerContainer.Find("blackbg")) is not { ActiveSelf: false }) yield break;
        IsHelpShown = true;
        HelpDarkness.SetActive(true);
        foreach (var power in Powers)
            if (ButtonOf(power) is { } button) button.GetOrAdd<SortingGroup>().SortingOrder = 5;
        // It lies over "Play", and any tap takes it away.
        InputController.Instance.IgnoreStrayTaps();
    }

    public void HideBoostHelp()
    {
        if (!IsHelpShown || HelpDarkness == null) return;
        IsHelpShown = false;
        var help = HelpDarkness.Require<GroupAlpha>();
        // The next tap is for what lies below.
        help.TakesTouches = false;
        help.DoFade(0, BoostHelpFade).OnComplete(RemoveBoostHelp);
    }

    private void RemoveBoostHelp()
    {
        IsHelpShown = false;
        if (HelpDarkness == null) return;
        Tween.Stop(HelpDarkness);
        HelpDarkness.SetActive(false);
        var help = HelpDarkness.Require<GroupAlpha>();
        (help.Alpha, help.TakesTouches) = (1, true);
        foreach (var power in Powers)
            if (ButtonOf(power) is { } button && button.Get<SortingGroup>() is { } lifted) Destroy(lifted);
    }

    public void OnDarknessPressed() => HideBoostHelp();

    // ---- The tournament for stars ----

    private void PlanTournamentHelp()
    {
        var isRunning = (LeagueManager.Instance.IsEntryOpen && LeagueManager.CurrentTournament == LeagueTournamentType.Star)
            || StarTournamentClock.Instance.RemainingTime > 0;
        if (!isRunning || Settings.GetInt(StarTournamentController.HelpKey) != 0 || MapController.Instance == null || UserProfile.PlayedEventName.Length > 0) return;
        InputController.Instance.DisableInput();
        CallLater(nameof(ShowTournamentHelp), TournamentHelpDelay);
    }

    public void ShowTournamentHelp()
    {
        InputController.Instance.EnableInput();
        // In a window that has been closed meanwhile nobody could close it.
        if (ScreenStack.Instance.PeekScreen() != Object) return;
        if (UserProfile.Instance.GetLevelRecord(UserProfile.CurrentLevel, "") is not { LevelStar: > 0 } record) return;
        Settings.SetInt(StarTournamentController.HelpKey, 1);
        if (StarTournamentHelp.Open(record.LevelStar) is not { } help) return;
        if (Object.Find("SafeArea/BoostScreen-Content/MainContent/Stars-Content") is not { } stars) return;
        help.SetParent(stars, false);
        (help.AnchoredPosition, help.Rect!.SizeDelta) = (new Vector2(0, TournamentHelpHeight), new Vector2(TournamentHelpSize));
    }
}
