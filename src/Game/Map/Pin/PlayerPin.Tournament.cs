using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Moves the player's pin over the five or ten levels of a tournament, and marks which of them are won and open.
/// </summary>
public partial class PlayerPin
{
    /// <summary>
    /// Settings key: 1 once the map has opened for the first time, 2 once the player goes on from there. Nothing in
    /// this edition reads it.
    /// </summary>
    internal const string IntroducedKey = "IntroAnimation";

    private const string Stars = "enable/star";

    /// <summary>Seconds from one level to the next, and from the last one to the treasure.</summary>
    private const float StepTime = 0.4f,
        TreasureTime = 0.5f;

    /// <summary>Seconds before the last level gets its stars.</summary>
    private const float StarsDelay = 1.5f;

    /// <summary>Seconds in which the player sees a level that is drawn anew, before anything else happens.</summary>
    private const float ShowTime = 0.2f;

    /// <summary>
    /// Seconds that the pin waits longer at a won level while the league's tournament of stars is on.
    /// </summary>
    private const float StarTournamentPause = 3;

    /// <summary>Seconds of the burst over a level that has opened. The window of that level would hide it.</summary>
    private const float BurstTime = 0.6f;

    /// <summary>From a level button to the pin that stands there, in units of the scene.</summary>
    internal static readonly Vector3 AboveEventLevel = new(0, 0.1f, 0);

    /// <summary>A level has been won: draws its stars, walks to the next one, and opens that.</summary>
    /// <param name="newestLevel">The level to open.</param>
    public IEnumerator<Wait> WalkOn(int newestLevel)
    {
        if (FindButton(newestLevel - 1) is not { } won || FindButton(newestLevel) is not { } next)
            yield break;
        yield return Wait.Seconds(ShowTime);
        ShowWonLevel(won);
        yield return Wait.Seconds(ShowTime);
        if (AreTournamentStarsFlying)
            yield return Wait.Seconds(StarTournamentPause);

        GlideTo(next, StepTime);
        LeanAwayFromRoad(next, StepTime);
        yield return Wait.Seconds(StepTime);
        Object.PlaySound(LevelUnlockSound);
        yield return StartRoutine(CelebrateNewEventLevel(next));
        UpdateCrown();
    }

    /// <summary>
    /// The stars of the won level fly to the league's tournament, which takes a while. Not yet on the way through five
    /// levels.
    /// </summary>
    private static bool AreTournamentStarsFlying
    {
        get
        {
            var isOnWayThroughFive = TournamentManager.Instance.HasFiveLevels && EventLevels.LastUnlocked < 5;
            return StarTournamentClock.Instance.RemainingTime > 0 && !isOnWayThroughFive;
        }
    }

    private void GlideTo(SceneObject place, float time)
    {
        var target = place.Position with { Z = 0 } + AboveEventLevel;
        Object.DoLocalMove(Object.Parent!.ToLocal(target), time).SetEase(Ease.InOutSine);
    }

    /// <summary>Stands at the newest level, without a way.</summary>
    public IEnumerator<Wait> StandAt(int newestLevel)
    {
        if (FindButton(newestLevel) is not { } level)
            yield break;
        var isFirst = newestLevel == 1;
        // A tournament has just begun. A moment later its ground lies where the window has room for it.
        if (isFirst)
            yield return Wait.Seconds(0.1f);
        SetTournamentScale();
        Object.Position = level.Position;
        LeanAwayFromRoad(level);
        if (!isFirst)
            StartRoutine(CelebrateNewEventLevel(level));
    }

    /// <summary>The last level of the tournament has been won: draws its stars, and goes on to the treasure.</summary>
    public IEnumerator<Wait> WalkToTreasure(int lastLevel)
    {
        if (FindButton(lastLevel) is not { } last)
            yield break;
        Object.LocalPosition = last.LocalPosition;
        last.ShowPart(Stars, false);
        yield return Wait.Seconds(StarsDelay);
        ShowWonLevel(last);
        yield return Wait.Seconds(ShowTime);

        var treasure = TreasurePlace;
        if (treasure != null)
        {
            GlideTo(treasure, TreasureTime);
            lean?.StandUpright(treasure, TreasureTime);
        }

        yield return Wait.Seconds(TreasureTime);
    }

    private SceneObject? TreasurePlace => Object.Parent is { } levels ? levels.Find("treasurePos") : null;

    // ---- The level itself ----

    /// <summary>Like <see cref="CelebrateNewLevel"/>, for tournaments and seasons.</summary>
    private IEnumerator<Wait> CelebrateNewEventLevel(SceneObject? button)
    {
        // The new level gets the colour of the current one, and the won level that of those before.
        if (Map!.ShowsTournament)
            Map.Object.Require<EventLevelPainter>().Draw();
        if (button != null)
            ShowLevel(button);
        yield return Wait.Seconds(ShowTime);
        if (LevelUnlockParticle == null)
            yield break;
        BurstOver(button);
        yield return Wait.Seconds(BurstTime);
    }

    private static void ShowLevel(SceneObject button)
    {
        button.ShowPart("enable", true);
        button.ShowPart($"txt-level-{MapRoad.NumberOf(button)}", true);
    }

    /// <summary>Lets the stars of a won level grow one after the other.</summary>
    private void ShowWonLevel(SceneObject level)
    {
        Settings.SetInt(IntroducedKey, 2);
        ShowLevel(level);
        if (level.Find(Stars) is not { } stars)
            return;
        // The button still shows the stars from before the win.
        if (LevelRecords.Find(MapRoad.NumberOf(level), UserProfile.PlayedEventName) is { } record)
            EventLevelButton.SetStars(stars, record.LevelStar);
        if (Object.Parent is { } levels && levels.Get<LevelButtons>() is { } buttons)
            buttons.StartRoutine(buttons.ShowStars(stars));
    }
}
