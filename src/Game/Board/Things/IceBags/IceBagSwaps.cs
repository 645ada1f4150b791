using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets one of the <see cref="IceBags"/> change places with another piece. <see cref="IceBagSteps"/> says when, and
/// with which.
/// </summary>
public sealed class IceBagSwaps : BoardThing
{
    /// <summary>The bag sinks to a lower cell, and what was there comes up behind it.</summary>
    internal IEnumerator<Wait> SwapDown(Cell start, Cell end)
    {
        const float sizeOfBag = 1.5f,
            sizeOfOther = 0.5f;
        var (bag, other) = (start.Piece!, end.Piece!);
        // The bag passes in front of the other piece.
        bag.Position -= new Vector3(0, 0, 0.1f);
        Tween.Stop(bag);
        Tween.Stop(other);
        yield return Wait.EndOfFrame;

        PulseScale(bag, sizeOfBag);
        PulseScale(other, sizeOfOther);
        DropBag(bag, end);
        Board.PieceMotion.Glide(other, start, Board.MoveTime);
        SwapPlaces(start, end);
        yield return Wait.Seconds(Board.MoveTime);
    }

    /// <summary>The bag draws back a little before it drops.</summary>
    private void DropBag(SceneObject bag, Cell target)
    {
        Tween
            .MoveTo(
                bag,
                new TweenArgs
                {
                    Position = target.Tile.LocalPosition,
                    Ease = Ease.InBack,
                    Time = Board.MoveTime,
                    IsLocal = true,
                }
            )
            .OnComplete(() => BounceBag(bag));
    }

    private void BounceBag(SceneObject bag)
    {
        Tween.Stop(bag);
        bag.LocalScale = Vector3.One;
        Tween.PunchScale(
            bag,
            new TweenArgs
            {
                X = 0.4f,
                Y = -0.15f,
                Time = 1,
            }
        );
    }

    private static void PulseScale(SceneObject moved, float scale) =>
        moved.DoScale(scale, 0.15f).OnComplete(() => moved.DoScale(1, 0.1f));

    private void SwapPlaces(Cell start, Cell end)
    {
        (start.Piece, end.Piece) = (end.Piece, start.Piece);
        // As wherever a piece arrives.
        end.Code = CellCode.Filled(end.Code);
        MarkChanged(start);
        MarkChanged(end);
    }

    /// <summary>
    /// The bag and what lies at the other end change places: each goes into its end of the teleport, and comes out of
    /// the other.
    /// </summary>
    internal IEnumerator<Wait> SwapThroughTeleport(Cell start, Cell end)
    {
        const float halfWay = 0.5f;
        var (bag, other) = (start.Piece!, end.Piece!);
        bag.DoMoveY(Teleports.MouthOf(start).Y, halfWay);
        other.DoMoveY(Teleports.MouthOf(end).Y, halfWay);
        yield return Wait.Seconds(halfWay);
        if (bag == null || other == null)
            yield break;
        (bag.Position, other.Position) = (other.Position, bag.Position);
        Board.PieceMotion.Glide(bag, end, halfWay);
        Board.PieceMotion.Glide(other, start, halfWay);
        SwapPlaces(start, end);
        yield return Wait.Seconds(halfWay);
    }
}
