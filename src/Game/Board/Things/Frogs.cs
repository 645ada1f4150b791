using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Frogs enter from the top and jump on by one cell after every so many moves. They swallow what they land on, and
/// nothing can hurt them. Rocks enter from the top, too, and only stand in the way: no frog lands on one.
/// </summary>
public sealed class Frogs : ThingOnBoard
{
    internal static ThingRules RockRow => new(HammerProof | BlocksIceBags | Shields | BlocksCandyBags | KeepsFrogsOff | WalkedOver)
    {
        Forms =
        [
            new(ThingForm.NotInRows, "", at => at.Board.Frogs.MakeRock(at.Piece))
            {
                FromTop = [FromTopKind.One(FromTopId.Rock)],
            },
        ],
    };

    internal static ThingRules Row => new(HammerProof | BlocksIceBags | KeepsWebsOff | KeepsFrogsOff | WalkedOver)
    {
        Forms =
        [
            new(ThingForm.NotInRows, "", at => at.Board.Frogs.MakeFrog(at.Piece))
            {
                FromTop = [FromTopKind.One(FromTopId.Frog)],
            },
        ],
    };

    /// <summary>The frog on its spring, below the piece.</summary>
    private const string Look = "Frog_Spring";

    /// <summary>The text in which a frog remembers the number of its direction.</summary>
    private const string DirectionText = "dir";

    private enum Direction
    {
        Down = 1,
        Up,
        Left,
        Right,
        UpLeft,
        UpRight,
        DownRight,
        DownLeft,
    }

    private static readonly Direction[] AllDirections = Enum.GetValues<Direction>();

    /// <summary>
    /// What does not fall past a frog into the cell that it has left: other frogs jump for themselves, and large things
    /// would be torn apart.
    /// </summary>
    private static readonly KindSet StaysAbove = new(PieceKind.Frog, PieceKind.Honeycomb, PieceKind.JamSlice);

    /// <summary>Frogs jump after every so many moves, with -1 after each one. 0 if they never jump.</summary>
    private int frogInterval;

    private readonly List<FrogAnimation> frogAnimations = [];

    /// <summary>One frog at a time makes a face.</summary>
    private bool isFrogMakingFace;

    internal void Read(LevelDocument level) => frogInterval = level.Int("RockCounter", 0);

    private void MakeRock(SceneObject piece)
    {
        SetPicture(piece, "Rock");
        piece.Name += ",Rock";
        piece.SetKind(PieceKind.Rock);
    }

    private void MakeFrog(SceneObject piece)
    {
        var look = Dress(piece, "GamePlay/" + Look, Look, new Vector3(0, 0.2f, 0));
        Remember(piece, DirectionText, Chance.Range(1, AllDirections.Length + 1));
        piece.Name += ",SpecialRock";
        piece.SetKind(PieceKind.Frog);
        if (look == null)
            return;
        if (frogAnimations.Count == 0)
            StartRoutine(BounceNowAndThen());
        frogAnimations.Add(look.Require<FrogAnimation>());
    }

    /// <summary>Every frog that is not under snow jumps on by one cell.</summary>
    internal IEnumerator<Wait> Move()
    {
        if (frogInterval == 0 || !IsDue(frogInterval, MovesMade))
            yield break;
        var wanted = Board.GoalTargets.Kinds();
        var hasMoved = false;
        foreach (var cell in Grid.Where(cell => cell.Code != CellCode.Snow && HoldsKind(cell, PieceKind.Frog)).ToList())
        {
            if (TurnToFreeCell(cell, wanted) is not { } direction)
                continue;
            hasMoved = true;
            StartRoutine(Jump(cell, NextCell(cell, direction)!, direction));
        }

        if (!hasMoved)
            yield break;
        yield return Wait.Frame;
        yield return StartRoutine(Settle());
    }

    /// <summary>
    /// A frog goes on in its direction. If the next cell there is closed, it turns to another one, but never back.
    /// </summary>
    /// <returns>Its direction from now on; null if it has to stay.</returns>
    private static Direction? TurnToFreeCell(Cell cell, List<int> wanted)
    {
        var frog = cell.Piece!;
        var direction = (Direction)Math.Clamp(frog.CountOf(DirectionText) ?? 1, 1, AllDirections.Length);
        if (CanLandOn(NextCell(cell, direction), wanted))
            return direction;
        var back = Opposite(direction);
        var free = AllDirections.Where(other => other != back && CanLandOn(NextCell(cell, other), wanted)).ToList();
        if (free.Count == 0)
            return null;
        var turned = Chance.Pick(free);
        frog.SetCount(DirectionText, (int)turned);
        return turned;
    }

    private static Cell? NextCell(Cell cell, Direction direction) =>
        direction switch
        {
            Direction.Down => cell.Down,
            Direction.Up => cell.Up,
            Direction.Left => cell.Left,
            Direction.Right => cell.Right,
            Direction.UpLeft => cell.UpLeft,
            Direction.UpRight => cell.UpRight,
            Direction.DownRight => cell.DownRight,
            _ => cell.DownLeft,
        };

