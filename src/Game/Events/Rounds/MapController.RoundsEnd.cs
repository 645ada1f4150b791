using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The end of a tournament over five or ten levels of its own, and its new beginning after a lost level.</summary>
public partial class MapController
{
    private const string Buttons = "SafeArea/EventButtonsContainer/";

    public SceneObject? TournamentStarImage, TournamentBlastImage, TournamentGhostImage;

    /// <summary>The tournament's level at which a row of wins has broken: the pin walks back from there to the first one. 0 for none.</summary>
    public int StartsOverFrom { get; private set; }

    /// <summary>The ground of the event has been moved to the player's level.</summary>
    private bool isEventScrolled;

    private TweenHandle? eventGlide;

    /// <summary>The next return leads the pin back to the first level.</summary>
    public void StartOverFrom(int level) => StartsOverFrom = level;

    private IEnumerator<Wait> EndOrRewindEvent(bool isWon)
    {
        if (!isWon && LevelTournamentClock.Instance.RemainingTime <= 0)
        {
            if (State.IsTheme) yield break;
            InputController.Instance.DisableInputFor(2);
            if (RunningEvents.Contains(TournamentType.Level_5)) yield return StartRoutine(PayTournaments());
            // The player may have heard of it meanwhile.
            if (IsTournament && !ScreenStack.Instance.IsScreenOpen("LevelTournament_Closed")) ScreenStack.Instance.OpenScreen("LevelTournament_Closed");
            yield break;
        }

        if (StartsOverFrom > 0)
        {
            SetUpGround();
            if (ShowsLostStreak) FillLevels();
            yield return Wait.Frame;
            yield return StartRoutine(nameof(RewindEvent));
            IsReturning = false;
            StartRoutine(GoOnAfterRewind(isWon));
            yield break;
        }

        if (LevelTournamentClock.Instance.RemainingTime > 0)
        {
            FillLevels();
            yield return Wait.Frame;
        }

        if (isWon) StartRoutine(GoToTreasure());
    }

    /// <summary>A row of levels lost by closing the game stays visible until the pin is back. One lost in play is forgotten earlier.</summary>
    private static bool ShowsLostStreak => UserProfile.LastUnlockedEventLevel > 1;

    /// <summary>The pin walks back over the played levels, which turn grey again.</summary>
    public IEnumerator<Wait> RewindEvent()
    {
        const float stepTime = 1;
        yield return Wait.Seconds(1);
        StartRoutine(nameof(ScrollToEventLevel));
        if (LevelButtonRoot == null || PlayerPin == null) yield break;
        var (levels, pin) = (LevelButtonRoot, PlayerPin.Object);
        pin.SetActive(true);
        levels.ShowPart("selected level", false);
        Object.PlaySound(LevelResetSound);
        var cloud = levels.Find("level_disactive");
        for (var level = StartsOverFrom; level > 1; level--)
        {
            if (LevelButtonOf(level) is not { } button || LevelButtonOf(level - 1) is not { } before) continue;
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
            PlayerPin.LeaveRoadFree(before, stepTime);
            pin.DoMove(before.Position + PlayerPin.BesideEventLevel(true), stepTime).SetEase(Ease.OutSine).SetUpdate(true);
            yield return Wait.Seconds(stepTime);
        }

        if (cloud != null)
        {
            cloud.SetParent(levels, false);
            cloud.SetActive(false);
        }

        UserProfile.SetCurrentLevel(1);
        State.OpenBoostScreenLater();
        yield return Wait.Frame;
    }

    public IEnumerator<Wait> GoOnAfterRewind(bool isWon)
    {
        StartsOverFrom = 0;
        if (ShowsLostStreak)
        {
            LevelTournamentManager.Instance.EnterTournament();
            if (Object.GetBelow<LevelsLeftText>() is { } levelsLeft) levelsLeft.SetText();
        }

        FillLevels();
        yield return Wait.Frame;
        yield return StartRoutine(nameof(ShowNewLevel));
        if (isWon) StartRoutine(GoToTreasure());
        else QueueNews();
    }

