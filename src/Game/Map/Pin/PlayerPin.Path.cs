/*
 * Moves the pin through routines that yield their pauses, on three kinds of ground: the road, a
 * theme and a tournament. WalkOn puts the pin at the won level, draws its stars, starts the move
 * through GoOn, waits, and then has MarkNewLevel show the new level; PlaceAtLevel and
 * WalkToTreasure cover arrival without a walk and the end of a tournament. Buttons are looked up
 * by name under the pin's parent, so the pin must already hang under the levels of the map in
 * question. TargetButton holds the level that the pin stands at or has reached.
 */
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>How the pin goes on to a newly opened level, and where it stands on the maps of events.</summary>
public partial class PlayerPin
{
    /// <summary>Settings key: 1 once the map has opened for the first time, 2 once the player goes on from there.</summary>
    internal const string IntroducedKey = "IntroAnimation";

    private const string Stars = "enable/star", Tag = "Content/user-tag";
    /// <summary>
    /// All are seconds except MarkHeight, which lifts the particles above a button of the road; in
    /// events they burst at the button itself.
    /// </summary>
    private const float StarsDelay = 1.5f, MarkTime = 2, BurstTime = 0.6f, MarkHeight = 70, TournamentPause = 3;

    private static bool IsTournament => !LevelScreen.IsOrdinaryLevel;

    private static bool IsOnRoad => !IsTheme && !IsTournament;

    /// <summary>
    /// Needs a map: the routines that read this must not run before Map is set.
    /// </summary>
    private static MapState State => Map!.State;

    private SceneObject? FindButton(int number) => Object.Parent is { } levels ? levels.Find($"Level-{number}") : null;

    /// <summary>Its place beside the treasure at the end of a tournament.</summary>
    private SceneObject? Treasure() => Object.Parent is { } levels ? levels.Find("treasurePos") : null;

    /// <summary>Draws the stars of the level that has been won, goes on, and marks the new one.</summary>
    public IEnumerator<Wait> WalkOn(int newestLevel)
    {
        // For level 1 this gives level 1 itself, as max(0, 1) is 1; for level 7 it gives button 6.
        if (FindButton(Math.Max(newestLevel - 1, 1)) is not { } won) yield break;
        TargetButton = won;
        StandOnCurve(won);
        // With no earlier level there is nowhere to walk from, so the only level gets its stars
        // and the routine ends.
        if (newestLevel <= 1)
        {
            if (!IsOnRoad && !State.UnlocksLevel) won.ShowPart(Stars, true);
            yield return Wait.Seconds(StarsDelay);
            if (DrawStars(won) is { } drawn) yield return drawn;
            yield return StartRoutine(MarkNewLevel(won, false));
            yield break;
        }

        if (UserProfile.LastUnlockedLevel > 2) Settings.SetInt(IntroducedKey, 2);
        // Below 2, this is the first walk: it skips the stars and the pause and sets out at once.
        // The key is then set to 2, so later walks take this branch.
        if (Settings.GetInt(IntroducedKey) >= 2)
        {
            yield return Wait.Seconds(0.2f);
            // The stars are not waited for here; they go on growing while the won level is marked.
            DrawStars(won);
            yield return StartRoutine(MarkNewLevel(won, false));
            // While a five-level tournament runs and the last unlocked event level is, say, 3, the
            // pause below is left out; from level 5 on it is kept.
            var isShort = TournamentManager.Instance.RunningEvents.Contains(TournamentType.Level_5) && UserProfile.LastUnlockedEventLevel < 5;
            if (StarTournamentClock.Instance.RemainingTime > 0 && !isShort) yield return Wait.Seconds(TournamentPause);
        }

        Settings.SetInt(IntroducedKey, 2);
        var target = FindButton(newestLevel);
        // A WalkDuration of 2 gives 1.2 seconds, and one below 0.8 gives 0. A tournament's glide
        // takes just this time, but the move along a theme's curve takes the full WalkDuration, so
        // there the new level is marked before the pin arrives.
        var time = Math.Max(WalkDuration - 0.8f, 0);
        if (target != null) GoOn(won, target, time);
        yield return Wait.Seconds(time);
        TargetButton = target;
        Object.PlaySound(LevelUnlockSound);
        yield return StartRoutine(MarkNewLevel(target, true));
        UpdateCrown();
        if (!IsTournament && TrophyTournamentManager.CanWinCrowns) yield return Wait.Seconds(2);
    }

