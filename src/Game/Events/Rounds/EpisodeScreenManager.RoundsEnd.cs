/*
 * Ends a visit to the event's map after a level: closes an event whose time is up, walks the frame
 * back over lost levels, or leads a winner to the treasure. EndOrRewindEvent chooses between these
 * ways. A rewind runs ResetLevelProgressForEvent and then AfterResetLevelProgress, which share
 * ResetEventProgress and must run in that order. A win runs CallLevelTournamentCompletePopup,
 * which pays through PayTournaments and then opens the window. The remaining routines move the map
 * and let reward icons fly.
 */
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The end of a tournament over five or ten levels of its own, and its new beginning after a lost level.</summary>
public partial class EpisodeScreenManager
{
    private const string Buttons = "SafeArea/EventButtonsContainer/";

    public SceneObject? TournamentStarImage, TournamentBlastImage, TournamentGhostImage;

    /// <summary>The ground of the event has been moved to the player's level.</summary>
    public bool ScrollCalled;

    /// <summary>
    /// Kept in a field because the glide's own callback stops it through this handle.
    /// </summary>
    private TweenHandle? eventGlide;

    /// <summary>
    /// The order of the checks decides. A won level passes the first one even with no time left, so
    /// its reward is still reached. A pending rewind comes before the completion window, which
    /// AfterResetLevelProgress then starts itself.
    /// </summary>
    private IEnumerator<Wait> EndOrRewindEvent(bool isWon)
    {
        if (!isWon && LevelTournamentTimer.Instance.RemainingTime <= 0)
        {
            if (EpisodeData._isSpecialEpisode) yield break;
            InputController.instance.DisableInputForDelay(2);
            // Waited for, so that the closing window comes after the icons have flown. Ten levels
            // pay nothing here.
            if (ActiveTournaments.Contains(TournamentTypes.Level_5)) yield return StartRoutine(PayTournaments());
            // The player may have heard of it meanwhile.
            if (IsEvent && !StackManager.instance.isScreenAvailable("LevelTournament_Closed")) StackManager.instance.SpawnUIScreen("LevelTournament_Closed");
            yield break;
        }

        if (ResetEventProgress > 0)
        {
            SetRefrencesForEpsiodeContainer();
            if (ShowsLostRow) FillData();
            yield return Wait.Frame;
            yield return StartRoutine(nameof(ResetLevelProgressForEvent));
            isNormalFlowRunning = false;
            // Gets ResetEventProgress still unchanged, since the walk only reads it.
            StartRoutine(AfterResetLevelProgress(isWon));
            yield break;
        }

        if (LevelTournamentTimer.Instance.RemainingTime > 0)
        {
            FillData();
            yield return Wait.Frame;
        }

        // While an episode is to be unlocked, the player only gets the input back, and no
        // completion window is started from here.
        if (EpisodeData._unlockEpisode) InputController.instance.EnableInput();
        else if (isWon) StartRoutine(CallLevelTournamentCompletePopup());
    }

    /// <summary>A row of levels lost by closing the game stays visible until the frame is back. One lost in play is forgotten earlier.</summary>
    private static bool ShowsLostRow => UserProfile.Theme_LastUnlokedLevel > 1;

