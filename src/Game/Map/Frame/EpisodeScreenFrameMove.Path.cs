/*
 * Brings the player's frame to level buttons and plays what belongs to it: the stars of the won
 * level, the walk, and the mark on the new level. MoveToPath runs this sequence after a win,
 * SetPositionForFrame places the frame without a walk, and OnEventComplete leads it to the
 * treasure. They find the buttons by name under the frame's parent and keep the current one in
 * LevelObj. Many steps differ between the road, themes and event maps, so a change has to be
 * checked for all three.
 */
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>How the frame goes on to a newly opened level, and where it stands on the maps of events.</summary>
public partial class EpisodeScreenFrameMove
{
    /// <summary>Settings key: 1 once the map has opened for the first time, 2 once the player goes on from there.</summary>
    internal const string IntroducedKey = "IntroAnimation";

    private const string Stars = "enable/star", Tag = "Content/user-tag";
    private const float StarsDelay = 1.5f, MarkTime = 2, BurstTime = 0.6f, MarkHeight = 70, TournamentPause = 3;

    private static bool IsEventMap => !GamePlayUI.IsOrdinaryLevel;

    private static bool IsOnRoad => !IsTheme && !IsEventMap;

    private static EpisodeLevelData Episode => Map!.EpisodeData;

    /// <summary>
    /// Null if the frame has no parent or the parent no such button; callers then stop early or
    /// leave out the walk.
    /// </summary>
    private SceneObject? Level(int number) => Object.Parent is { } levels ? levels.Find($"Level-{number}") : null;

    /// <summary>Its place beside the treasure at the end of a tournament.</summary>
    private SceneObject? Treasure() => Object.Parent is { } levels ? levels.Find("treasurePos") : null;

    /// <summary>Draws the stars of the level that has been won, goes on, and marks the new one.</summary>
    public IEnumerator<Wait> MoveToPath(int CurrentUnlockedLevel)
    {
        var profile = UserProfile.instance;
        if (IsOnRoad && profile.HardLevelDataFromList.Contains(UserProfile.LastUnlokedLevel)) isHardLevel = true;
        // The won level is the one before the newest: 5 gives 4, while 1 stays 1 because there is
        // no level 0.
        if (Level(Math.Max(CurrentUnlockedLevel - 1, 1)) is not { } won) yield break;
        LevelObj = won;
        StandOnCurve(won);
        // There is no earlier button to walk from, so the stars are drawn to the end and the
        // routine stops without a new mark.
        if (CurrentUnlockedLevel <= 1)
        {
            if (!IsOnRoad && !Episode._unlockLevel) won.ShowPart(Stars, true);
            yield return Wait.Seconds(StarsDelay);
            if (DrawStars(won) is { } drawn) yield return drawn;
            yield return StartRoutine(SetLevelUnlockParticle(won, false));
            yield break;
        }

        // Beyond level 2 the introduction is surely over, so the value is raised in time for the
        // check below.
        if (UserProfile.LastUnlokedLevel > 2) Settings.SetInt(IntroducedKey, 2);
        // With 1, the stars and the pause are left out this once; the value becomes 2 below, so
        // the next win has them.
        if (Settings.GetInt(IntroducedKey) >= 2)
        {
            yield return Wait.Seconds(0.2f);
            // Not waited for, unlike at level 1: the stars are drawn while the routine goes on.
            DrawStars(won);
            yield return StartRoutine(SetLevelUnlockParticle(won, false));
            var isShort = TournamentManager.Instance.CurrentActiveTournaments.Contains(TournamentTypes.Level_5) && UserProfile.Theme_LastUnlokedLevel < 5;
            if (StarTournamentTimerController.Instance.TournamentRemainingTime > 0 && !isShort) yield return Wait.Seconds(TournamentPause);
        }

        Settings.SetInt(IntroducedKey, 2);
        var target = Level(CurrentUnlockedLevel);
        // A duration of 2 gives 1.2 seconds, and one of 0.5 gives 0 instead of a negative wait. A
        // theme still moves for the full duration, so its new level is marked shortly before the
        // frame arrives.
        var time = Math.Max(duration - 0.8f, 0);
        if (target != null) GoOn(won, target, time);
        yield return Wait.Seconds(time);
        // If a whole episode is being unlocked, the new level gets no sound or mark here, and
        // LevelObj stays the won one.
        if (!Episode._unlockEpisode)
        {
            LevelObj = target;
            Object.audio_playOneShot(LevelUnlock2);
            yield return StartRoutine(SetLevelUnlockParticle(target, true));
        }

        CheckAndChangeTrophy();
        if (!IsEventMap && TrophyTournamentManager.IsOn) yield return Wait.Seconds(2);
    }

