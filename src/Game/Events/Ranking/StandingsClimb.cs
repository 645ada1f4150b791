using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Takes the player's row from the place where it was seen last to its new one, step by step. Stands beside a list without a podium.</summary>
public sealed class StandingsClimb : Component
{
    private const float Pause = 0.1f, WinDelay = 0.5f;

    /// <summary>Over fewer places each step is a jump of its own.</summary>
    private const int LongWay = 5;

    private static readonly Vector3 Lifted = new(1.05f, 1.15f, 1);

    public ScrollView? Scroll;

    /// <summary>Shown when the player has come among the first three.</summary>
    public SceneObject? Confetti;

    /// <summary>Seconds before the first step, and for each.</summary>
    public float StartDelay = 2, StepTime = 0.2f;

    [Names(NameOf.Sound)]
    public string StepUpSound = "", WinSound = "", NormalSound = "";

    private StandingsList list = null!;

    private SceneObject Own => list.PlayerRow!;

    /// <summary>The list has been filled. Old places that it does not have are passed over.</summary>
    public void Play(int oldRank, int newRank)
    {
        list = Object.Require<StandingsList>();
        var rows = Rows;
        if (list.PlayerRow is not { ActiveSelf: true } || Scroll == null) return;
        if (oldRank != newRank && oldRank >= 1 && oldRank <= rows.Count && newRank >= 1) StartRoutine(Move(rows, oldRank - 1, newRank - 1));
    }

    private List<SceneObject> Rows => Own.Parent!.Children.Where(row => row.ActiveSelf).ToList();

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

        var above = own.GetOrAdd<SortingGroup>();
        above.SortingOrder = 1;
        var (way, steps) = (Math.Sign(to - from), Math.Abs(to - from));
        for (var i = from; i != to; i += way)
        {
            var other = Rows[i + way];
            StandingsList.ShowBadge(own, way < 0 ? i : i + 1);
            if (i == from || steps < LongWay) own.DoScale(Lifted, StepTime / 2);
            if (i + way == to || steps < LongWay) own.DoScale(Vector3.One, StepTime / 2).SetDelay(StepTime / 2);
            ScrollTo(other);
            if (way < 0) Object.PlaySound(StepUpSound);
            layout.Enabled = false;
            var (ownPlace, otherPlace) = (own.AnchoredPosition, other.AnchoredPosition);
            own.DoAnchorPos(otherPlace, StepTime).SetEase(Ease.Linear);
            other.DoAnchorPos(ownPlace, StepTime).SetEase(Ease.Linear);
            yield return Wait.Seconds(StepTime);
            own.SiblingIndex = other.SiblingIndex;
            layout.Enabled = true;
            if (steps < LongWay) yield return Wait.Seconds(Pause);
        }

        Destroy(above);
        StandingsList.ShowBadge(own, to + 1);
        Scroll.Enabled = true;
        list.EndMoving();
        if (way > 0) yield break;
        yield return Wait.Seconds(WinDelay);
        var isAmongFirst = to < 3;
        Object.PlaySound(isAmongFirst ? WinSound : NormalSound);
        if (isAmongFirst && Confetti != null) Confetti.SetActive(true);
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
