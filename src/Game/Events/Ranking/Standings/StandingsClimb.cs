using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Moves the player's row in a list from their old place to the new one, past one row after the other. Stands beside a
/// <see cref="StandingsList"/> without a podium.
/// </summary>
public sealed class StandingsClimb : Component
{
    /// <summary>Seconds between two steps, if the row is set down after each.</summary>
    private const float Pause = 0.1f;

    /// <summary>Seconds from the last step until the player is cheered.</summary>
    private const float WinDelay = 0.5f;

    /// <summary>
    /// If the row climbs or falls this many places or more, it stays lifted on the whole way. Over fewer places it is
    /// set down after each step.
    /// </summary>
    private const int LongClimb = 5;

    /// <summary>A player who climbs to this rank or a better one gets the confetti.</summary>
    private const int LastCheeredRank = 3;

    public ScrollView? Scroll;

    /// <summary>Shown when the player has come among the first three.</summary>
    public SceneObject? Confetti;

    /// <summary>Seconds before the first step.</summary>
    public float StartDelay = 2;

    /// <summary>Seconds for each step.</summary>
    public float StepTime = 0.2f;

    [Names(NameOf.Sound)]
    public string StepUpSound = "",
        WinSound = "",
        NormalSound = "";

    private StandingsList List => Object.Require<StandingsList>();

    /// <summary>To be called once the list has been filled. Without an old rank in it, nothing moves.</summary>
    public void Play(int oldRank, int newRank)
    {
        if (List.PlayerRow is not { ActiveSelf: true } ownRow || Scroll == null)
            return;
        var isOldInList = oldRank >= 1 && oldRank <= RowsAround(ownRow).Count;
        if (isOldInList && newRank >= 1 && newRank != oldRank)
            StartRoutine(Move(Scroll, ownRow, oldRank, newRank));
    }

    /// <summary>The rows of all players, from the top. Their order changes with each step.</summary>
    private static List<SceneObject> RowsAround(SceneObject playerRow) =>
        playerRow.Parent!.Children.Where(row => row.ActiveSelf).ToList();

    private IEnumerator<Wait> Move(ScrollView scroll, SceneObject playerRow, int oldRank, int newRank)
    {
        scroll.Enabled = false;
        List.StartMoving();
        yield return StartRoutine(ShowOldPlace(playerRow, oldRank));

        var aboveOthers = playerRow.GetOrAdd<SortingGroup>();
        aboveOthers.SortingOrder = 1;
        yield return StartRoutine(MovePastOthers(playerRow, oldRank, newRank));
        Destroy(aboveOthers);

        RankBadge.Show(playerRow, newRank);
        scroll.Enabled = true;
        List.EndMoving();

        var hasRisen = newRank < oldRank;
        if (!hasRisen)
            yield break;
        yield return Wait.Seconds(WinDelay);
        Cheer(isAmongFirst: newRank <= LastCheeredRank);
    }

    /// <summary>
    /// The list has been filled with the player's row at its new place: puts it back, and scrolls there.
    /// </summary>
    private IEnumerator<Wait> ShowOldPlace(SceneObject playerRow, int oldRank)
    {
        playerRow.SiblingIndex = RowsAround(playerRow)[oldRank - 1].SiblingIndex;
        RankBadge.Show(playerRow, oldRank);
        // After two frames the layout has put the row there.
        yield return Wait.Frame;
        yield return Wait.Frame;
        RowCentring.GlideTo(playerRow, StepTime);
        yield return Wait.Seconds(StartDelay);
    }

    private IEnumerator<Wait> MovePastOthers(SceneObject playerRow, int oldRank, int newRank)
    {
        var swap = new RowSwap(playerRow, StepTime);
        var staysLifted = Math.Abs(newRank - oldRank) >= LongClimb;
        var step = Math.Sign(newRank - oldRank);
        for (var rank = oldRank; rank != newRank; rank += step)
        {
            var nextRank = rank + step;
            var isFirstStep = rank == oldRank;
            var isLastStep = nextRank == newRank;
            var passed = RowsAround(playerRow)[nextRank - 1];
            RowCentring.GlideTo(passed, StepTime);
            // While the row passes another one, its badge shows the better of the two ranks.
            RankBadge.Show(playerRow, Math.Min(rank, nextRank));
            if (nextRank < rank)
                Object.PlaySound(StepUpSound);

            swap.Start(passed, isLifted: isFirstStep || !staysLifted, isSetDown: isLastStep || !staysLifted);
            yield return Wait.Seconds(StepTime);
            swap.End(passed);
            if (!staysLifted)
                yield return Wait.Seconds(Pause);
        }
    }

    private void Cheer(bool isAmongFirst)
    {
        Object.PlaySound(isAmongFirst ? WinSound : NormalSound);
        if (isAmongFirst && Confetti != null)
            Confetti.SetActive(true);
    }
}
