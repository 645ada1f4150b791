using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Ovens open with one move and shut with the next. A hit takes an open one off the board. Matches and blasts do
/// nothing to a shut one, but the hammer opens it.
/// </summary>
public sealed class Ovens : BoardThing
{
    /// <summary>The figure of an oven, and its door.</summary>
    private const string FigureName = "EMOpenClose",
        Door = FigureName + "/OpenClose";

    /// <summary>The hidden text in which an oven remembers its door, and what it says.</summary>
    private const string Status = "status";

    private const int Closed = 0,
        Open = 1;

    // Stars follow from this: "LevelWorkshop --tune" finds them anew.
    private const int PointsByMatch = 250,
        PointsByBlast = 350,
        PointsForSeveral = 150;

    internal readonly List<SceneObject> OvensOnBoard = [];

    /// <summary>Until <see cref="TakeBonus"/> at the end of the move.</summary>
    private int emptiedInMove;

    private readonly OrderTally emptiedOvens = new();

    /// <summary>
    /// Once the board has no oven, picks the rule of the level that brings the next one from the top. There can be one
    /// for open ovens, and one for shut ones.
    /// </summary>
    /// <returns>Null if there is no such rule, or an oven is there or on its way.</returns>
    private FromTopRule? PickNextRule()
    {
        if (OvensOnBoard.Count > 0)
            return null;
        int[] ids = [FromTopId.ClosedOven, FromTopId.OpenOven];
        var rules = ids.Select(Board.FromTopRules.RuleOf).OfType<FromTopRule>().ToList();
        var isOnItsWay = rules.Exists(Board.FromTopQueue.IsQueued);
        return rules.Count == 0 || isOnItsWay ? null : Chance.Pick(rules);
    }

    private void Make(SceneObject piece, bool isOpen)
    {
        var look = ReplacePicture(piece, "GamePlay/" + FigureName, FigureName, new Vector3(0, 0, -0.01f));
        if (!isOpen && look != null)
            StartRoutine(CloseDoor(look.Require("OpenClose").Require<StateAnimator>()));
        piece.AddHiddenNumber(Status, isOpen ? Open : Closed);
        piece.PreventSweetMatches("EMOpenClose");
        piece.SetKind(PieceKind.Oven);
        OvensOnBoard.Add(piece);
        ResetPieceScale(piece);
    }

    /// <summary>The template shows an open oven. The door of a new one that is shut closes without a sound.</summary>
    private IEnumerator<Wait> CloseDoor(StateAnimator animator)
    {
        yield return Wait.Seconds(0.1f);
        if (animator != null)
            animator.SetTrigger("idleClose");
    }

    private static bool IsClosed(SceneObject oven) => oven.GetNumber(Status) == Closed;

    private void Hit(PieceHit hit)
    {
        if (!IsClosed(hit.Piece))
            Empty(hit);
        // Only the hammer opens a shut one.
        else if (hit.ByHammer)
            ToggleDoor(hit.Piece);
    }

    /// <summary>A small oven flies to the goal, and the oven itself leaves the board.</summary>
    private void Empty(PieceHit hit)
    {
        var (cell, oven) = hit;
        AddPoints(hit.FromMatch ? PointsByMatch : PointsByBlast);
        emptiedInMove++;
        emptiedOvens.Count++;
        Board.DetachBurst(oven, FigureName + "/oven_break", above: 4);
        PlaySound(BoardClips.Instance.OvenBreak, oncePerStep: true);
        Board.DoorFlight.Send(cell, OrderId.Oven, "EMOpenCloseSmall", scale: 1.5f);
        OvensOnBoard.Remove(oven);
        ClearCell(cell, oven, shrinks: false);
    }

    /// <summary>At the end of each move: open ovens shut, and shut ones open.</summary>
    internal void ToggleDoors()
    {
        foreach (var oven in OvensOnBoard.Where(oven => oven != null))
            ToggleDoor(oven);
    }

    private void ToggleDoor(SceneObject oven)
    {
        var opens = IsClosed(oven);
        oven.SetNumber(Status, opens ? Open : Closed);
        TriggerAnimation(oven, Door, opens ? "openIt" : "closeIt");
        PlaySound(opens ? BoardClips.Instance.OvenDoorOpen : BoardClips.Instance.OvenDoorClose, oncePerStep: true);
    }

    /// <summary>At the end of a move: points if it has emptied several ovens.</summary>
    internal int TakeBonus()
    {
        var points = emptiedInMove > 1 ? PointsForSeveral : 0;
        emptiedInMove = 0;
        return points;
    }

    // ---- Their rules, for the board and its levels ----

    private const Trait Traits =
        Swappable
        | PlainForBlasts
        | ClearedByBlasts
        | ClearedByTwoBombs
        | Shields
        | HitOnItsCell
        | HitAcrossStick
        | ShieldedBySticks
        | HitByAnyMatchBeside
        | BlocksFrogs
        | BlocksStones;

    internal static ThingRules Rules => new(Traits)
    {
        HitAnywhere = AtOnce((board, hit) => board.Ovens.Hit(hit)),
        // Besides, every match beside an oven hits it.
        ReactsTo = (hit, _) => hit.BySwap || hit.ByHammer,
        Forms = [ClosedForm, OpenForm],
        Orders =
        [
            new(OrderId.Oven, "Pai_Obj", board => board.Ovens.emptiedOvens)
            {
                TickDrop = 15,
                FindRefillRule = board => board.Ovens.PickNextRule(),
            },
        ],
    };

    private static ThingForm ClosedForm =>
        new(LevelId.OvenClosed, "EMOpenClose", at => at.Board.Ovens.Make(at.Piece, isOpen: false))
        {
            FromTop = [FromTopKind.One(FromTopId.ClosedOven) with { RequiresCountInLevel = true }],
        };

    private static ThingForm OpenForm =>
        new(LevelId.OvenOpen, "EMOpenClose-open", at => at.Board.Ovens.Make(at.Piece, isOpen: true))
        {
            NumberOnWrittenBoards = 1,
            FromTop = [FromTopKind.One(FromTopId.OpenOven) with { RequiresCountInLevel = true }],
        };
}