    /// <summary>
    /// An event map is tested first and walks straight to the button in the given time. A theme
    /// drives OnProgress over the full duration, and the road leaves the walk to Curvedpath, which
    /// has its own times.
    /// </summary>
    private void GoOn(SceneObject won, SceneObject target, float time)
    {
        if (IsEventMap)
        {
            ShowStars(won);
            WalkBeside(target, time);
            LeaveRoadFree(target, time);
        }
        else if (IsTheme) Object.DoValue(0, 1, duration, OnProgress).SetEase(easeType);
        else if (Curvedpath != null) Curvedpath.TransitObject(target, false);
        FaceButton(target);
    }

    /// <summary>
    /// The target is worked out in the scene and then converted, because the tween moves within the
    /// parent. The frame must have a parent; callers have found the place through it.
    /// </summary>
    private void WalkBeside(SceneObject place, float time) =>
        Object.DoLocalMove(Object.Parent!.ToLocal(place.Position with { Z = 0 } + BesideEventLevel(false)), time).SetEase(Ease.InOutSine);

    /// <summary>Places the frame without a way.</summary>
    public IEnumerator<Wait> SetPositionForFrame(int CurrentUnlockedLevel, bool setParticles)
    {
        var level = CurrentUnlockedLevel;
        if (IsTheme)
            level -= UserProfile.instance.AllEpisodeLastLevelDetails.Where(one => one._episodeNumber < Episode._currentEpisodeNumber).Sum(one => one._totalLevelsInEpisode);
        // Turns a number counted over all episodes into one within this episode: if the two before
        // have 10 and 15 levels, level 27 becomes 2.
        if (level == 1)
        {
            yield return StartRoutine(StandAtFirstLevel());
            yield break;
        }

        // While a level waits to be unlocked, only the first level is handled, above. Event maps
        // take their button from the theme's progress, not from the argument.
        if (Episode._unlockLevel || Level(IsEventMap ? UserProfile.Theme_LastUnlokedLevel : level) is not { } target) yield break;
        LevelObj = target;
        if (IsEventMap)
        {
            SetEventScale();
            Object.Position = target.Position + (isLevelTournamentRunning() ? Vector3.Zero : BesideEventLevel(true));
            LeaveRoadFree(target);
        }
        else if (IsTheme)
        {
            StandOnCurve(target);
            target.ShowPart(Stars, true);
        }
        else Place(target);

        // Not waited for, so this routine ends while the mark still plays.
        if (setParticles) StartRoutine(SetLevelUnlockParticle_Theme(target, true));
    }

    private IEnumerator<Wait> StandAtFirstLevel()
    {
        if (Level(1) is not { } first) yield break;
        LevelObj = first;
        if (IsTheme)
        {
            StandOnCurve(first);
            // If the level is only now being unlocked, the stars stay as they are, because
            // DrawStars brings them in below.
            if (!Episode._unlockLevel) first.ShowPart(Stars, true);
        }
        else
        {
            yield return Wait.Seconds(0.1f);
            Object.Position = first.Position;
            LeaveRoadFree(first);
        }

        yield return Wait.Seconds(0.5f);
        if (!Episode._unlockLevel) yield break;
        // DrawStars gives null when there is nothing to draw; otherwise the sound and the mark
        // wait until the stars are complete.
        if (DrawStars(first) is { } drawn) yield return drawn;
        Object.audio_playOneShot(LevelUnlock2);
        yield return StartRoutine(SetLevelUnlockParticle(first, true));
    }

    /// <summary>The last level of a tournament has been won: the frame goes to the treasure.</summary>
    public IEnumerator<Wait> OnEventComplete(int CurrentUnlockedLevel)
    {
        const float toTreasure = 0.5f;
        if (Level(CurrentUnlockedLevel) is not { } last) yield break;
        LevelObj = last;
        if (!TournamentManager.Instance.IsTournamentLevelRunning) Object.ShowPart(Tag, false);
        Object.LocalPosition = last.LocalPosition;
        // Hidden during the pause, so that DrawStars can then bring them in.
        last.ShowPart(Stars, false);
        yield return Wait.Seconds(StarsDelay);
        DrawStars(last);
        yield return StartRoutine(SetLevelUnlockParticle(last, false));
        Settings.SetInt(IntroducedKey, 2);
        if (Treasure() is { } treasure)
        {
            WalkBeside(treasure, toTreasure);
            MovePinAside(treasure, 0, toTreasure);
        }

        // The walk runs by itself; waiting just as long lets the caller go on when the frame has
        // arrived.
        yield return Wait.Seconds(toTreasure);
    }