    /// <summary>
    /// Only starts the move and returns; the caller has to wait for it.
    /// </summary>
    private void GoOn(SceneObject won, SceneObject target, float time)
    {
        if (IsTournament)
        {
            ShowStars(won);
            WalkBeside(target, time);
            LeaveRoadFree(target, time);
        }
        else if (IsTheme) Object.DoValue(0, 1, WalkDuration, OnProgress).SetEase(EaseType);
        else if (Flight != null) Flight.MoveTo(target, false);
        FaceButton(target);
    }

    /// <summary>
    /// The place is worked out in the scene and then turned into the parent's coordinates, because
    /// the tween moves the local position. The pin must have a parent.
    /// </summary>
    private void WalkBeside(SceneObject place, float time) =>
        Object.DoLocalMove(Object.Parent!.ToLocal(place.Position with { Z = 0 } + BesideEventLevel(false)), time).SetEase(Ease.InOutSine);

    /// <summary>Places the pin without a way.</summary>
    public IEnumerator<Wait> PlaceAtLevel(int newestLevel, bool marksLevel)
    {
        var level = newestLevel;
        // Buttons of a theme count from 1 within their episode. If the episodes before it hold 20
        // and 15 levels, level 38 becomes button 3.
        if (IsTheme)
            level -= UserProfile.Instance.Episodes.Where(one => one._episodeNumber < State.EpisodeNumber).Sum(one => one._totalLevelsInEpisode);
        if (level == 1)
        {
            yield return StartRoutine(StandAtFirstLevel());
            yield break;
        }

        // When a level is about to be unlocked, the pin stays where it is. In a tournament the
        // profile's last unlocked event level picks the button, not the number passed in.
        if (State.UnlocksLevel || FindButton(IsTournament ? UserProfile.LastUnlockedEventLevel : level) is not { } target) yield break;
        TargetButton = target;
        if (IsTournament)
        {
            SetEventScale();
            Object.Position = target.Position + (IsOnTournamentMap() ? Vector3.Zero : BesideEventLevel(true));
            LeaveRoadFree(target);
        }
        else if (IsTheme)
        {
            StandOnCurve(target);
            target.ShowPart(Stars, true);
        }
        else Place(target);

        // Started without waiting, so this routine ends while the level is still being marked.
        if (marksLevel) StartRoutine(MarkNewEventLevel(target, true));
    }

    /// <summary>
    /// The 0.1 seconds pass before the button's position is read. Stars, sound and marking follow
    /// only if the map is unlocking a level.
    /// </summary>
    private IEnumerator<Wait> StandAtFirstLevel()
    {
        if (FindButton(1) is not { } first) yield break;
        TargetButton = first;
        if (IsTheme)
        {
            StandOnCurve(first);
            if (!State.UnlocksLevel) first.ShowPart(Stars, true);
        }
        else
        {
            yield return Wait.Seconds(0.1f);
            Object.Position = first.Position;
            LeaveRoadFree(first);
        }

        yield return Wait.Seconds(0.5f);
        if (!State.UnlocksLevel) yield break;
        if (DrawStars(first) is { } drawn) yield return drawn;
        Object.PlaySound(LevelUnlockSound);
        yield return StartRoutine(MarkNewLevel(first, true));
    }

    /// <summary>The last level of a tournament has been won: the pin goes to the treasure.</summary>
    public IEnumerator<Wait> WalkToTreasure(int lastLevel)
    {
        const float toTreasure = 0.5f;
        if (FindButton(lastLevel) is not { } last) yield break;
        TargetButton = last;
        if (!TournamentManager.Instance.IsInTournament) Object.ShowPart(Tag, false);
        Object.LocalPosition = last.LocalPosition;
        // Hidden first, so that the stars are not seen until DrawStars brings them in after the
        // delay.
        last.ShowPart(Stars, false);
        yield return Wait.Seconds(StarsDelay);
        DrawStars(last);
        yield return StartRoutine(MarkNewLevel(last, false));
        Settings.SetInt(IntroducedKey, 2);
        if (Treasure() is { } treasure)
        {
            WalkBeside(treasure, toTreasure);
            MovePinAside(treasure, 0, toTreasure);
        }

        // Passes even if there is no treasure, so callers wait equally long in both cases.
        yield return Wait.Seconds(toTreasure);
    }