    /// <summary>The frame walks back over the played levels, which turn grey again.</summary>
    public IEnumerator<Wait> ResetLevelProgressForEvent()
    {
        // Seconds for one step. The frame's move and the wait after it both use it, so one step
        // ends as the next begins.
        const float stepTime = 1;
        yield return Wait.Seconds(1);
        StartRoutine(nameof(EventEpisodeScroll));
        if (_container_episodeLevel == null || _movingObject == null) yield break;
        var (levels, frame) = (_container_episodeLevel, _movingObject.Object);
        frame.SetActive(true);
        levels.ShowPart("selected level", false);
        Object.audio_playOneShot(levelResetSound);
        var cloud = levels.Find("level_disactive");
        // From ResetEventProgress down to 2: with 4, the frame goes 4 to 3, 3 to 2 and 2 to 1 in
        // three seconds. Level 1 is never greyed. With 1 there is no step at all.
        for (var level = ResetEventProgress; level > 1; level--)
        {
            // A step that lacks one of its two buttons is left out together with its wait.
            if (LevelButton(level) is not { } button || LevelButton(level - 1) is not { } before) continue;
            // One cloud serves the whole walk: it is hung on the button that is just being greyed.
            if (cloud != null)
            {
                cloud.SetActive(false);
                cloud.SetParent(button, false);
                cloud.AnchoredPosition = Vector2.Zero;
                cloud.SetActive(true);
            }

            button.ShowPart("disable", true);
            button.ShowPart("enable", false);
            if (button.Find("enable/star") is { } stars) SetStars(stars, 0);
            if (button.Find($"txt-level-{level}") is { } number) number.Require<TextView>().OutlineColor = OtherLevelOutline;
            _movingObject.LeaveRoadFree(before, stepTime);
            frame.DoMove(before.Position + _movingObject.BesideEventLevel(true), stepTime).SetEase(Ease.OutSine).SetUpdate(true);
            yield return Wait.Seconds(stepTime);
        }

        if (cloud != null)
        {
            // Back to where the next walk looks for it.
            cloud.SetParent(levels, false);
            cloud.SetActive(false);
        }

        UserProfile.SetCurrentLevel(1);
        EpisodeData._callBoostScreen = true;
        yield return Wait.Frame;
    }

    public IEnumerator<Wait> AfterResetLevelProgress(bool TournamentCompleted)
    {
        // Cleared before anything else, or the next call of EndOrRewindEvent would walk back
        // again.
        ResetEventProgress = 0;
        if (ShowsLostRow)
        {
            LevelTournamentManager.Instance.StartTournamentLevels();
            if (Object.GetBelow<LevelTournamentTextSetter>() is { } levelsLeft) levelsLeft.SetText();
        }

        FillData();
        yield return Wait.Frame;
        if (EpisodeData._unlockEpisode)
        {
            InputController.instance.EnableInput();
            yield break;
        }

        // Waited for, so that neither the completion window nor the popups start during the
        // animation.
        yield return StartRoutine(nameof(LevelUnlockAnimation));
        if (TournamentCompleted) StartRoutine(CallLevelTournamentCompletePopup());
        else CheckAllPopupsCondition();
    }

    /// <summary>In a wide window the map of an event is higher than what is seen: the player's level comes into the middle.</summary>
    public IEnumerator<Wait> EventEpisodeScroll()
    {
        // As the event opens, the road is still there for a moment.
        if (_container_episodeContent == null || _container_episodeContent.Name == AssetBundleLoader.RoadContent) yield break;
        if (_container_episodeContent.Get<ScrollView>() is not { Content: { } ground } view) yield break;
        yield return Wait.Frame;
        // ScrollCalled keeps a second glide from starting until OnEventSAcrollComplete clears it.
        if (!OrientationDetector.IsLandscape || ScrollCalled) yield break;
        // Checked before the flag is set: without a button, the flag would otherwise stay set, as
        // nothing would clear it.
        if (LevelButton(UserProfile.Theme_LastUnlokedLevel) is not { } button) yield break;
        ScrollCalled = true;
        view.Halt();
        // The ground moves by the button's own height, which brings the button to Y 0: at 3, the
        // ground sinks by 3; at -2, it rises by 2.
        var (start, height) = (ground.Position, button.Position.Y);
        eventGlide = ground.DoValue(0, height, 0.5f, way =>
        {
            ground.Position = start with { Y = start.Y - way };
            var place = view.VerticalPosition;
            // Goes on while the view is within its edge in the direction of travel: 1 when the
            // ground sinks, 0 when it rises. Past that, the glide ends and the view is set exactly
            // on the edge.
            if (height > 0 ? place <= 1 : place >= 0) return;
            eventGlide!.Kill();
            view.VerticalPosition = Math.Clamp(place, 0, 1);
        }).SetEase(Ease.Linear);
        Setpos();
        // One second outlasts the glide of half a second.
        CallLater(nameof(OnEventSAcrollComplete), 1);
    }

    public void Setpos()
    {
        if (_container_episodeContent != null && _container_episodeContent.Get<ScrollView>() is { Content: { } ground })
            ground.AnchoredPosition = ground.AnchoredPosition with { X = 0 };
    }

    public void OnEventSAcrollComplete()
    {
        // Needed again here, because each step of the glide writes back the X that the ground had
        // at its start.
        Setpos();
        ScrollCalled = false;
    }