    // ---- The level itself ----

    /// <summary>Marks a level as newly opened.</summary>
    public IEnumerator<Wait> SetLevelUnlockParticle(SceneObject? LevelToSetParticle, bool EnableLevelUnlockParticle)
    {
        if (!IsOnRoad)
        {
            yield return StartRoutine(SetLevelUnlockParticle_Theme(LevelToSetParticle, EnableLevelUnlockParticle));
            yield break;
        }

        if (LevelUnlockParticle != null)
        {
            // Switching it off first makes the effect start again if it was still on from an
            // earlier level.
            LevelUnlockParticle.SetActive(false);
            LevelUnlockParticle.SetActive(EnableLevelUnlockParticle);
            MarkLevel(LevelToSetParticle);
            // MarkLevel has just set the place anew from the button, so the height does not add up
            // from one level to the next.
            LevelUnlockParticle.LocalPosition += new Vector3(0, MarkHeight, 0);
        }

        if (LevelToSetParticle != null) LevelToSetParticle.ShowPart("txt-level", true);
        // Callers that wait are held for 2 seconds by a mark, but for only a frame when it is
        // switched off.
        yield return EnableLevelUnlockParticle ? Wait.Seconds(MarkTime) : Wait.Frame;
    }

    /// <summary>
    /// The form for themes and event maps: it shows the button's parts first and marks the level
    /// 0.2 seconds later. Without the flag or a particle it ends before the mark.
    /// </summary>
    public IEnumerator<Wait> SetLevelUnlockParticle_Theme(SceneObject? LevelToSetParticle, bool EnableLevelUnlockParticle)
    {
        // The new level has the colour of the next one, and the won one that of those before.
        if (EnableLevelUnlockParticle && Map!.isEventLevel && !Episode._isSpecialEpisode) Map.FillEvent();
        if (LevelToSetParticle != null)
        {
            LevelToSetParticle.ShowPart("enable", true);
            if (!IsEventMap) LevelToSetParticle.ShowPart("disable", true);
            LevelToSetParticle.ShowPart($"txt-level-{EpisodeScrollManager.NumberOf(LevelToSetParticle)}", true);
        }

        yield return Wait.Seconds(0.2f);
        if (!EnableLevelUnlockParticle || LevelUnlockParticle == null) yield break;
        MarkLevel(LevelToSetParticle);
        LevelUnlockParticle.SetActive(false);
        LevelUnlockParticle.SetActive(true);
        // The window of the next level would hide it.
        yield return Wait.Seconds(BurstTime);
    }

    private void MarkLevel(SceneObject? level)
    {
        // Without a level the mark stays where it was. Callers must have checked that the particle
        // exists.
        if (level != null) LevelUnlockParticle!.Position = level.Position with { Z = 0 };
    }

    private void StandOnCurve(SceneObject level)
    {
        // On the road, or at a level without a curve, the frame and the spline stay as they were.
        if (IsOnRoad || level.Get<BezierSpline>() is not { } curve) return;
        spline = curve;
        Object.Position = curve.GetPoint(0);
    }

    private static void ShowStars(SceneObject level)
    {
        if (level.Find(Stars) is not { } stars) return;
        // The size is reset too, so that stars left at another scale show in full.
        stars.LocalScale = Vector3.One;
        stars.SetActive(true);
    }

    /// <summary>
    /// Starts the drawing on the parent's EpisodeStarAnim and returns the routine, so that callers
    /// may wait for it or let it run. Null means that the drawer or the place is missing. The road
    /// passes the button itself, other maps its star part, which is first set back to the recorded
    /// stars.
    /// </summary>
    private Routine? DrawStars(SceneObject level)
    {
        var drawer = Object.Parent is { } levels ? levels.Get<EpisodeStarAnim>() : null;
        var place = IsOnRoad ? level : level.Find(Stars);
        // The button still shows what it had before the win.
        if (!IsOnRoad && place != null && UserProfile.instance.GetLevelData(EpisodeScrollManager.NumberOf(level), UserProfile.RunningEvent) is { } record)
            EpisodeScreenManager.SetStars(place, record.LevelStar);
        return drawer == null || place == null ? null : drawer.StartRoutine(nameof(EpisodeStarAnim.StartStarAnimation), place);
    }
}
