using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Cages open when they are hit, and are collected while they are open.</summary>
public sealed class Cages : ThingOnBoard
{
    internal static ThingRules Row => new(Swappable | PlainForBlasts | TakenByBlasts | HitOnItsCell | HitAcrossStick
        | HitUnderCovers | RocketObstacle | KeepsWebsOff | KeepsFrogsOff | KeepsStonesOff)
    {
        HitAnywhere = AtOnce((board, hit) => board.Cages.Hit(hit.Cell, hit.Piece, hit.FromMatch)),
        Forms =
        [
            new(LevelId.Cage, "openClose", at => at.Board.Cages.MakeCageOrOven(at.Piece, false, at.Count == 1, false))
            {
                FromTop = [FromTopKind.One(FromTopId.Cage) with { PieceCounts = FromTopKind.CountList.Second, ComesOften = true }],
            },
        ],
        Orders =
        [
            new(OrderId.Cage, "cookieObjective", board => ref board.Cages.CageCount, board => ref board.Cages.cageText)
            {
                RocketsSeek = PieceKind.Cage,
                Refill = board => board.Cages.CagesOnBoard.Count == 0 ? board.FromTop.RuleOf(FromTopId.Cage) : -1,
                Sentence = "txtReleaseFromCage",
            },
        ],
    };

    /// <summary>A cage is open for the rest of the move that opened it, and for the next one.</summary>
    internal const int Shut = 0, JustOpened = 1, LastMoveOpen = 2;

    internal const int SeveralDoors = 150;
    internal const string Status = "status";
    private const string Look = "openClose";

    internal readonly List<SceneObject> CagesOnBoard = [];

    /// <summary>Heard in this step already.</summary>
    [PerStep]
    private bool isCageOpeningHeard, isCageBreakHeard, isCageClosingHeard;

    /// <summary>Collected in this move, and in the level.</summary>
    private int cagesCollectedInMove;

    public int CageCount;
    private TextView? cageText;

    /// <param name="isOven">An oven, whose door opens and shuts with every move.</param>
    /// <param name="isOvenFromTop">An oven that enters from the top, where open and shut are exchanged.</param>
    internal void MakeCageOrOven(SceneObject piece, bool isOven, bool isOpen, bool isOvenFromTop)
    {
        if (isOven) Board.Ovens.Make(piece, isOpen != isOvenFromTop);
        else Make(piece, isOpen);
        ResetPieceScale(piece);
    }

    private void Make(SceneObject piece, bool isOpen)
    {
        var look = Dress(piece, "GamePlay/OpenClose", Look, new Vector3(0, 0, -0.01f));
        if (isOpen && look != null) look.Require<StateAnimator>().Play("Open");
        Remember(piece, Status, isOpen ? 1 : 0);
        piece.Name += ",OpenClose";
        piece.SetKind(PieceKind.Cage);
        CagesOnBoard.Add(piece);
    }

    private void Hit(Cell cell, SceneObject piece, bool fromMatch)
    {
        if (piece.CountOf(Status) == Shut)
        {
            OpenDoor(piece.Find(Look));
            if (!isCageOpeningHeard) StartClip(BoardClips.Instance.CageOpen);
            isCageOpeningHeard = true;
            piece.SetCount(Status, JustOpened);
            return;
        }

        AddPoints(fromMatch ? 250 : 350);
        cagesCollectedInMove++;
        CageCount++;
        if (!isCageBreakHeard) StartClip(BoardClips.Instance.CageCollect);
        isCageBreakHeard = true;
        EffectOver(cell, "open_close_cage_blast", 4);
        SendFromDoor(cell, OrderId.Cage, "yetiSmall", 1.4f);
        CagesOnBoard.Remove(piece);
        ClearCell(cell, piece, shrinks: false);
    }

    /// <summary>What was behind a door jumps out and flies to its goal.</summary>
    internal void SendFromDoor(Cell cell, int order, string template, float scale)
    {
        const float delay = 0.1f;
        var small = SendSmall(cell, order, template, 1, CollectContents, delay);
        if (small != null) small.DoScale(scale, 0.3f).SetDelay(delay).OnComplete(() => small.DoScale(1, 0.5f));
    }

    private void CollectContents(FlightArrival arrival) => EndFlight(arrival, GoalFlights.IconHit);

    /// <summary>For several in one move.</summary>
    internal int TakeBonus()
    {
        var points = cagesCollectedInMove > 1 ? SeveralDoors : 0;
        cagesCollectedInMove = 0;
        return points;
    }

    /// <summary>At the end of a move cages that were opened close again, and ovens open or shut their doors.</summary>
    internal void MoveDoors()
    {
        foreach (var cage in CagesOnBoard.Where(cage => cage != null)) Turn(cage);
        foreach (var oven in Board.Ovens.OvensOnBoard.Where(oven => oven != null)) Board.Ovens.ToggleDoor(oven);
    }

    private void Turn(SceneObject cage)
    {
        switch (cage.CountOf(Status))
        {
            case JustOpened:
                cage.SetCount(Status, LastMoveOpen);
                break;
            case LastMoveOpen:
                cage.SetCount(Status, Shut);
                ShutDoor(cage.Find(Look));
                if (!isCageClosingHeard) StartClip(BoardClips.Instance.CageClose);
                isCageClosingHeard = true;
                break;
        }
    }

    private void OpenDoor(SceneObject? door) => SwitchDoor(door, "open", "close");

    private void ShutDoor(SceneObject? door) => SwitchDoor(door, "close", "open");

    private static void SwitchDoor(SceneObject? door, string trigger, string former)
    {
        var animator = door == null ? null : door.Get<StateAnimator>();
        if (animator == null) return;
        animator.ResetTrigger(former);
        animator.SetTrigger(trigger);
    }
}
