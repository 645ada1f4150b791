using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Moves the player's pin over the five or ten levels of a tournament, and marks which of them are won and open.
/// </summary>
public partial class PlayerPin
{
    /// <summary>
    /// Settings key: 1 once the map has opened for the first time, 2 once the player goes on from there.
    /// </summary>
    internal const string IntroducedKey = "IntroAnimation";

    private const string Stars = "enable/star";

    /// <summary>Seconds from one level to the next, and from the last one to the treasure.</summary>
    private const float StepTime = 0.4f,
        TreasureTime = 0.5f;

    /// <summary>Seconds before the first and the last level get their stars.</summary>
    private const float StarsDelay = 1.5f;

    /// <summary>
    /// Seconds that the pin waits longer at a won level while the league's tournament of stars is on.
    /// </summary>
    private const float StarTournamentPause = 3;

    /// <summary>Seconds of the burst over a level that has opened. The window of that level would hide it.</summary>
    private const float BurstTime = 0.6f;

    /// <summary>From a level button to the pin that stands there, in units of the scene.</summary>
    internal static readonly Vector3 AboveEventLevel = new(0, 0.1f, 0);

    /// <summary>Draws the stars of the level that has been won, walks to the next one, and opens it.</summary>
    /// <param name="newestLevel">The level to open; 0 or 1 if none has been won.</param>
    public IEnumerator<Wait> WalkOn(int newestLevel)
    {
        if (FindButton(Math.Max(newestLevel - 1, 1)) is not { } won)
            yield break;
        TargetButton = won;
        if (newestLevel <= 1)
        {
            if (!State.UnlocksLevel)
                won.ShowPart(Stars, true);
            yield return Wait.Seconds(StarsDelay);
            if (DrawStars(won) is { } drawn)
                yield return drawn;
            yield return StartRoutine(MarkNewLevel(won, false));
            yield break;
        }

        yield return Wait.Seconds(0.2f);
        DrawStars(won);
        yield return StartRoutine(MarkNewLevel(won, false));
        var isOnShortWay =
            TournamentManager.Instance.RunningEvents.Contains(TournamentType.Level_5)
            && UserProfile.LastUnlockedEventLevel < 5;
        if (StarTournamentClock.Instance.RemainingTime > 0 && !isOnShortWay)
            yield return Wait.Seconds(StarTournamentPause);
        Settings.SetInt(IntroducedKey, 2);

        var target = FindButton(newestLevel);
        if (target != null)
        {
            ShowStars(won);
            WalkBeside(target, StepTime);
            LeaveRoadFree(target, StepTime);
        }

        yield return Wait.Seconds(StepTime);
        TargetButton = target;
        Object.PlaySound(LevelUnlockSound);
        yield return StartRoutine(MarkNewLevel(target, true));
        UpdateCrown();
    }

    private void WalkBeside(SceneObject place, float time) =>
        Object
            .DoLocalMove(Object.Parent!.ToLocal(place.Position with { Z = 0 } + AboveEventLevel), time)
            .SetEase(Ease.InOutSine);

    /// <summary>Places the pin at the newest level without a way.</summary>
    /// <param name="newestLevel">0 if the player has no levels of events yet.</param>
    public IEnumerator<Wait> PlaceAtLevel(int newestLevel)
    {
        if (newestLevel == 1)
        {
            yield return StartRoutine(StandAtFirstLevel());
            yield break;
        }

        if (State.UnlocksLevel || FindButton(UserProfile.LastUnlockedEventLevel) is not { } target)
            yield break;
        TargetButton = target;
        SetTournamentScale();
        Object.Position = target.Position;
        LeaveRoadFree(target);
        StartRoutine(MarkNewEventLevel(target, true));
    }

    private IEnumerator<Wait> StandAtFirstLevel()
    {
        if (FindButton(1) is not { } first)
            yield break;
        TargetButton = first;
        yield return Wait.Seconds(0.1f);
        Object.Position = first.Position;
        LeaveRoadFree(first);
        yield return Wait.Seconds(0.5f);
        if (!State.UnlocksLevel)
            yield break;
        if (DrawStars(first) is { } drawn)
            yield return drawn;
        Object.PlaySound(LevelUnlockSound);
        yield return StartRoutine(MarkNewLevel(first, true));
    }

    /// <summary>The last level of the tournament has been won: draws its stars, and goes on to the treasure.</summary>
    public IEnumerator<Wait> WalkToTreasure(int lastLevel)
    {
        if (FindButton(lastLevel) is not { } last)
            yield break;
        TargetButton = last;
        Object.LocalPosition = last.LocalPosition;
        last.ShowPart(Stars, false);
        yield return Wait.Seconds(StarsDelay);
        DrawStars(last);
        yield return StartRoutine(MarkNewLevel(last, false));
        Settings.SetInt(IntroducedKey, 2);
        var treasure = TreasurePlace;
        if (treasure != null)
        {
            WalkBeside(treasure, TreasureTime);
            MovePinAside(treasure, 0, TreasureTime);
        }

        yield return Wait.Seconds(TreasureTime);
    }

    private SceneObject? TreasurePlace => Object.Parent is { } levels ? levels.Find("treasurePos") : null;

    // ---- The level itself ----

    /// <summary>Like <see cref="MarkNewLevel"/>, for tournaments and seasons.</summary>
    private IEnumerator<Wait> MarkNewEventLevel(SceneObject? button, bool isNew)
    {
        // The new level gets the colour of the current one, and the won level that of those before.
        if (isNew && Map!.ShowsTournament && !State.IsTheme)
            Map.FillEvent();
        if (button != null)
        {
            button.ShowPart("enable", true);
            if (!IsTournament)
                button.ShowPart("disable", true);
            button.ShowPart($"txt-level-{MapRoad.NumberOf(button)}", true);
        }

        yield return Wait.Seconds(0.2f);
        if (!isNew || LevelUnlockParticle == null)
            yield break;
        PutParticleOver(button);
        LevelUnlockParticle.SetActive(false);
        LevelUnlockParticle.SetActive(true);
        yield return Wait.Seconds(BurstTime);
    }

    private static void ShowStars(SceneObject level)
    {
        if (level.Find(Stars) is not { } stars)
            return;
        stars.LocalScale = Vector3.One;
        stars.SetActive(true);
    }

    /// <summary>Lets the stars of a won level grow one after the other.</summary>
    private Routine? DrawStars(SceneObject level)
    {
        if (level.Find(Stars) is not { } place)
            return null;
        // The button still shows the stars from before the win.
        if (UserProfile.Instance.GetLevelRecord(MapRoad.NumberOf(level), UserProfile.PlayedEventName) is { } record)
            MapController.SetStars(place, record.LevelStar);
        return Object.Parent is { } levels && levels.Get<LevelButtons>() is { } buttons
            ? buttons.StartRoutine(buttons.ShowStars(place))
            : null;
    }
}