    /// <summary>In a wide window the map of an event is higher than what is seen: the player's level comes into the middle.</summary>
    public IEnumerator<Wait> ScrollToEventLevel()
    {
        // As the event opens, the road is still there for a moment.
        if (Ground == null || Ground.Name == MapContentLoader.RoadGroundName) yield break;
        if (Ground.Get<ScrollView>() is not { Content: { } ground } view) yield break;
        yield return Wait.Frame;
        if (!OrientationDetector.IsLandscape || isEventScrolled) yield break;
        if (LevelButtonOf(UserProfile.LastUnlockedEventLevel) is not { } button) yield break;
        isEventScrolled = true;
        view.Halt();
        var (start, height) = (ground.Position, button.Position.Y);
        eventGlide = ground.DoValue(0, height, 0.5f, way =>
        {
            ground.Position = start with { Y = start.Y - way };
            var place = view.VerticalPosition;
            if (height > 0 ? place <= 1 : place >= 0) return;
            eventGlide!.Kill();
            view.VerticalPosition = Math.Clamp(place, 0, 1);
        }).SetEase(Ease.Linear);
        CentreEventGround();
        CallLater(nameof(EndEventScroll), 1);
    }

    public void CentreEventGround()
    {
        if (Ground != null && Ground.Get<ScrollView>() is { Content: { } ground })
            ground.AnchoredPosition = ground.AnchoredPosition with { X = 0 };
    }

    public void EndEventScroll()
    {
        CentreEventGround();
        isEventScrolled = false;
    }

    /// <summary>The last level has been won: the tournaments that it counts for are paid, and the pin walks to the treasure.</summary>
    public IEnumerator<Wait> GoToTreasure()
    {
        yield return Wait.Seconds(1);
        var isFive = RunningEvents.Contains(TournamentType.Level_5);
        if (isFive) yield return StartRoutine(PayTournaments());
        yield return Wait.Seconds(1);
        if (PlayerPin != null)
            yield return PlayerPin.StartRoutine(nameof(PlayerPin.WalkToTreasure), LevelTournamentManager.Instance.CurrentTournament.TotalLevels);
        // A treasure of last time leads here from the road, where something may be open.
        while (!IsMapOnTop) yield return Wait.Frame;
        // Another return may have come first.
        if (!IsTournamentWon) yield break;
        InputController.Instance.DisableInputFor(InputPause);
        ScreenStack.Instance.OpenScreen(isFive ? "LevelTournament_5_Complete" : "LevelTournament_10_Complete");
    }

    private IEnumerator<Wait> PayTournaments()
    {
        LevelTournamentManager.HandOverPoints();
        if (IsLeagueRunning()) yield return StartRoutine(FlyPointsToLeague());
        if (Ghosts.IsRunning) yield return StartRoutine(FlyGhostsToTournament());
    }

    /// <summary>The event hides the league's button: a copy of it receives the icons.</summary>
    public IEnumerator<Wait> FlyPointsToLeague()
    {
        var isBlast = RunningLeague is BlastTournamentController;
        var (button, icon) = isBlast ? (BlastTournamentButton, TournamentBlastImage) : (StarTournamentButton, TournamentStarImage);
        if (button == null || icon == null || Object.Find("SafeArea/EventButtonsContainer") is not { } holder) yield break;
        button.ShowPart("img-timer-bg/Container-LeagueCountDown", false);
        button.ShowPart("img-timer-bg/Container-LeagueStart", true);
        button.SetActive(true);
        var copy = button.Copy(holder);
        copy.LocalScale = Vector3.One;
        copy.LocalAngle = 0;
        if (Object.Find(Buttons + (isBlast ? "btn-tournament" : "btn-startournament")) is { Rect: { } place } && copy.Rect is { } rect)
            (rect.AnchorMin, rect.AnchorMax, rect.Pivot, rect.AnchoredPosition) = (place.AnchorMin, place.AnchorMax, place.Pivot, place.AnchoredPosition);
        copy.SetActive(true);
        yield return Wait.Seconds(1);
        FlyThree(icon, copy.Find(PowerIcon) is { } power ? power : copy);
        yield return Wait.Seconds(3);
        Destroy(copy);
    }

    public IEnumerator<Wait> FlyGhostsToTournament()
    {
        yield return Wait.Seconds(1);
        if (GhostTournamentButton != null && TournamentGhostImage != null)
            FlyThree(TournamentGhostImage, GhostTournamentButton.Find("img-bg/img-ghost/img-power") is { } ghost ? ghost : GhostTournamentButton);
        yield return Wait.Seconds(1);
    }

    private void FlyThree(SceneObject icon, SceneObject target)
    {
        for (var i = 0; i < 3; i++)
        {
            var flying = icon.Copy(Object, active: false);
            flying.LocalPosition = new Vector3(50 * i - 50, 0, -1);
            flying.LocalScale = Vector3.Zero;
            flying.SetActive(true);
            flying.GetOrAdd<TournamentStarFlight>().StartAnimation(flying.Position, target.Position, 0, 1, i + 1, true);
        }
    }
}
