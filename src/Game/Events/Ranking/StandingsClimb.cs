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

    private StandingsList list = null!;

    private SceneObject Own => list.PlayerRow!;

    /// <summary>To be called once the list has been filled. Without an old place in it, nothing moves.</summary>
    public void Play(int oldRank, int newRank)
    {
        list = Object.Require<StandingsList>();
        var rows = Rows;
        if (list.PlayerRow is not { ActiveSelf: true } || Scroll == null)
            return;
        var isOldInList = oldRank >= 1 && oldRank <= rows.Count;
        if (isOldInList && newRank >= 1 && newRank != oldRank)
            StartRoutine(Move(rows, oldRank - 1, newRank - 1));
    }

    private List<SceneObject> Rows => Own.Parent!.Children.Where(row => row.ActiveSelf).ToList();

    /// <param name="rows">As they have been filled: the player's stands at its new place already.</param>
    /// <param name="from">The old place, counted from 0.</param>
    /// <param name="to">The new one.</param>
    private IEnumerator<Wait> Move(List<SceneObject> rows, int from, int to)
    {
        var (own, content) = (Own, Own.Parent!);
        var layout = content.Require<VerticalLayout>();
        own.SiblingIndex = rows[from].SiblingIndex;
        StandingsList.ShowBadge(own, from + 1);
        Scroll!.Enabled = false;
        list.BeginMoving();
        yield return Wait.Frame;
        yield return Wait.Frame;
        ScrollTo(own);
        yield return Wait.Seconds(StartDelay);

        var aboveOthers = own.GetOrAdd<SortingGroup>();
        aboveOthers.SortingOrder = 1;
        // Upwards, to a better place, is -1.
        var way = Math.Sign(to - from);
        var landsAtEachStep = Math.Abs(to - from) < LongWay;
        for (var i = from; i != to; i += way)
        {
            var next = i + way;
            var other = Rows[next];
            // While the row passes another one, its badge shows the better of the two places.
            var betterPlace = Math.Min(i, next);
            StandingsList.ShowBadge(own, betterPlace + 1);
            var isFirstStep = i == from;
            var isLastStep = next == to;
            if (isFirstStep || landsAtEachStep)
                own.DoScale(LiftedScale, StepTime / 2);
            if (isLastStep || landsAtEachStep)
                own.DoScale(Vector3.One, StepTime / 2).SetDelay(StepTime / 2);
            ScrollTo(other);
            if (way < 0)
                Object.PlaySound(StepUpSound);
            layout.Enabled = false;
            MoveToEachOther(own, other);
            yield return Wait.Seconds(StepTime);
            own.SiblingIndex = other.SiblingIndex;
            layout.Enabled = true;
            if (landsAtEachStep)
                yield return Wait.Seconds(Pause);
        }

        Destroy(aboveOthers);
        StandingsList.ShowBadge(own, to + 1);
        Scroll.Enabled = true;
        list.EndMoving();
        var hasFallen = way > 0;
        if (hasFallen)
            yield break;
        yield return Wait.Seconds(WinDelay);
        Cheer(isAmongFirst: to < 3);
    }

    private void MoveToEachOther(SceneObject row, SceneObject other)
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
        var content = Own.Parent!;
        var (height, view) = (content.Rect!.Size.Y, content.Parent!.Rect!.Size.Y);
        var place = content.Rect.Min.Y + height - row.LocalPosition.Y - view / 2;
        content.DoAnchorPosY(Math.Clamp(place, 0, Math.Max(height - view, 0)), StepTime).SetEase(Ease.Linear);
    }
}
