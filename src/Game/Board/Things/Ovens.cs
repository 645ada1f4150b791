using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Ovens ("every-move cages") are collected while they are open.</summary>
public sealed class Ovens : ThingOnBoard
{
    internal static ThingRules Row => new(Swappable | PlainForBlasts | TakenByBlasts | ClearedByTwoBombs | Shields
        | HitOnItsCell | HitAcrossStick | HitUnderCovers | KeepsFrogsOff | KeepsStonesOff)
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
                Written = 1,
                FromTop = [FromTopKind.One(FromTopId.OvenOpen) with { NeedsCount = true }],
            },
        ],
        Orders =
        [
            new(OrderId.Oven, "Pai_Obj", board => ref board.Ovens.OvenCount, board => ref board.Ovens.ovenText)
            {
                TickDrop = 15,
                Refill = board => board.Ovens.OvensOnBoard.Count == 0 ? board.Ovens.Next() : -1,
            },
        ],
    };

    private const string Door = "EMOpenClose/OpenClose";

    internal readonly List<SceneObject> OvensOnBoard = [];

    /// <summary>Collected in this move, and in the level.</summary>
    private int ovensCollectedInMove;

    public int OvenCount;
    private TextView? ovenText;

    /// <summary>The rule for the next oven, open or shut; -1 if there is none, or one is on its way.</summary>
    private int Next()
    {
        List<int> rules = [.. new[] { Board.FromTop.RuleOf(FromTopId.OvenOpen), Board.FromTop.RuleOf(FromTopId.OvenClosed) }.Where(rule => rule >= 0)];
        return rules.Count == 0 || rules.Exists(Board.FromTop.IsQueued) ? -1 : Chance.Pick(rules);
    }

    private void Make(SceneObject piece, bool isOpen)
    {
        var look = Dress(piece, "GamePlay/EMOpenClose", "EMOpenClose", new Vector3(0, 0, -0.01f));
        if (!isOpen && look != null) StartRoutine(ShutDoor(look.Require("OpenClose").Require<StateAnimator>()));
        Remember(piece, Cages.Status, isOpen ? 1 : 0);
        piece.Name += ",EMOpenClose";
        piece.SetKind(PieceKind.Oven);
        OvensOnBoard.Add(piece);
        ResetPieceScale(piece);
    }

    /// <summary>A new oven comes shut, without a sound.</summary>
    private IEnumerator<Wait> ShutDoor(StateAnimator animator)
    {
        yield return Wait.Seconds(0.1f);
        if (animator != null) animator.SetTrigger("idleClose");
    }

    /// <summary>An open oven is emptied. A shut one is opened by powers alone.</summary>
    private void Hit(Cell cell, SceneObject piece, bool fromMatch, bool byHammer)
    {
        if (piece.CountOf(Cages.Status) == Cages.Shut)
        {
            if (byHammer) ToggleDoor(piece);
            return;
        }

        AddPoints(fromMatch ? 250 : 350);
        ovensCollectedInMove++;
        OvenCount++;
        LeaveBurst(piece, "EMOpenClose/oven_break", 4);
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

    /// <summary>For several in one move.</summary>
    internal int TakeBonus()
    {
        var points = ovensCollectedInMove > 1 ? Cages.SeveralDoors : 0;
        ovensCollectedInMove = 0;
        return points;
    }
}