    private static Direction Opposite(Direction direction) =>
        direction switch
        {
            Direction.Down => Direction.Up,
            Direction.Up => Direction.Down,
            Direction.Left => Direction.Right,
            Direction.Right => Direction.Left,
            Direction.UpLeft => Direction.DownRight,
            Direction.UpRight => Direction.DownLeft,
            Direction.DownRight => Direction.UpLeft,
            _ => Direction.UpRight,
        };

    /// <param name="wanted">Kinds that a goal still asks for. A frog would swallow them.</param>
    private static bool CanLandOn(Cell? cell, List<int> wanted) =>
        cell is { IsPlayable: true }
        && cell.Piece != null
        && !KeepsFrogsOff.Has(cell.Piece.Kind())
        && !wanted.Contains(cell.Piece.Kind());

    private IEnumerator<Wait> Jump(Cell start, Cell end, Direction direction)
    {
        var frog = start.Piece!;
        frog.LocalPosition = frog.LocalPosition with { Z = -0.1f };
        frog.DoScale(1.4f, 0.5f).SetEase(Ease.OutCirc);
        AnimateJump(frog);

        var displaced = end.Piece;
        Board.PieceMotion.Move(frog, end, 1);
        NoteToFall(end);
        NoteToFall(start);
        end.Piece = frog;
        Gravity.VacateCell(start);
        if (displaced != null)
            Swallow(displaced);
        RefillBehind(start, end, direction);
        // The board looks for matches before the frog has landed.
        NoteToMatch(start);
        NoteToMatch(end);

        yield return Wait.Seconds(0.5f);
        if (frog != null && frog.IsKind(PieceKind.Frog))
            frog.DoScale(1, 0.9f).SetEase(Ease.OutBounce);
    }

    private void AnimateJump(SceneObject frog)
    {
        var spring = frog.Find(Look);
        var animation = spring == null ? null : spring.Get<FrogAnimation>();
        if (animation == null)
            return;
        animation.StartJumpAnimation();
        animation.StartRoutine(animation.EndJumpAnimation(0.8f));
        StartClip(Chance.Pick(BoardClips.Instance.FrogSounds), 1.2f);
        StartRoutine(MakeFace());
    }

    /// <summary>
    /// A swallowed piece goes to the spare sweets, and comes back as any of them. So the things forget what it was.
    /// </summary>
    private void Swallow(SceneObject displaced)
    {
        Board.Counters.Forget(displaced);
        Board.IceBags.Forget(displaced);
        Board.CandyBags.Forget(displaced);
        Board.JellyMonsters.Forget(displaced);
        StartRoutine(RecycleLater(displaced));
    }

    /// <summary>It lies there until the frog comes down on it.</summary>
    private IEnumerator<Wait> RecycleLater(SceneObject displaced)
    {
        yield return Wait.Seconds(0.35f);
        yield return StartRoutine(RecyclePiece(displaced));
    }

    /// <summary>
    /// Pieces fall into the cell that a frog has left, but a frog that went upwards now stands in their way. So this
    /// brings one past it.
    /// </summary>
    /// <param name="left">Where the frog was.</param>
    /// <param name="taken">Where it is now.</param>
    private void RefillBehind(Cell left, Cell taken, Direction direction)
    {
        if (direction == Direction.Up)
        {
            if (taken.Up is { IsPlayable: true } above && above.Piece != null && !StaysAbove.Has(above.Piece.Kind()))
                DropPast(above, left);
            else
                Board.Refill.FillAfterSlide(left);
        }
        else if (direction is Direction.UpLeft or Direction.UpRight)
        {
            var isOpenAbove = left.Up is { Code: >= CellCode.StrongJelly and <= CellCode.FirstCloud };
            if (!isOpenAbove)
                Board.Refill.FillAfterSlide(left);
        }
    }

    /// <summary>The piece above the frog falls into the cell below it.</summary>
    private void DropPast(Cell above, Cell left)
    {
        Board.PieceMotion.Move(above.Piece, left, 0.4f, resetsDepth: true);
        left.Piece = above.Piece;
        Gravity.VacateCell(above);
    }

    /// <summary>Every few seconds one of the frogs bounces on its spring, as long as there are any.</summary>
    private IEnumerator<Wait> BounceNowAndThen()
    {
        while (true)
        {
            yield return Wait.Seconds(3.2f);
            frogAnimations.RemoveAll(frog => frog == null);
            if (frogAnimations.Count == 0)
                yield break;
            var frog = Chance.Pick(frogAnimations);
            if (!frog.IsJumping)
                frog.ContinueJumpAnimation();
        }
    }

    /// <summary>After a jump, one of the frogs makes a face.</summary>
    private IEnumerator<Wait> MakeFace()
    {
        if (isFrogMakingFace)
            yield break;
        isFrogMakingFace = true;
        yield return Wait.Seconds(1.2f);
        frogAnimations.RemoveAll(frog => frog == null);
        if (frogAnimations.Count > 0)
            Chance.Pick(frogAnimations).StartFaceAnimation();
        yield return Wait.Seconds(1.5f);
        isFrogMakingFace = false;
    }
}
