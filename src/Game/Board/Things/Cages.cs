using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// A cage opens when it is hit, and stays open until the end of the next move. A hit in that time frees the cookie
/// inside, which flies to its goal. Otherwise the cage shuts again.
/// </summary>
public sealed class Cages : BoardThing
{
    /// <summary>At the end of each move, an open door goes on to the next of these.</summary>
    private enum Door
    {
        Closed,

        /// <summary>A hit has opened it in this move.</summary>
        JustOpened,

        /// <summary>It shuts at the end of this move.</summary>
        OpenForLastMove,
    }

    /// <summary>The text in which a cage remembers its <see cref="Door"/>, as a number.</summary>
    private const string Status = "status";

    private static Door DoorOf(SceneObject cage) => (Door)(cage.GetNumber(Status) ?? 0);

    private static void SetDoor(SceneObject cage, Door door) => cage.SetNumber(Status, (int)door);

    /// <summary>For freeing a cookie, by a match or by anything else. Several in one move bring some more.</summary>
    // Stars follow from this: "LevelWorkshop --tune" finds them anew.
    private const int PointsByMatch = 250,
        PointsByBlast = 350,
        PointsForSeveral = 150;

    /// <summary>The cage that players see, below its piece.</summary>
    private const string FigureName = "openClose";

    internal readonly List<SceneObject> CagesOnBoard = [];

    /// <summary>Since <see cref="TakeBonus"/> was called last.</summary>
    private int cagesCollectedInMove;

    private readonly OrderTally collectedCages = new();

    private void Make(SceneObject piece, bool isOpen)
    {
        var look = ReplacePicture(piece, "GamePlay/OpenClose", FigureName, new Vector3(0, 0, -0.01f));
        if (isOpen && look != null)
            look.Require<StateAnimator>().Play("Open");
        // An open cage of a written board shuts as if a hit had opened it.
        piece.AddHiddenNumber(Status, (int)(isOpen ? Door.JustOpened : Door.Closed));
        piece.PreventSweetMatches("OpenClose");
        piece.SetKind(PieceKind.Cage);
        CagesOnBoard.Add(piece);
        ResetPieceScale(piece);
    }

    private void Hit(Cell cell, SceneObject piece, bool fromMatch)
    {
        if (DoorOf(piece) == Door.Closed)
        {
            AnimateDoor(piece, opens: true);
            PlaySound(BoardClips.Instance.CageOpen, oncePerStep: true);
            SetDoor(piece, Door.JustOpened);
            return;
        }

        AddPoints(fromMatch ? PointsByMatch : PointsByBlast);
        cagesCollectedInMove++;
        collectedCages.Count++;
        PlaySound(BoardClips.Instance.CageCollect, oncePerStep: true);
        SpawnEffectOver(cell, "open_close_cage_blast", 4);
        Board.DoorFlight.Send(cell, OrderId.Cage, "yetiSmall", scale: 1.4f);
        CagesOnBoard.Remove(piece);
        ClearCell(cell, piece, shrinks: false);
    }

    /// <summary>The rule that brings the next cage from the top, once the board has none.</summary>
    private FromTopRule? FindNextRule() => CagesOnBoard.Count == 0 ? Board.FromTopRules.RuleOf(FromTopId.Cage) : null;

    /// <summary>
    /// The points for several cages since the last move that counted. Cages that a power has emptied count with the
    /// next move.
    /// </summary>
    internal int TakeBonus()
    {
        var points = cagesCollectedInMove > 1 ? PointsForSeveral : 0;
        cagesCollectedInMove = 0;
        return points;
    }

    /// <summary>At the end of each move: cages that have been open for a whole move shut again.</summary>
    internal void CloseDoors()
    {
        foreach (var cage in CagesOnBoard.Where(cage => cage != null))
            UpdateDoor(cage);
    }

    private void UpdateDoor(SceneObject cage)
    {
        switch (DoorOf(cage))
        {
            case Door.JustOpened:
                SetDoor(cage, Door.OpenForLastMove);
                break;
            case Door.OpenForLastMove:
                SetDoor(cage, Door.Closed);
                AnimateDoor(cage, opens: false);
                PlaySound(BoardClips.Instance.CageClose, oncePerStep: true);
                break;
        }
    }

    private static void AnimateDoor(SceneObject cage, bool opens)
    {
        if (cage.Find(FigureName) is not { } door || door.Get<StateAnimator>() is not { } animator)
            return;
        // The opposite trigger may still wait for its turn, and would undo this one.
        animator.ResetTrigger(opens ? "close" : "open");
        animator.SetTrigger(opens ? "open" : "close");
    }

    // ---- Their rules, for the board and its levels ----

    private const Trait Traits =
        Swappable
        | PlainForBlasts
        | ClearedByBlasts
        | HitOnItsCell
        | HitAcrossStick
        | ShieldedBySticks
        | RocketObstacle
        | BlocksWebs
        | BlocksFrogs
        | BlocksStones;

    internal static ThingRules Rules => new(Traits)
    {
        HitAnywhere = AtOnce((board, hit) => board.Cages.Hit(hit.Cell, hit.Piece, hit.FromMatch)),
        Forms =
        [
            // Written boards have a 1 behind an open cage.
            new(LevelId.Cage, "openClose", at => at.Board.Cages.Make(at.Piece, isOpen: at.Count == 1))
            {
                FromTop = [FromTopKind.Group(FromTopId.Cage) with { MayRepeatInMove = true }],
            },
        ],
        Orders =
        [
            new(OrderId.Cage, "cookieObjective", board => board.Cages.collectedCages)
            {
                RocketTargetKind = PieceKind.Cage,
                FindRefillRule = board => board.Cages.FindNextRule(),
                Sentence = "txtReleaseFromCage",
            },
        ],
    };
}
