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

    /// <summary>
    /// The text in which a frog remembers the way that it goes: a place in <see cref="Directions"/>, from 1 on.
    /// </summary>
    private const string Direction = "dir";

    /// <summary>
    /// Ways by their place in <see cref="Directions"/>. After these three, <see cref="RefillBehind"/> has to fill the
    /// cell that the frog has left.
    /// </summary>
    private const int Up = 2,
        LeftUp = 5,
        RightUp = 6;

    /// <summary>The eight ways in which a frog can go: the next cell, and the place of the way back.</summary>
    private static readonly (Func<Cell, Cell?> Next, int Back)[] Directions =
    [
        (cell => cell.Down, 2), (cell => cell.Up, 1),
        (cell => cell.Left, 4), (cell => cell.Right, 3),
        (cell => cell.UpLeft, 7), (cell => cell.UpRight, 8),
        (cell => cell.DownRight, 5), (cell => cell.DownLeft, 6),
    ];

    /// <summary>
    /// What does not fall into the cell that a frog leaves: other frogs jump for themselves, and large things would be
    /// torn apart.
    /// </summary>
    private static readonly KindSet LeftBehind = new(PieceKind.Frog, PieceKind.Honeycomb, PieceKind.JamSlice);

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
        var look = Dress(piece, "GamePlay/Frog_Spring", "Frog_Spring", new Vector3(0, 0.2f, 0));
        Remember(piece, Direction, Chance.Range(1, Directions.Length + 1));
        piece.Name += ",SpecialRock";
        piece.SetKind(PieceKind.Frog);
        if (look == null)
            return;
        if (frogAnimations.Count == 0)
            StartRoutine(BounceNowAndThen());
        frogAnimations.Add(look.Require<FrogAnimation>());
    }

    /// <summary>
    /// Every frog that is not under snow jumps on by one cell. One that can't turns another way, but never back.
    /// </summary>
    internal IEnumerator<Wait> Move()
    {
        if (frogInterval == 0 || !IsDue(frogInterval, MovesMade))
            yield break;
        var wanted = Board.Rockets.GetWantedKinds();
        var hasMoved = false;
        foreach (var cell in Grid.Where(cell => cell.Code != CellCode.Snow && HoldsKind(cell, PieceKind.Frog)).ToList())
        {
            var frog = cell.Piece!;
            var way = Math.Clamp(frog.CountOf(Direction) ?? 1, 1, Directions.Length);
            if (!IsOpen(way))
            {
                var back = Directions[way - 1].Back;
                List<int> others =
                [
                    .. Enumerable.Range(1, Directions.Length).Where(other => other != back && IsOpen(other)),
                ];
                if (others.Count == 0)
                    continue;
                way = Chance.Pick(others);
                frog.SetCount(Direction, way);
            }

            hasMoved = true;
            StartRoutine(Jump(cell, Directions[way - 1].Next(cell)!, way));

            bool IsOpen(int direction) => CanLandOn(Directions[direction - 1].Next(cell), wanted);
        }

        if (!hasMoved)
            yield break;
        yield return Wait.Frame;
        yield return StartRoutine(Settle());
    }

    /// <param name="wanted">Kinds that a goal still asks for. A frog would swallow them.</param>
    private static bool CanLandOn(Cell? cell, List<int> wanted) =>
        cell is { IsPlayable: true }
        && cell.Piece != null
        && !KeepsFrogsOff.Has(cell.Piece.Kind())
        && !wanted.Contains(cell.Piece.Kind());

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
        if (displaced != null)
            Swallow(displaced);
        RefillBehind(start, end, way);
        // The board looks for matches before the frog has landed.
        NoteToMatch(start);
        NoteToMatch(end);

        yield return Wait.Seconds(0.5f);
        if (frog != null && frog.IsKind(PieceKind.Frog))
            frog.DoScale(1, 0.9f).SetEase(Ease.OutBounce);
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
    private void RefillBehind(Cell left, Cell taken, int way)
    {
        if (way is LeftUp or RightUp)
        {
            if (left.Up is not { Code: >= CellCode.StrongJelly and <= CellCode.FirstCloud })
                Board.Gravity.FillAfterSlide(left);
            return;
        }

        if (way != Up)
            return;
        if (taken.Up is not { IsPlayable: true } above || above.Piece == null || LeftBehind.Has(above.Piece.Kind()))
        {
            Board.Gravity.FillAfterSlide(left);
            return;
        }

        Board.MovePiece(above.Piece, left, 0.4f, resetsDepth: true);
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
