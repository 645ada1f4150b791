using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Tells of the boosts when they open, and of the tournament for stars on levels that could still bring some.</summary>
public partial class BoostScreen
{
    private const int HelpLevel = 7;
    private const float BoostHelpDelay = 0.7f, BoostHelpFade = 0.2f, TournamentHelpDelay = 1;
    private const float TournamentHelpHeight = -120, TournamentHelpSize = 5000;

    /// <summary>0 while the window is closed, 5 once the boosts are drawn.</summary>
    public int ShowBoostHelpNo;

    public bool isHelpShown;

    /// <summary>Darkens all but the boosts.</summary>
    public SceneObject? blackbg;

    private void PlanBoostHelp()
    {
        if (!isHelpShown) StartRoutine(onShowBoostHelp(BoostHelpDelay));
    }

    public IEnumerator<Wait> onShowBoostHelp(float delay)
    {
        InputController.instance.DisableInput();
        yield return Wait.Seconds(delay);
        InputController.instance.EnableInput();
        if (powerContainer == null || (blackbg = powerContainer.Find("blackbg")) is not { ActiveSelf: false }) yield break;
        isHelpShown = true;
        blackbg.SetActive(true);
        foreach (var power in Powers)
            if (ButtonOf(power) is { } button) button.GetOrAdd<SortingGroup>().SortingOrder = 5;
        // It lies over "Play", and any tap takes it away.
        InputController.instance.IgnoreStrayTaps();
    }

    public void onHideBoostHelp()
    {
        if (!isHelpShown || blackbg == null) return;
        isHelpShown = false;
        var help = blackbg.Require<GroupAlpha>();
        // The next tap is for what lies below.
        help.TakesTouches = false;
        help.DoFade(0, BoostHelpFade).OnComplete(RemoveBoostHelp);
    }

    private void RemoveBoostHelp()
    {
        isHelpShown = false;
        if (blackbg == null) return;
        Tween.Stop(blackbg);
        blackbg.SetActive(false);
        var help = blackbg.Require<GroupAlpha>();
        (help.Alpha, help.TakesTouches) = (1, true);
        foreach (var power in Powers)
            if (ButtonOf(power) is { } button && button.Get<SortingGroup>() is { } lifted) Destroy(lifted);
    }

    public void OnBlackBG() => onHideBoostHelp();

    // ---- The tournament for stars ----

    private void PlanTournamentHelp()
    {
        var isRunning = (LeagueManager.Instance.DoEntryCountStarted && LeagueManager._currentRunningTournament == LeaderBoardTournaments.Star)
            || StarTournamentTimerController.Instance.TournamentRemainingTime > 0;
        if (!isRunning || Settings.GetInt(StarTournamentController.HelpKey) != 0 || EpisodeScreenManager.instance == null || UserProfile.RunningEvent.Length > 0) return;
        InputController.instance.DisableInput();
        CallLater(nameof(CheckForTournamentHelp), TournamentHelpDelay);
    }

    public void CheckForTournamentHelp()
    {
        InputController.instance.EnableInput();
        // In a window that has been closed meanwhile nobody could close it.
        if (StackManager.instance.PeekScreen() != Object) return;
        if (UserProfile.instance.GetLevelData(UserProfile.CurrentLevel, "") is not { LevelStar: > 0 } record) return;
        Settings.SetInt(StarTournamentController.HelpKey, 1);
        var help = StackManager.instance.SpawnUIScreen("StarTournament_Help");
        if (help == null || help.Get<StarTournament_Help>() is not { } component) return;
        component.thisLevelData = record;
        if (Object.Find("SafeArea/BoostScreen-Content/MainContent/Stars-Content") is not { } stars) return;
        help.SetParent(stars, false);
        (help.AnchoredPosition, help.Rect!.SizeDelta) = (new Vector2(0, TournamentHelpHeight), new Vector2(TournamentHelpSize));
    }
}
