using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Turns the pages of <see cref="WonLevelGamesScreen"/>, which are its children: one every few seconds, to the last one
/// and back. The player may also drag to the page before or after.
/// </summary>
public sealed class OtherGamePages : Control
{
    /// <summary>As wide as a page is in the template TryOtherGameScreenLC.</summary>
    private const float PageWidth = 540;

    private const float Interval = 5,
        TurnTime = 0.5f;

    /// <summary>Seconds without input while a page turns.</summary>
    private const float TurnPause = 0.8f;

    public SceneObject? DotPanel;

    [Names(NameOf.Picture)]
    public string CurrentDot = "",
        OtherDot = "";

    /// <summary>How the pages turn by themselves: 1 to the next one, -1 to the one before.</summary>
    private int direction = 1;

    /// <summary>The place of the shown page; 0 is the first.</summary>
    public int CurrentPage { get; private set; }

    private int PageCount => Object.Children.Count(page => page.ActiveSelf);

    protected override void OnEnable() => CallLater(nameof(TurnPage), Interval);

    protected override void OnDisable() => CancelCalls();

    // ---- Dragging ----

    /// <summary>A press is left to the buttons on the pages.</summary>
    protected override bool TakesPress => false;

    protected override bool TakesDrag(Vector2 way) => MathF.Abs(way.X) > MathF.Abs(way.Y);

    /// <summary>
    /// The beginning of a drag turns the page. <see cref="TurnPause"/> keeps the rest of it from turning the next one.
    /// </summary>
    protected override void OnDrag(Touch touch)
    {
        if (!InputController.IsInputEnabled)
            return;
        var wayRight = touch.Position.X - touch.Start.X;
        if (wayRight > 0 && CurrentPage > 0)
            TurnBy(-1);
        else if (wayRight < 0 && CurrentPage < PageCount - 1)
            TurnBy(1);
    }

    // ---- Turning ----

    /// <summary>Called by the timer.</summary>
    public void TurnPage() => TurnBy(direction);

    /// <summary>Turns to another page, if there is one, and lets the timer begin anew in any case.</summary>
    /// <param name="step">1 for the next page, -1 for the one before.</param>
    private void TurnBy(int step)
    {
        CancelCalls(nameof(TurnPage));
        CallLater(nameof(TurnPage), Interval);
        var next = CurrentPage + step;
        if (next < 0 || next >= PageCount)
            return;
        InputController.Instance.DisableInputFor(TurnPause);
        CurrentPage = next;
        Object.DoAnchorPosX(-next * PageWidth, TurnTime).SetEase(Ease.Linear);
        CallLater(nameof(EndTurn), TurnTime);
    }

    public void EndTurn()
    {
        MarkDots();
        if (CurrentPage == PageCount - 1)
            direction = -1;
        if (CurrentPage == 0)
            direction = 1;
    }

    private void MarkDots()
    {
        for (var i = 0; i < DotPanel!.Children.Count; i++)
            DotPanel.Children[i].Require<ImageView>().Sprite = i == CurrentPage ? CurrentDot : OtherDot;
    }
}
