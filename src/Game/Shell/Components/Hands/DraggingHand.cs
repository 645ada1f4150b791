using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Hangs a hand on an object and shows over and over where the player can drag that. There is one such hand at a time:
/// as long as it is there, a new one destroys itself.
/// </summary>
public sealed class DraggingHand : Component
{
    /// <summary>
    /// The hand's template is as large as an interface element. Objects of the board have units of their own.
    /// </summary>
    private const float ScaleOnBoard = 0.01136f;

    /// <summary>Seconds for which the hand presses before it moves, and for which it then drags.</summary>
    private const float PressTime = 0.2f,
        DragTime = 0.5f;

    /// <summary>Seconds for which the hand still presses after a drag, and then rests before it goes back.</summary>
    private const float HoldTime = 0.1f,
        RestTime = 0.5f;

    /// <summary>Seconds of the way back, and from there to the next drag.</summary>
    private const float ReturnTime = 0.3f,
        NextDelay = 0.5f;

    /// <summary>The one that is shown; null or destroyed if there is none.</summary>
    private static DraggingHand? present;

    /// <summary>The hand while it presses.</summary>
    public string HandDownSprite = "";

    protected override void OnCreate()
    {
        if (present != null && present != this)
            Destroy(Object);
        else
            present = this;
    }

    /// <summary>Shows how to drag a piece, until the hand is destroyed.</summary>
    /// <param name="way">From the piece's place, in its own units.</param>
    public void ShowDrag(SceneObject piece, Vector2 way)
    {
        AttachTo(piece);
        HandPictures.Prepare(Object, HandDownSprite);
        StartRoutine(DragOverAndOver(way));
    }

    /// <summary>Only points at a piece, and goes after some seconds.</summary>
    public void PointAt(SceneObject piece, float removeTime)
    {
        AttachTo(piece);
        CallLater(nameof(DestroyHand), removeTime);
    }

    private IEnumerator<Wait> DragOverAndOver(Vector2 way)
    {
        while (true)
        {
            HandPictures.SetPressed(Object, pressed: true);
            Move(way, DragTime, delay: PressTime);
            yield return Wait.Seconds(PressTime + DragTime + HoldTime);

            HandPictures.SetPressed(Object, pressed: false);
            yield return Wait.Seconds(RestTime);

            Move(Vector2.Zero, ReturnTime);
            yield return Wait.Seconds(ReturnTime + NextDelay);
        }
    }

    /// <param name="to">From the piece's place, in its own units.</param>
    private void Move(Vector2 to, float time, float delay = 0) =>
        Tween.MoveTo(
            Object,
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

    private void DestroyHand() => Destroy(Object);

    private void AttachTo(SceneObject piece)
    {
        Object.SetActive(true);
        Object.SetParent(piece);
        Object.AnchoredPosition3 = Vector3.Zero;
        Object.LocalScale = new Vector3(ScaleOnBoard);
        Object.LocalAngle = 0;
    }
}