    // ---- The level itself ----

    /// <summary>Marks a level as newly opened.</summary>
    public IEnumerator<Wait> MarkNewLevel(SceneObject? button, bool isNew)
    {
        // Themes and tournaments have other button parts and shorter pauses, so they are handled
        // apart.
        if (!IsOnRoad)
        {
            yield return StartRoutine(MarkNewEventLevel(button, isNew));
            yield break;
        }

        if (LevelUnlockParticle != null)
        {
            // Switching off first makes the particles start anew even if they were still on. For a
            // won level they stay off.
            LevelUnlockParticle.SetActive(false);
            LevelUnlockParticle.SetActive(isNew);
            MarkLevel(button);
            // Must follow MarkLevel, which sets the position afresh from the button; the lift is
            // added to that.
            LevelUnlockParticle.LocalPosition += new Vector3(0, MarkHeight, 0);
        }

        if (button != null) button.ShowPart("txt-level", true);
        // A new level holds the caller for 2 seconds, a won one for a single frame.
        yield return isNew ? Wait.Seconds(MarkTime) : Wait.Frame;
    }

    public IEnumerator<Wait> MarkNewEventLevel(SceneObject? button, bool isNew)
    {
        // The new level has the colour of the next one, and the won one that of those before.
        if (isNew && Map!.ShowsTournament && !State.IsTheme) Map.FillEvent();
        if (button != null)
        {
            button.ShowPart("enable", true);
            if (!IsTournament) button.ShowPart("disable", true);
            button.ShowPart($"txt-level-{MapRoad.NumberOf(button)}", true);
        }

        yield return Wait.Seconds(0.2f);
        // A won level is done after the 0.2 seconds; only a new one gets the burst.
        if (!isNew || LevelUnlockParticle == null) yield break;
        MarkLevel(button);
        LevelUnlockParticle.SetActive(false);
        LevelUnlockParticle.SetActive(true);
        // The window of the next level would hide it.
        yield return Wait.Seconds(BurstTime);
    }

    private void MarkLevel(SceneObject? level)
    {
        // Callers check that the particles exist before they come here. Without a level the
        // particles keep their place.
        if (level != null) LevelUnlockParticle!.Position = level.Position with { Z = 0 };
    }

    private void StandOnCurve(SceneObject level)
    {
        // Does nothing on the road or for a button without a curve. Otherwise the level's own
        // curve becomes roadCurve, and the pin stands at its start.
        if (IsOnRoad || level.Get<BezierSpline>() is not { } curve) return;
        roadCurve = curve;
        Object.Position = curve.GetPoint(0);
    }

    private static void ShowStars(SceneObject level)
    {
        if (level.Find(Stars) is not { } stars) return;
        // The scale is set to full size as well, so the stars appear at once instead of growing.
        stars.LocalScale = Vector3.One;
        stars.SetActive(true);
    }

    /// <summary>
    /// Returns the running routine so that a caller may wait for it, or null if there is nothing to
    /// draw. It is started on the LevelButtons of the parent, not on the pin.
    /// </summary>
    private Routine? DrawStars(SceneObject level)
    {
        var drawer = Object.Parent is { } levels ? levels.Get<LevelButtons>() : null;
        // On the road the whole button is handed over, elsewhere only its star part, which may be
        // missing.
        var place = IsOnRoad ? level : level.Find(Stars);
        // The button still shows what it had before the win.
        if (!IsOnRoad && place != null && UserProfile.Instance.GetLevelRecord(MapRoad.NumberOf(level), UserProfile.PlayedEventName) is { } record)
            MapController.SetStars(place, record.LevelStar);
        return drawer == null || place == null ? null : drawer.StartRoutine(nameof(LevelButtons.ShowStars), place);
    }
}
