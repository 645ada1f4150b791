using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Ovens open with one move and shut with the next. A hit takes the pie out of an open one, and the oven goes. Matches
/// do nothing to a shut one, but the hammer opens it.
/// </summary>
public sealed class Ovens : ThingOnBoard
{
    internal static ThingRules Row =>
        new(
            Swappable
                | PlainForBlasts
                | TakenByBlasts
                | ClearedByTwoBombs
                | Shields
                | HitOnItsCell
                | HitAcrossStick
                | HitUnderCovers
                | KeepsFrogsOff
                | KeepsStonesOff
        )
        {
            HitAnywhere = AtOnce((board, hit) => board.Ovens.Hit(hit.Cell, hit.Piece, hit.FromMatch, hit.ByPower)),
            ReactsTo = (hit, _) => hit.BySwipe || hit.ByHammer,
            // For ovens that enter from the top, levels use the two ids the other way round.
            Forms =
            [
                new(LevelId.OvenClosed, "EMOpenClose", at => at.Board.Ovens.Make(at.Piece, isOpen: at.IsFromTop))
                {
                    FromTop = [FromTopKind.One(FromTopId.OvenClosed) with { NeedsCount = true }],
                },
                new(LevelId.OvenOpen, "EMOpenClose-open", at => at.Board.Ovens.Make(at.Piece, isOpen: !at.IsFromTop))
                {
                    WrittenCount = 1,
                    FromTop = [FromTopKind.One(FromTopId.OvenOpen) with { NeedsCount = true }],
                },
            ],
            Orders =
            [
                new(OrderId.Oven, "Pai_Obj", board => board.Ovens.emptiedOvens)
                {
                    TickDrop = 15,
                    Refill = board => board.Ovens.OvensOnBoard.Count == 0 ? board.Ovens.Next() : null,
                },
            ],
        };

    /// <summary>The figure of an oven, and its door.</summary>
    private const string Look = "EMOpenClose",
        Door = Look + "/OpenClose";

    internal readonly List<SceneObject> OvensOnBoard = [];

    /// <summary>Until <see cref="TakeBonus"/> at the end of the move.</summary>
    private int emptiedInMove;

    private readonly OrderTally emptiedOvens = new();

    /// <summary>
    /// Which of the level's rules for things from the top brings the next oven, an open or a shut one.
    /// </summary>
    /// <returns>Null if there is no such rule, or an oven is on its way.</returns>
    private FromTopRule? Next()
    {
        int[] ids = [FromTopId.OvenOpen, FromTopId.OvenClosed];
        var rules = ids.Select(Board.FromTop.RuleOf).OfType<FromTopRule>().ToList();
        return rules.Count == 0 || rules.Exists(Board.FromTop.IsQueued) ? null : Chance.Pick(rules);
    }

    private void Make(SceneObject piece, bool isOpen)
    {
        var look = Dress(piece, "GamePlay/EMOpenClose", Look, new Vector3(0, 0, -0.01f));
        if (!isOpen && look != null)
            StartRoutine(ShutDoor(look.Require("OpenClose").Require<StateAnimator>()));
        Remember(piece, Cages.Status, isOpen ? Cages.JustOpened : Cages.Shut);
        piece.Name += ",EMOpenClose";
        piece.SetKind(PieceKind.Oven);
        OvensOnBoard.Add(piece);
        ResetPieceScale(piece);
    }

    /// <summary>A new oven comes shut, without a sound.</summary>
    private IEnumerator<Wait> ShutDoor(StateAnimator animator)
    {
        yield return Wait.Seconds(0.1f);
        if (animator != null)
            animator.SetTrigger("idleClose");
    }

    private void Hit(Cell cell, SceneObject piece, bool fromMatch, bool byHammer)
    {
        if (piece.CountOf(Cages.Status) == Cages.Shut)
        {
            if (byHammer)
                ToggleDoor(piece);
            return;
        }

        AddPoints(fromMatch ? 250 : 350);
        emptiedInMove++;
        emptiedOvens.Count++;
        LeaveBurst(piece, Look + "/oven_break", 4);
        StartClip(BoardClips.Instance.OvenBreak, limit: true);
        Board.Cages.SendFromDoor(cell, OrderId.Oven, "EMOpenCloseSmall", 1.5f);
        OvensOnBoard.Remove(piece);
        ClearCell(cell, piece, shrinks: false);
    }

    internal void ToggleDoor(SceneObject oven)
    {
        var opens = oven.CountOf(Cages.Status) == Cages.Shut;
        oven.SetCount(Cages.Status, opens ? Cages.JustOpened : Cages.Shut);
        Trigger(oven, Door, opens ? "openIt" : "closeIt");
        StartClip(opens ? BoardClips.Instance.OvenDoorOpen : BoardClips.Instance.OvenDoorClose, limit: true);
    }

    /// <summary>At the end of a move: points if it has emptied several ovens.</summary>
    internal int TakeBonus()
    {
        var points = emptiedInMove > 1 ? Cages.PointsForSeveral : 0;
        emptiedInMove = 0;
        return points;
    }
}
