using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The hand of a lesson. It comes out of the text box, and shows the player again and again which sweet to drag, or
/// what to tap.
/// </summary>
internal sealed class LessonHand(LessonRunner runner)
{
    /// <summary>Sorting order of the hand: above the text and the bright sweets.</summary>
    private const int Order = 2;

    /// <summary>Seconds until the hand appears, and for which it rests after each drag or tap.</summary>
    private const float Delay = 0.3f,
        RestTime = 0.5f;

    /// <summary>The picture of the hand while it presses.</summary>
    private string pressingPicture = "";

    /// <summary>Taps, until the hand points at something else.</summary>
    private Routine? tapping;

    /// <summary>Null until the text box of a step has brought it.</summary>
    internal SceneObject? Object { get; private set; }

    /// <param name="textBox">Holds the hand, still hidden.</param>
    internal void FindIn(SceneObject textBox)
    {
        Object = textBox.Find("handParent");
        pressingPicture = textBox.Require<LessonTextBox>().HandDownSprite;
    }

    internal void Remove()
    {
        if (Object != null)
            EngineObject.Destroy(Object);
    }

    /// <param name="target">The hand moves with this object; null leaves it where it is.</param>
    private void Attach(SceneObject hand, SceneObject? target, Vector3 offset)
    {
        hand.SetActive(true);
        HandPictures.Prepare(hand, pressingPicture);
        if (target != null)
            hand.SetParent(target);
        hand.AnchoredPosition3 = offset;
        hand.GetOrAdd<SortingGroup>().SortingOrder = Order;
        hand.SetLayer(SceneLayers.Lifted, withChildren: true);
    }

    /// <summary>Does nothing if the lesson has removed the hand since it was moved last.</summary>
    private static void SetPressed(SceneObject hand, bool isPressed)
    {
        if (hand != null)
            HandPictures.SetPressed(hand, isPressed);
    }

    // ---- It drags a sweet ----

    /// <param name="cells">The cells of a swap. The hand drags the first sweet towards the second.</param>
    internal IEnumerator<Wait> ShowSwap(List<Cell> cells)
    {
        // In the measure of the board.
        const float dragLength = 0.75f,
            heightOnWayAside = 0.3f;
        var piece = cells.Count == 0 ? null : cells[0].Piece;
        var isVertical = piece != null && cells.Count > 1 && cells[1] == cells[0].Down;
        yield return Wait.Seconds(Delay);
        var hand = Object;
        if (hand == null)
            yield break;
        var height = isVertical ? 0 : heightOnWayAside;
        Attach(hand, piece, new Vector3(0, height, 0));
        hand.LocalAngle = 0;
        if (isVertical)
            HandPictures.Lean(hand);

        // The second cell lies below the first one, or to its right: LessonCells finds them in that order.
        var end = isVertical ? new Vector2(0, -dragLength) : new Vector2(dragLength, height);
        yield return runner.StartRoutine(Drag(hand, end));
    }

    private static IEnumerator<Wait> Drag(SceneObject hand, Vector2 end)
    {
        const float pressTime = 0.2f,
            dragTime = 0.5f,
            holdTime = 0.1f,
            returnTime = 0.3f;
        var start = hand.LocalPosition;
        while (hand != null)
        {
            SetPressed(hand, true);
            Move(hand, end, pressTime, dragTime);
            yield return Wait.Seconds(pressTime + dragTime + holdTime);
            SetPressed(hand, false);
            yield return Wait.Seconds(RestTime);
            Move(hand, new Vector2(start.X, start.Y), delay: 0, returnTime);
            yield return Wait.Seconds(returnTime + RestTime);
        }
    }

    private static void Move(SceneObject hand, Vector2 to, float delay, float time)
    {
        if (hand == null)
            return;
        Tween.MoveTo(
            hand,
            new TweenArgs
            {
                X = to.X,
                Y = to.Y,
                IsLocal = true,
                Delay = delay,
                Time = time,
                Ease = Ease.Linear,
            }
        );
    }

    // ---- It taps on something ----

    internal void PointAt(SceneObject target, Vector3 offset = default)
    {
        var hand = Object;
        if (hand == null)
            return;
        Attach(hand, target, offset);
        tapping?.Stop();
        tapping = runner.StartRoutine(Tap(hand));
    }

    private static IEnumerator<Wait> Tap(SceneObject hand)
    {
        const float pressTime = 0.35f;
        while (hand != null)
        {
            SetPressed(hand, true);
            yield return Wait.Seconds(pressTime);
            SetPressed(hand, false);
            yield return Wait.Seconds(RestTime);
        }
    }
}
