using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Locker cakes stand under glass. The first hit breaks the glass, the second one sends the cake to its goal. An opened
/// one is a kind of its own, which can be swapped, too.
/// </summary>
public sealed class LockerCakes : BoardThing
{
    private LockerCakeFlight LockerCakeFlight => field ??= Create<LockerCakeFlight>();

    /// <summary>The figure of a cake and its glass.</summary>
    private const string FigureName = "Locker_Cake";

    // Stars follow from this: "LevelWorkshop --tune" finds them anew.
    private const int PointsForGlassByMatch = 150,
        PointsForGlassByBlast = 300,
        PointsForCake = 500;

    /// <summary>Of many breaking glasses in a move, only so many are heard.</summary>
    private const int MostHeardInMove = 2;

    [PerMove]
    private int openedInMove;

    private readonly OrderTally collectedLockerCakes = new();

    private void Make(SceneObject piece)
    {
        ReplacePicture(piece, "GamePlay/LockerCake", FigureName, Vector3.Zero);
        piece.PreventSweetMatches("Locker");
        piece.SetKind(PieceKind.LockerCake);
    }

    private void BreakGlass(SceneObject piece, bool fromMatch)
    {
        piece.SetKind(PieceKind.OpenedLockerCake);
        AddPoints(fromMatch ? PointsForGlassByMatch : PointsForGlassByBlast);
        openedInMove++;
        if (openedInMove <= MostHeardInMove)
            PlaySound(BoardClips.Instance.LockerCakeBreak);
        var look = piece.Find(FigureName);
        if (look == null)
            return;
        if (look.Get<Visual>() is { } glass)
            glass.Enabled = false;
        foreach (var part in (string[])["locker_object", "Cake"])
            look.ShowPart(part, true);
    }

    private void CollectCake(Cell cell, SceneObject piece)
    {
        AddPoints(PointsForCake);
        if (IsOrdered(OrderId.LockerCake))
        {
            collectedLockerCakes.Count++;
            if (piece.Find(FigureName) is { } cake)
                LockerCakeFlight.Send(cake, cell);
        }

        ClearCell(cell, piece, shrinks: false);
    }

    // ---- Their rules, for the board and its levels ----

    /// <summary>What the glass doesn't change.</summary>
    private const Trait TraitsOfBoth =
        ClearedByBlasts
        | ClearedByTwoBombs
        | HitOnItsCell
        | HitAcrossStick
        | ShieldedBySticks
        | BlocksWebs
        | BlocksFrogs
        | BlocksStones;

    internal static ThingRules Rules =>
        new(TraitsOfBoth | NeverFalls | ResistsBlastWaves | BlocksIceBags | BlocksCandyBags)
        {
            Hit = AtOnce((board, hit) => board.LockerCakes.BreakGlass(hit.Piece, fromMatch: false)),
            Reaction = AtOnce((board, hit) => board.LockerCakes.BreakGlass(hit.Piece, fromMatch: true)),
            Forms = [new(LevelId.LockerCake, "lockerCake", at => at.Board.LockerCakes.Make(at.Piece))],
            Orders =
            [
                new(OrderId.LockerCake, "Obj_LockerCake", board => board.LockerCakes.collectedLockerCakes)
                {
                    RocketTargetKind = PieceKind.OpenedLockerCake,
                    CountPlaced = level => level.CountThings(LevelId.LockerCake),
                },
            ],
        };

    internal static ThingRules OpenedRules =>
        new(TraitsOfBoth | Swappable | MatchedAfterSwap | PlainForBlasts)
        {
            HitAnywhere = AtOnce((board, hit) => board.LockerCakes.CollectCake(hit.Cell, hit.Piece)),
        };
}
