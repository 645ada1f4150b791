using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Moves the player's pin over the five or ten levels of a tournament, and shows the stars of those that have been won.
/// </summary>
public sealed class TournamentPin : Component
{
    /// <summary>Seconds in which the player sees a level that is drawn anew, before anything else happens.</summary>
    internal const float TimeToSeeLevel = 0.2f;

    /// <summary>From a level button to the pin that has walked there, in units of the scene.</summary>
    internal static readonly Vector3 AboveLevel = new(0, 0.1f, 0);

    private PlayerPin Pin => Object.Require<PlayerPin>();

    private TournamentPinLayout Fitting => Object.Require<TournamentPinLayout>();

    private PinCelebration Celebration => Object.Require<PinCelebration>();

    // ---- Without a way ----

    /// <summary>Puts the pin at the newest level at once, and celebrates that level unless it is the first.</summary>
    public IEnumerator<Wait> PlaceAt(int newestLevel)
    {
        const float groundDelay = 0.1f;
        if (Pin.FindLevelButton(newestLevel) is not { } level)
            yield break;
        var isFirst = newestLevel == 1;
        // The player may have just come to this map. A moment later its ground lies where the window has room for it.
        if (isFirst)
            yield return Wait.Seconds(groundDelay);

        Fitting.SetTournamentScale();
        Object.LocalPosition = level.LocalPosition;
        Fitting.LeanAwayFromRoad(level);
        if (!isFirst)
            StartRoutine(Celebration.CelebrateInEvent(level));
    }

    // ---- To the next level ----

    /// <summary>A level has been won: draws its stars, walks to the next one, and opens that.</summary>
    /// <param name="newestLevel">The level to open.</param>
    public IEnumerator<Wait> WalkToNextLevel(int newestLevel)
    {
        const float time = 0.4f;
        if (Pin.FindLevelButton(newestLevel - 1) is not { } won || Pin.FindLevelButton(newestLevel) is not { } next)
            yield break;
        yield return Wait.Seconds(TimeToSeeLevel);
        StartRoutine(GrowingStars.ShowWonLevel(won));
        yield return Wait.Seconds(TimeToSeeLevel);

        Fitting.LeanAwayFromRoad(next, time);
        yield return GlideTo(next, time);
        Object.PlaySound(Pin.LevelUnlockSound);
        yield return StartRoutine(Celebration.CelebrateInEvent(next));
        Pin.Crown.ShowChange();
    }

    // ---- To the treasure ----

    /// <summary>The last level of the tournament has been won: draws its stars, and goes on to the treasure.</summary>
    public IEnumerator<Wait> WalkToTreasure(int lastLevel)
    {
        const float starsDelay = 1.5f,
            time = 0.5f;
        if (Pin.FindLevelButton(lastLevel) is not { } last)
            yield break;
        Object.LocalPosition = last.LocalPosition;
        last.ShowPart(GrowingStars.Container, false);
        yield return Wait.Seconds(starsDelay);
        StartRoutine(GrowingStars.ShowWonLevel(last));
        yield return Wait.Seconds(TimeToSeeLevel);

        if (Pin.TreasurePlace is not { } treasure)
            yield break;
        Fitting.StandUpright(treasure, time);
        yield return GlideTo(treasure, time);
    }

    // ---- What both ways have in common ----

    /// <returns>Until the pin has arrived.</returns>
    private Wait GlideTo(SceneObject place, float time)
    {
        var target = place.Position with { Z = 0 } + AboveLevel;
        Object.DoLocalMove(Object.Parent!.ToLocal(target), time).SetEase(Ease.InOutSine);
        return Wait.Seconds(time);
    }
}
