using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Leads a hand from one cell to another, over and over, also while the game's time stands still. Ends when the hand or
/// one of the cells is gone.
/// </summary>
public sealed class HandBetweenCells : Component
{
    /// <summary>Depth; less is nearer to the player.</summary>
    private const float InFrontOfBoard = -8;

    /// <summary>Seconds.</summary>
    private const float PauseBeforeDrag = 0.5f,
        DragTime = 1,
        ReleaseTime = 0.5f;

    public SceneObject? Hand,
        FromCell,
        ToCell;

    /// <summary>From the middle of a cell to the middle of the hand's picture, whose finger is at its edge.</summary>
    public Vector2 HandOffset;

    /// <summary>The hand's way after it has let go. It then begins anew at the first cell.</summary>
    public Vector2 ReleaseWay;

    /// <summary>Begins; the hand and both cells have to be set.</summary>
    public void StartDragging() => StartRoutine(Drag());

    public IEnumerator<Wait> Drag()
    {
        // Waits count the game's time. However slow it is, the player gets the whole pause; while it stands still there
        // is none, for it would never end.
        yield return Wait.Seconds(PauseBeforeDrag * Clock.TimeScale);
        if (Hand == null || FromCell == null || ToCell == null)
            yield break;
        Hand.LocalPosition = new Vector3(HandPlaceAt(FromCell), InFrontOfBoard);
        MoveHand(HandPlaceAt(ToCell), DragTime, next: nameof(Release));
    }

    public void Release()
    {
        if (Hand != null)
            MoveHand(Flat(Hand.LocalPosition) + ReleaseWay, ReleaseTime, next: nameof(Drag));
    }

    private Vector2 HandPlaceAt(SceneObject cell) => Flat(cell.LocalPosition) + HandOffset;

    private static Vector2 Flat(Vector3 place) => new(place.X, place.Y);

    /// <param name="next">The method that goes on when the hand is there.</param>
    private void MoveHand(Vector2 to, float time, string next) =>
        Tween.MoveTo(
            Hand!,
            new TweenArgs
            {
                X = to.X,
                Y = to.Y,
                IsLocal = true,
                Time = time,
                Ease = Ease.Linear,
                IgnoreTimeScale = true,
                OnComplete = next,
                OnCompleteTarget = Object,
            }
        );
}
