using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Frogs enter from the top and jump on by one cell after every so many moves. They swallow what they land on, and
/// nothing can hurt them.
/// </summary>
public sealed class Frogs : BoardThing
{
    private FrogRefill FrogRefill => field ??= Create<FrogRefill>();

    private FrogMoods FrogMoods => field ??= Create<FrogMoods>();

    /// <summary>Seconds that a frog is in the air. All that happens on its way follows from this.</summary>
    internal const float FlightTime = 1;

    /// <summary>The frog on its spring, below the piece.</summary>
    private const string FigureName = "Frog_Spring";

    /// <summary>
    /// Moves from one jump of the frogs to the next; 0 if they never jump. Levels write -1 for "with every move".
    /// </summary>
    private int frogInterval;

    /// <summary>Levels call frogs rocks.</summary>
    internal void Read(LevelDocument level) => frogInterval = level.GetInt("RockCounter", 0);

    private void Make(SceneObject piece)
    {
        var look = ReplacePicture(piece, "GamePlay/" + FigureName, FigureName, new Vector3(0, 0.2f, 0));
        FrogDirections.SetRandomDirection(piece);
        piece.PreventSweetMatches("SpecialRock");
        piece.SetKind(PieceKind.Frog);
        if (look != null)
            FrogMoods.Add(look.Require<FrogAnimation>());
    }

    /// <summary>Every frog that is not under snow jumps on by one cell, if it has room.</summary>
    internal IEnumerator<Wait> Move()
    {
        if (frogInterval == 0 || !MoveIntervals.IsDue(frogInterval, MovesMade))
            yield break;
        var goalKinds = Board.GoalTargets.WantedKinds();
        var hasMoved = false;
        foreach (var cell in Grid.Where(cell => cell.Code != CellCode.Snow && HoldsKind(cell, PieceKind.Frog)).ToList())
        {
            if (FrogDirections.TurnToFreeCell(cell, goalKinds) is not { } direction)
                continue;
            hasMoved = true;
            StartRoutine(Jump(cell, direction.From(cell)!, direction));
        }

        if (!hasMoved)
            yield break;
        yield return Wait.Frame;
        yield return StartRoutine(Settle());
    }

    private IEnumerator<Wait> Jump(Cell start, Cell end, Offset direction)
    {
        const float timeToRise = FlightTime * 0.5f,
            timeToLand = FlightTime * 0.9f;
        var frog = start.Piece!;
        frog.LocalPosition = frog.LocalPosition with { Z = -0.1f };
        frog.DoScale(1.4f, timeToRise).SetEase(Ease.OutCirc);
        AnimateJump(frog);

        OccupyCell(frog, start, end);
        FrogRefill.Fill(start, end, direction);
        // The board looks for matches before the frog has landed.
        QueueMatchCheck(start);
        QueueMatchCheck(end);

        yield return Wait.Seconds(timeToRise);
        if (frog != null && frog.IsKind(PieceKind.Frog))
            frog.DoScale(1, timeToLand).SetEase(Ease.OutBounce);
    }

    /// <summary>
    /// The frog has its new cell at once, so that nothing else goes there, and its old one is empty. On the screen it
    /// still flies.
    /// </summary>
    private void OccupyCell(SceneObject frog, Cell start, Cell end)
    {
        var displaced = end.Piece;
        Board.PieceMotion.JumpTo(frog, end, FlightTime);
        end.Piece = frog;
        Gravity.VacateCell(start);
        QueueFall(end);
        QueueFall(start);
        if (displaced != null)
            Swallow(displaced);
    }

    private void AnimateJump(SceneObject frog)
    {
        var spring = frog.Find(FigureName);
        var animation = spring == null ? null : spring.Get<FrogAnimation>();
        if (animation != null)
            FrogMoods.AnimateJump(animation);
    }

    /// <summary>
    /// A swallowed piece goes to the spare sweets, and comes back as any of them. So each thing that keeps a list of
    /// its pieces has to forget it here, unless its trait <see cref="Trait.BlocksFrogs"/> protects them.
    /// </summary>
    private void Swallow(SceneObject displaced)
    {
        Board.Counters.Unregister(displaced);
        Board.IceBags.Unregister(displaced);
        Board.CandyBags.Unregister(displaced);
        Board.JellyMonsters.Unregister(displaced);
        StartRoutine(RecycleLater(displaced));
    }

    /// <summary>The swallowed piece lies there until the frog comes down on it.</summary>
    private IEnumerator<Wait> RecycleLater(SceneObject displaced)
    {
        yield return Wait.Seconds(FlightTime * 0.35f);
        yield return StartRoutine(RecyclePiece(displaced));
    }

    // ---- Their rules, for the board and its levels ----

    internal static ThingRules Rules => new(HammerProof | BlocksIceBags | BlocksWebs | BlocksFrogs | PassedByJellyMonsters)
    {
        Forms =
        [
            new(ThingForm.NoLevelId, "", at => at.Board.Frogs.Make(at.Piece))
            {
                FromTop = [FromTopKind.One(FromTopId.Frog)],
            },
        ],
    };
}
