using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Moves the player's row in a list from their old place to the new one, past one row after the other. Stands beside a
/// <see cref="StandingsList"/> without a podium.
/// </summary>
public sealed class StandingsClimb : Component
{
    private const float Pause = 0.1f,
        WinDelay = 0.5f;

    /// <summary>
    /// Over fewer places the row is lifted and set down at each step; over so many or more it stays lifted on the whole
    /// way.
    /// </summary>
    private const int LongWay = 5;

    private static readonly Vector3 LiftedScale = new(1.05f, 1.15f, 1);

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
        var own = OwnRow;
        // The list has been filled with the row at its new place.
        own.SiblingIndex = Rows[oldRank - 1].SiblingIndex;
        StandingsList.ShowBadge(own, oldRank);
        scroll.Enabled = false;
        List.BeginMoving();
        yield return Wait.Frame;
        yield return Wait.Frame;
        ScrollTo(own);
        yield return Wait.Seconds(StartDelay);

        var aboveOthers = own.GetOrAdd<SortingGroup>();
        aboveOthers.SortingOrder = 1;
        var layout = own.Parent!.Require<VerticalLayout>();
        var isRising = newRank < oldRank;
        var landsAtEachStep = Math.Abs(newRank - oldRank) < LongWay;
        var rank = oldRank;
        while (rank != newRank)
        {
            var nextRank = isRising ? rank - 1 : rank + 1;
            var other = Rows[nextRank - 1];
            // While the row passes another one, its badge shows the better of the two ranks.
            StandingsList.ShowBadge(own, Math.Min(rank, nextRank));
            if (landsAtEachStep || rank == oldRank)
                own.DoScale(LiftedScale, StepTime / 2);
            if (landsAtEachStep || nextRank == newRank)
                own.DoScale(Vector3.One, StepTime / 2).SetDelay(StepTime / 2);
            ScrollTo(other);
            if (isRising)
                Object.PlaySound(StepUpSound);

            // The layout would put both rows back at once.
            layout.Enabled = false;
            ChangePlaces(own, other);
            yield return Wait.Seconds(StepTime);
            own.SiblingIndex = other.SiblingIndex;
            layout.Enabled = true;
            rank = nextRank;
            if (landsAtEachStep)
                yield return Wait.Seconds(Pause);
        }

        Destroy(aboveOthers);
        StandingsList.ShowBadge(own, newRank);
        scroll.Enabled = true;
        List.EndMoving();
        if (!isRising)
            yield break;
        yield return Wait.Seconds(WinDelay);
        Cheer(isAmongFirst: newRank <= 3);
    }

    private void ChangePlaces(SceneObject row, SceneObject other)
    {
        var (rowPlace, otherPlace) = (row.AnchoredPosition, other.AnchoredPosition);
        row.DoAnchorPos(otherPlace, StepTime).SetEase(Ease.Linear);
        other.DoAnchorPos(rowPlace, StepTime).SetEase(Ease.Linear);
    }

    private void Cheer(bool isAmongFirst)
    {
        Object.PlaySound(isAmongFirst ? WinSound : NormalSound);
        if (isAmongFirst && Confetti != null)
            Confetti.SetActive(true);
    }

    /// <summary>Brings a row into the middle, as far as the list goes.</summary>
    private void ScrollTo(SceneObject row)
    {
        var content = row.Parent!;
        var contentHeight = content.Rect!.Size.Y;
        var visibleHeight = content.Parent!.Rect!.Size.Y;
        var belowTop = content.Rect.Min.Y + contentHeight - row.LocalPosition.Y;
        var farthest = Math.Max(contentHeight - visibleHeight, 0);
        content.DoAnchorPosY(Math.Clamp(belowTop - visibleHeight / 2, 0, farthest), StepTime).SetEase(Ease.Linear);
    }
}
