using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Frogs, and the rocks they jump between.</summary>
public sealed class Frogs : ThingOnBoard
{
    internal static ThingRules RockRow => new(HammerProof | BlocksIceBags | Shields | BlocksCandyBags | KeepsFrogsOff | WalkedOver)
    {
        Forms =
        [
            new(Form.NotInRows, "", at => at.Board.Frogs.MakeRock(at.Piece))
            {
                FromTop = [FromTopKind.One(FromTopId.Rock)],
            },
        ],
    };

    internal static ThingRules Row => new(HammerProof | BlocksIceBags | KeepsWebsOff | KeepsFrogsOff | WalkedOver)
    {
        Forms =
        [
            new(Form.NotInRows, "", at => at.Board.Frogs.MakeFrog(at.Piece))
            {
                FromTop = [FromTopKind.One(FromTopId.Frog)],
            },
        ],
    };

    private const string Direction = "dir";
    private const int Up = 2, LeftUp = 5, RightUp = 6;

    /// <summary>Where a frog looks, by the number that it remembers, from 1 on. The second of each pair is the way back.</summary>
    private static readonly (Func<Cell, Cell?> Next, int Back)[] Directions =
    [
        (cell => cell.Down, 2), (cell => cell.Up, 1),
        (cell => cell.Left, 4), (cell => cell.Right, 3),
        (cell => cell.UpLeft, 7), (cell => cell.UpRight, 8),
        (cell => cell.DownRight, 5), (cell => cell.DownLeft, 6),
    ];

    /// <summary>They don't slide down behind a frog: others jump for themselves, and large things would be torn apart.</summary>
    private static readonly KindSet LeftBehind = new(PieceKind.Frog, PieceKind.Honeycomb, PieceKind.JamSlice);

    /// <summary>Moves between two steps of the frogs; -1 is every move.</summary>
    private int frogInterval;

    private readonly List<FrogAnimation> frogAnimations = [];

    /// <summary>None is making a face.</summary>
    private bool canFrogMakeFace = true;

    internal void Read(LevelDocument level) => frogInterval = level.Int("RockCounter", 0);

    private void MakeRock(SceneObject piece)
    {
        SetPicture(piece, "Rock");
        piece.Name += ",Rock";
        piece.SetKind(PieceKind.Rock);
    }

    /// <summary>A frog on its spring, which jumps in one of eight directions.</summary>
    private void MakeFrog(SceneObject piece)
    {
        var look = Dress(piece, "GamePlay/Frog_Spring", "Frog_Spring", new Vector3(0, 0.2f, 0));
        Remember(piece, Direction, Chance.Range(1, 9));
        piece.Name += ",SpecialRock";
        piece.SetKind(PieceKind.Frog);
        if (look == null) return;
        if (frogAnimations.Count == 0) StartRoutine(BounceNowAndThen());
        frogAnimations.Add(look.Require<FrogAnimation>());
    }

    /// <summary>Every frog jumps one cell on. One that can't turns another way, but never back.</summary>
    internal IEnumerator<Wait> Move()
    {
        if (frogInterval == 0 || !IsDue(frogInterval, MovesMade)) yield break;
        var wanted = Board.Rockets.GetWantedKinds();
        var hasMoved = false;
        foreach (var cell in Grid.Where(cell => cell.Code != CellCode.Snow && HoldsKind(cell, PieceKind.Frog)).ToList())
        {
            var frog = cell.Piece!;
            var way = Math.Clamp(frog.CountOf(Direction) ?? 1, 1, Directions.Length);
            if (!Takes(Directions[way - 1].Next(cell), wanted))
            {
                List<int> others = [.. Enumerable.Range(1, Directions.Length).Where(other =>
                    other != Directions[way - 1].Back && Takes(Directions[other - 1].Next(cell), wanted))];
                if (others.Count == 0) continue;
                way = Chance.Pick(others);
                frog.SetCount(Direction, way);
            }

            hasMoved = true;
            StartRoutine(Jump(cell, Directions[way - 1].Next(cell)!, way));
        }

        if (!hasMoved) yield break;
        yield return Wait.Frame;
        yield return StartRoutine(Settle());
    }

    /// <param name="wanted">Kinds that a goal still asks for: a frog swallows what it lands on.</param>
    private static bool Takes(Cell? cell, List<int> wanted) => cell is { IsPlayable: true } && cell.Piece != null
        && !KeepsFrogsOff.Has(cell.Piece.Kind()) && !wanted.Contains(cell.Piece.Kind());

    private IEnumerator<Wait> Jump(Cell start, Cell end, int way)
    {
        var frog = start.Piece!;
        frog.LocalPosition = frog.LocalPosition with { Z = -0.1f };
        frog.DoScale(1.4f, 0.5f).SetEase(Ease.OutCirc);
        if (frog.Find("Frog_Spring") is { } spring && spring.Get<FrogAnimation>() is var moves && moves != null)
        {
            moves.StartJumpAnimation();
            moves.StartRoutine(moves.EndJumpAnimation(0.8f));
            StartClip(Chance.Pick(BoardClips.Instance.FrogSounds), 1.2f);
            StartRoutine(MakeFace());
        }

        var displaced = end.Piece;
        Board.MovePiece(frog, end, 1);
        NoteToFall(end);
        NoteToFall(start);
        end.Piece = frog;
        Gravity.VacateCell(start);
        if (displaced != null) Swallow(displaced);
        RefillBehind(start, end, way);
        // The board looks for matches before the frog has landed.
        NoteToMatch(start);
        NoteToMatch(end);

        yield return Wait.Seconds(0.5f);
        if (frog != null && frog.IsKind(PieceKind.Frog)) frog.DoScale(1, 0.9f).SetEase(Ease.OutBounce);
    }

    /// <summary>What it was is forgotten: the same object comes back as a sweet, or as anything else.</summary>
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

    /// <summary>A frog that has jumped upwards stands in the way of what would fall into its old cell.</summary>
    private void RefillBehind(Cell left, Cell taken, int way)
    {
        if (way is LeftUp or RightUp)
        {
            if (left.Up is not { Code: >= CellCode.StrongJelly and <= CellCode.FirstCloud }) Board.Gravity.FillAfterSlide(left);
            return;
        }

        if (way != Up) return;
        if (taken.Up is not { IsPlayable: true } above || above.Piece == null || LeftBehind.Has(above.Piece.Kind()))
        {
            Board.Gravity.FillAfterSlide(left);
            return;
        }

        Board.MovePiece(above.Piece, left, 0.4f, resetsDepth: true);
        left.Piece = above.Piece;
        Gravity.VacateCell(above);
    }

    /// <summary>Now and then one of them bounces.</summary>
    private IEnumerator<Wait> BounceNowAndThen()
    {
        while (true)
        {
            yield return Wait.Seconds(3.2f);
            frogAnimations.RemoveAll(frog => frog == null);
            if (frogAnimations.Count == 0) yield break;
            var frog = Chance.Pick(frogAnimations);
            if (!frog.IsJumping) frog.ContinueJumpAnimation();
        }
    }

    /// <summary>One of those that have just jumped makes a face.</summary>
    private IEnumerator<Wait> MakeFace()
    {
        if (!canFrogMakeFace) yield break;
        canFrogMakeFace = false;
        yield return Wait.Seconds(1.2f);
        frogAnimations.RemoveAll(frog => frog == null);
        if (frogAnimations.Count > 0) Chance.Pick(frogAnimations).StartFaceAnimation();
        yield return Wait.Seconds(1.5f);
        canFrogMakeFace = true;
    }
}
