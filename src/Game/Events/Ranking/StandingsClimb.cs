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
    private const int LongWay = 5;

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

    /// <summary>The player's row. <see cref="Play"/> does nothing without one.</summary>
    private SceneObject OwnRow => List.PlayerRow!;

    /// <summary>The rows of all players, from the top.</summary>
    private List<SceneObject> Rows => OwnRow.Parent!.Children.Where(row => row.ActiveSelf).ToList();

    /// <summary>To be called once the list has been filled. Without an old rank in it, nothing moves.</summary>
    public void Play(int oldRank, int newRank)
    {
        if (List.PlayerRow is not { ActiveSelf: true } || Scroll == null)
            return;
        var isOldInList = oldRank >= 1 && oldRank <= Rows.Count;
        if (isOldInList && newRank >= 1 && newRank != oldRank)
            StartRoutine(Move(Scroll, oldRank, newRank));
    }

    private IEnumerator<Wait> Move(ScrollView scroll, int oldRank, int newRank)
    {
        PutBackTo(oldRank);
        scroll.Enabled = false;
        List.BeginMoving();
        // By then the layout has put the row at its old place.
        yield return Wait.Frame;
        yield return Wait.Frame;
        RowCentring.GlideTo(OwnRow, StepTime);
        yield return Wait.Seconds(StartDelay);

        var aboveOthers = OwnRow.GetOrAdd<SortingGroup>();
        aboveOthers.SortingOrder = 1;
        var swap = new RowSwap(OwnRow, StepTime);
        var isLongWay = Math.Abs(newRank - oldRank) >= LongWay;
        var direction = Math.Sign(newRank - oldRank);
        for (var rank = oldRank; rank != newRank; rank += direction)
        {
            var nextRank = rank + direction;
            var isFirstStep = rank == oldRank;
            var isLastStep = nextRank == newRank;
            if (isFirstStep || !isLongWay)
                swap.Lift();
            if (isLastStep || !isLongWay)
                swap.SetDown();

            var passed = Rows[nextRank - 1];
            ShowStep(passed, rank, nextRank);
            swap.Begin(passed);
            yield return Wait.Seconds(StepTime);
            swap.End(passed);
            if (!isLongWay)
                yield return Wait.Seconds(Pause);
        }

        Destroy(aboveOthers);
        RankBadge.Show(OwnRow, newRank);
        scroll.Enabled = true;
        List.EndMoving();

        var hasRisen = newRank < oldRank;
        if (!hasRisen)
            yield break;
        yield return Wait.Seconds(WinDelay);
        Cheer(isAmongFirst: newRank <= LastCheeredRank);
    }

    /// <summary>The list has been filled with the player's row at its new place.</summary>
    private void PutBackTo(int oldRank)
    {
        OwnRow.SiblingIndex = Rows[oldRank - 1].SiblingIndex;
        RankBadge.Show(OwnRow, oldRank);
    }

    private void ShowStep(SceneObject passed, int rank, int nextRank)
    {
        // While the row passes another one, its badge shows the better of the two ranks.
        RankBadge.Show(OwnRow, Math.Min(rank, nextRank));
        RowCentring.GlideTo(passed, StepTime);
        if (nextRank < rank)
            Object.PlaySound(StepUpSound);
    }

    private void Cheer(bool isAmongFirst)
    {
        Object.PlaySound(isAmongFirst ? WinSound : NormalSound);
        if (isAmongFirst && Confetti != null)
            Confetti.SetActive(true);
    }
}
