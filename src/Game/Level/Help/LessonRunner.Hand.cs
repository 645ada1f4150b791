using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The hand of a lesson. It comes out of the text box, and shows the player which sweet to drag, or what to tap.
/// </summary>
public partial class LessonRunner
{
    /// <summary>Sorting order of the hand: above the text and the bright sweets.</summary>
    private const int HandOrder = 2;

    /// <summary>
    /// Seconds until the hand appears, for which it rests after each drag or tap, and for which it presses on something
    /// that it taps.
    /// </summary>
    private const float HandDelay = 0.3f,
        HandRest = 0.5f,
        PressTime = 0.35f;

    internal SceneObject? Hand { get; private set; }

    /// <summary>The sweet that the hand drags.</summary>
    private SceneObject? draggedPiece;

    /// <summary>The hand drags downwards, not to the right.</summary>
    private bool isVertical;

    /// <summary>How far the hand drags a sweet, in the measure of the board.</summary>
    private Vector2 DragWay => isVertical ? new Vector2(0, -0.75f) : new Vector2(0.75f, 0.3f);

    /// <param name="target">The hand moves with this object; null leaves it where it is.</param>
    private void AttachHand(SceneObject hand, SceneObject? target, Vector3 offset)
    {
        hand.SetActive(true);
        HandPictures.Prepare(hand, textBox == null ? "" : textBox.Require<LessonTextBox>().HandDownSprite);
        if (target != null)
            hand.SetParent(target);
        hand.AnchoredPosition3 = offset;
        hand.GetOrAdd<SortingGroup>().SortingOrder = HandOrder;
        hand.SetLayer(SceneLayers.Lifted, withChildren: true);
    }

    // ---- It drags a sweet ----

    /// <param name="cells">The cells of a swap. The hand drags the first sweet towards the second.</param>
    private void ChooseDrag(List<Cell> cells)
    {
        if (cells.Count == 0 || cells[0].Piece == null)
            return;
        draggedPiece = cells[0].Piece;
        isVertical = cells.Count > 1 && (cells[1] == cells[0].Up || cells[1] == cells[0].Down);
    }

    /// <summary>Lets the hand show the swap, again and again.</summary>
    public IEnumerator<Wait> ShowHand()
    {
        yield return Wait.Seconds(HandDelay);
        if (Hand == null)
            yield break;
        AttachHand(Hand, draggedPiece, new Vector3(0, isVertical ? 0 : 0.3f, 0));
        Hand.LocalAngle = 0;
        if (isVertical)
            HandPictures.Lean(Hand);
        DragWithHand();
    }

    public void DragWithHand()
    {
        if (Hand == null)
            return;
        HandPictures.Press(Hand, true);
        Tween.MoveTo(Hand, HandPictures.Drag(DragWay, Object, Hand.LocalPosition));
    }

    /// <summary>
    /// The hand has shown the swap: goes back to where it began. <see cref="HandPictures.Drag"/> calls this by its
    /// name.
    /// </summary>
    public IEnumerator<Wait> ReturnHand(Vector3 startPosition)
    {
        const float timeUntilRelease = 0.1f,
            returnTime = 0.3f;
        yield return Wait.Seconds(timeUntilRelease);
        if (Hand == null)
            yield break;
        HandPictures.Press(Hand, false);
        yield return Wait.Seconds(HandRest);
        if (Hand == null)
            yield break;
        Tween.MoveTo(
            Hand,
            new TweenArgs
            {
                X = startPosition.X,
                Y = startPosition.Y,
                IsLocal = true,
                Time = returnTime,
                Ease = Ease.Linear,
            }
        );
        yield return Wait.Seconds(returnTime);
        CallLater(nameof(DragWithHand), HandRest);
    }

    // ---- It taps on something ----

    /// <summary>Lets the hand tap on an object, again and again.</summary>
    private void PointAt(SceneObject target, Vector3 offset = default)
    {
        if (Hand == null)
            return;
        AttachHand(Hand, target, offset);
        StopRoutine(nameof(TapWithHand));
        StartRoutine(nameof(TapWithHand));
    }

    public IEnumerator<Wait> TapWithHand()
    {
        while (Hand != null)
        {
            HandPictures.Press(Hand, true);
            yield return Wait.Seconds(PressTime);
            if (Hand == null)
                yield break;
            HandPictures.Press(Hand, false);
            yield return Wait.Seconds(HandRest);
        }
    }

    private void RemoveHand()
    {
        if (Hand != null)
            Destroy(Hand);
    }
}
