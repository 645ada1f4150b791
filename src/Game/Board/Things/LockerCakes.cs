using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Locker cakes stand under glass. The first hit breaks the glass, the second one sends the cake to its goal. An opened
/// one is a kind of its own, which can be swapped, too.
/// </summary>
public sealed class LockerCakes : ThingOnBoard
{
    internal static ThingRules Row =>
        new(
            TakenByBlasts
                | ClearedByTwoBombs
                | Stays
                | Heavy
                | BlocksIceBags
                | HitOnItsCell
                | HitAcrossStick
                | HitUnderCovers
                | BlocksCandyBags
                | KeepsWebsOff
                | KeepsFrogsOff
                | KeepsStonesOff
        )
        {
            Hit = AtOnce((board, hit) => board.LockerCakes.Open(hit.Piece, fromMatch: false)),
            HitBeside = AtOnce((board, hit) => board.LockerCakes.Open(hit.Piece, fromMatch: true)),
            Forms = [new(LevelId.LockerCake, "lockerCake", at => at.Board.LockerCakes.Make(at.Piece))],
            Orders =
            [
                new(OrderId.LockerCake, "Obj_LockerCake", board => board.LockerCakes.collectedLockerCakes)
                {
                    RocketsSeek = PieceKind.OpenedLockerCake,
                    Placed = level => level.CountThings(LevelId.LockerCake),
                },
            ],
        };

    internal static ThingRules OpenedRow =>
        new(
            Swappable
                | MatchedAfterSwap
                | PlainForBlasts
                | TakenByBlasts
                | ClearedByTwoBombs
                | HitOnItsCell
                | HitAcrossStick
                | HitUnderCovers
                | KeepsWebsOff
                | KeepsFrogsOff
                | KeepsStonesOff
        )
        {
            HitAnywhere = AtOnce((board, hit) => board.LockerCakes.Take(hit.Cell, hit.Piece)),
        };

    /// <summary>The figure of a cake and its glass.</summary>
    private const string Look = "Locker_Cake";

    /// <summary>In one move, the first two breaking glasses and the first three flying cakes are heard.</summary>
    [PerMove]
    private int openedInMove,
        collectedInMove;

    private readonly OrderTally collectedLockerCakes = new();

    private void Make(SceneObject piece)
    {
        Dress(piece, "GamePlay/LockerCake", Look, Vector3.Zero);
        piece.Name += ",Locker";
        piece.SetKind(PieceKind.LockerCake);
    }

    private void Open(SceneObject piece, bool fromMatch)
    {
        piece.SetKind(PieceKind.OpenedLockerCake);
        AddPoints(fromMatch ? 150 : 300);
        if (++openedInMove <= 2)
            StartClip(BoardClips.Instance.CakeBoxBreak);
        var look = piece.Find(Look);
        if (look == null)
            return;
        if (look.Get<Visual>() is { } glass)
            glass.Enabled = false;
        foreach (var part in (string[])["locker_object", "Cake"])
            look.ShowPart(part, true);
    }

    private void Take(Cell cell, SceneObject piece)
    {
        AddPoints(500);
        if (IsOrdered(OrderId.LockerCake))
        {
            collectedLockerCakes.Count++;
            SendCake(cell, piece);
        }

        ClearCell(cell, piece, shrinks: false);
    }

    /// <summary>The cake jumps up and flies to its goal. Of several at once, each starts a little later.</summary>
    private void SendCake(Cell cell, SceneObject piece)
    {
        var cake = piece.Find(Look);
        if (cake == null || IconOf(OrderId.LockerCake) is not { } icon)
            return;
        cake.SetParent(Object);
        cake.SetLayer(FlightLayer, withChildren: true);
        cake.Name = "flying cake";
        cake.Position = cell.Tile.Position - new Vector3(0, 0, 3);
        if (++collectedInMove <= 3)
            StartClip(BoardClips.Instance.CakeCollect);

        const float jumpTime = 0.2f;
        cake.DoMoveY(cake.Position.Y + 0.3f, jumpTime).SetEase(Ease.OutSine);
        cake.DoScale(1.3f, jumpTime).SetEase(Ease.OutSine).OnComplete(() => FlyToGoal(cake, icon));
    }

    private void FlyToGoal(SceneObject cake, SceneObject icon)
    {
        const float time = 0.7f;
        var place = Board.FlightTimes.NextInLine();
        cake.DoScale(1, time).SetDelay(place * 0.02f).SetEase(Ease.Linear);
        cake.DoPath(GoalPaths.WideSwingTo(icon, cake.Position, 0.38f), time)
            .SetDelay(place * 0.05f)
            .SetEase(Ease.OutSine)
            .OnComplete(() => CollectCake(new FlightArrival(cake, icon)));
    }

    private void CollectCake(FlightArrival arrival)
    {
        GoalFlights.ShowArrival(arrival, "grow");
        Destroy(arrival.FlyingCopy);
    }
}
