using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows the player what a level asks for, before its board comes in. Seconds after the screen is shown: at 1.5 the
/// goals open in the middle, at 3.25 they close, and at 4.3 the board slides in (<see cref="BoardEntrance"/>).
/// </summary>
public partial class LevelScreen
{
    /// <summary>
    /// Seconds after <see cref="AnnounceGoals"/>, which is called 0.5 s after the screen is shown.
    /// </summary>
    private const float OpenAfter = 1,
        DropAfter = 1.76f,
        CloseAfter = 2.75f,
        InputPause = 4;

    /// <summary>Where the bar with the goals lay when the level began; zero before the first one.</summary>
    private Vector3 goalBarHome;

    private SceneObject? GoalBar => ObjectiveRoot == null ? null : ObjectiveRoot.Parent;

    /// <summary>A maker of levels begins another one on this screen, which tells the goals once more.</summary>
    internal void AnnounceGoalsAgain()
    {
        const float delay = 1;
        ResetGoalBar();
        CallUnlessClosed(AnnounceGoals, delay);
    }

    private void AnnounceGoals()
    {
        Object.ShowPart("SafeArea/Top-Panel", true);
        InputController.Instance.DisableInputFor(InputPause);
        var source = Object.GetSoundSource();
        if (source != null && AudioManager.IsSoundOn)
            source.Play();
        CallUnlessClosed(OpenGoals, OpenAfter);
        CallUnlessClosed(CloseGoals, CloseAfter);
        CallUnlessClosed(BounceGoals, DropAfter);
    }

    private void OpenGoals()
    {
        if (Board.Instance == null)
            return;
        Object.PlaySound(BoardClips.Instance.LevelGoals);
        var panel = ScreenStack.Instance.OpenScreen(ScreenNames.ObjectivesPanel);
        if (panel != null && OrientationDetector.IsLandscape)
            panel.AnchoredPosition = default;
        if (GoalBar != null)
            goalBarHome = GoalBar.LocalPosition;
        BringBossIn();
        boardEntrance.Begin();
    }

    private void BringBossIn()
    {
        const float growTime = 0.3f;
        if (TopPanel != null)
            TopPanel.ShowPart("Main-Panel/Character-Panel", true);
        if (BossCharacter == null || !BossCharacter.ActiveInTree)
            return;
        BossCharacter.LocalScale = Vector3.Zero;
        BossCharacter.DoScale(Vector3.One, growTime).SetEase(Ease.OutBack);
    }

    /// <summary>The goals at the head of the screen bounce, as if those in the middle had dropped onto them.</summary>
    private void BounceGoals()
    {
        const float growth = 0.15f,
            time = 0.4f;
        Object.PlaySound(BoardClips.Instance.GoalsGoDown);
        // Some levels show the points to reach, or a boss, in place of the bar.
        var points = TargetText == null ? null : TargetText.Object.Parent;
        foreach (var goals in (SceneObject?[])[GoalBar, points, BossCharacter, BossObjectiveContainer])
            if (goals != null)
                goals.DoPunchScale(new Vector3(growth, growth, 0), time);
    }

    private void CloseGoals()
    {
        const float panelsDelay = 0.1f;
        // If the player has opened another window meanwhile, that one stays.
        if (ScreenStack.Instance.PeekScreenName() == ScreenNames.ObjectivesPanel)
            ScreenStack.Instance.GoBack();
        HidePauseButton();
        CallUnlessClosed(ShowPanelsAtStart, panelsDelay);
        var isOnRoad = UserProfile.PlayedEventName.Length == 0;
        if (isOnRoad && StoreReviewManager.Instance.PrepareReviewIfDue(UserProfile.CurrentLevel))
            StartRoutine(StartGift.BringWhenFree(this));
    }

    /// <summary>Puts the bar with the goals back to where it lay when the level began.</summary>
    private void ResetGoalBar()
    {
        if (GoalBar != null && goalBarHome != default)
            GoalBar.LocalPosition = goalBarHome;
    }
}