    /// <summary>The last level has been won: the tournaments that it counts for are paid, and the frame walks to the treasure.</summary>
    public IEnumerator<Wait> CallLevelTournamentCompletePopup()
    {
        yield return Wait.Seconds(1);
        // Remembered before the waits, so that the payment and the window at the end go by the
        // same kind of tournament.
        var isFive = ActiveTournaments.Contains(TournamentTypes.Level_5);
        if (isFive) yield return StartRoutine(PayTournaments());
        yield return Wait.Seconds(1);
        if (_movingObject != null)
            yield return _movingObject.StartRoutine(nameof(EpisodeScreenFrameMove.OnEventComplete), LevelTournamentManager.Instance.CurrentTournamentDetails.totalLevels);
        // A treasure of last time leads here from the road, where something may be open.
        while (!IsMapOnTop) yield return Wait.Frame;
        // Another return may have come first.
        if (!IsTournamentWon) yield break;
        // Reached only after the map is on top and the reward is found still owed.
        InputController.instance.DisableInputForDelay(InputPause);
        StackManager.instance.SpawnUIScreen(isFive ? "LevelTournament_5_Complete" : "LevelTournament_10_Complete");
    }

    private IEnumerator<Wait> PayTournaments()
    {
        // The points are handed over before the first wait; the icons follow, the league's first
        // and then the ghosts'.
        LevelTournamentManager.HandOverPoints();
        if (ShouldDisplayLeagueIcon()) yield return StartRoutine(LeagueTournamentRewardsAnim());
        if (Candy.isTournamentStarted) yield return StartRoutine(GhostTournamentRewardsAnim());
    }

    /// <summary>The event hides the league's button: a copy of it receives the icons.</summary>
    public IEnumerator<Wait> LeagueTournamentRewardsAnim()
    {
        var isBlast = Running is TournamentController;
        var (button, icon) = isBlast ? (btnBlastTournament, TournamentBlastImage) : (btnStarTournament, TournamentStarImage);
        if (button == null || icon == null || Object.Find("SafeArea/EventButtonsContainer") is not { } holder) yield break;
        button.ShowPart("img-timer-bg/Container-LeagueCountDown", false);
        button.ShowPart("img-timer-bg/Container-LeagueStart", true);
        button.SetActive(true);
        // Copied after its parts are switched, so the copy shows them the same way.
        var copy = button.Copy(holder);
        copy.LocalScale = Vector3.One;
        copy.LocalAngle = 0;
        // The copy takes the place of the button of that name under the container. If there is
        // none, it keeps its own.
        if (Object.Find(Buttons + (isBlast ? "btn-tournament" : "btn-startournament")) is { Rect: { } place } && copy.Rect is { } rect)
            (rect.AnchorMin, rect.AnchorMax, rect.Pivot, rect.AnchoredPosition) = (place.AnchorMin, place.AnchorMax, place.Pivot, place.AnchoredPosition);
        copy.SetActive(true);
        yield return Wait.Seconds(1);
        FlyThree(icon, copy.Find(PowerIcon) is { } power ? power : copy);
        // The copy stays as the icons' goal for three seconds before it is removed.
        yield return Wait.Seconds(3);
        Destroy(copy);
    }

    public IEnumerator<Wait> GhostTournamentRewardsAnim()
    {
        yield return Wait.Seconds(1);
        if (btnCandyTournament != null && TournamentGhostImage != null)
            FlyThree(TournamentGhostImage, btnCandyTournament.Find("img-bg/img-ghost/img-power") is { } ghost ? ghost : btnCandyTournament);
        yield return Wait.Seconds(1);
    }

    private void FlyThree(SceneObject icon, SceneObject target)
    {
        for (var i = 0; i < 3; i++)
        {
            var flying = icon.Copy(Object, active: false);
            // Side by side at X -50, 0 and 50.
            flying.LocalPosition = new Vector3(50 * i - 50, 0, -1);
            flying.LocalScale = Vector3.Zero;
            flying.SetActive(true);
            flying.GetOrAdd<SlerpTournamentStar>().startAnimation(flying.Position, target.Position, 0, 1, i + 1, true);
        }
    }
}
