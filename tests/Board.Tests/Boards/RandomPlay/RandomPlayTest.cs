using System.Globalization;
using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>
/// Base of tests that play random boards with random moves. After each move the player must have the board back, and
/// every sweet must stand on one cell, where it is drawn.
/// </summary>
public abstract class RandomPlayTest : StageTest
{
    /// <summary>Seconds of game time that a move may take.</summary>
    private const float Timeout = 60;

    private Board board = null!;

    /// <summary>Only for tests that look at every frame.</summary>
    private protected FrameWatch? FrameWatch { get; set; }

    /// <summary>For the message of a fault: which move it was, and the board before it.</summary>
    private string lastMove = "",
        boardBeforeMove = "";

    /// <summary>Twelve, unless a variable of the environment asks for more.</summary>
    protected static int BoardsToPlay(string variable)
    {
        const int least = 12;
        var asked = Environment.GetEnvironmentVariable(variable);
        return int.TryParse(asked, CultureInfo.InvariantCulture, out var boards) ? Math.Max(boards, least) : least;
    }

    protected void BeginAnew()
    {
        Stage.Dispose();
        Stage = new Stage(StageOptions.Test);
    }

    private protected void Build(Random random, RandomBoard recipe)
    {
        board = BoardBuilder.Build(recipe.Write(random));
        Stage.Step();
    }

    protected void Play(Random random, int moves)
    {
        const int movesLeft = 30;
        var swaps = Neighbours();
        for (var made = 0; made < moves; made++)
        {
            // The level counts the moves that were made, but it never runs out of them.
            LevelScreen.Instance!.Moves.Start(movesLeft + made);
            LevelScreen.Instance.Moves.SetLeft(movesLeft);
            var (from, to) = PickMove(random, swaps)
                ?? throw new InvalidOperationException($"nothing can be swapped on\n{Draw()}");
            lastMove = $"move {made + 1}, {from} to {to}";
            boardBeforeMove = Draw();
            board.StartRoutine(board.SwapPieces(from, to));
            WaitForInput();
            CheckPieces();
        }
    }

    private void WaitForInput()
    {
        var end = Stage.Time + Timeout;
        while (!InputController.IsInputEnabled)
        {
            if (FrameWatch?.FindFault() is { } fault)
                Fail(fault);
            if (Stage.Time > end)
                Fail("the input stayed shut");
            Stage.Step();
        }
    }

    protected List<(Cell From, Cell To)> Neighbours() =>
    [
        .. board.Grid.SelectMany(
            cell => new[] { cell.Right, cell.Down }.OfType<Cell>(), (cell, other) => (cell, other)),
    ];

    /// <summary>A move that does something if one is found soon, else any; null if nothing can be swapped.</summary>
    protected (Cell From, Cell To)? PickMove(Random random, List<(Cell From, Cell To)> swaps)
    {
        (Cell, Cell)? any = null;
        for (var tries = 0; tries < 200; tries++)
        {
            var swap = swaps[random.Next(swaps.Count)];
            if (!CanBeSwapped(swap.From) || !CanBeSwapped(swap.To))
                continue;
            any = swap;
            if (DoesSomething(swap.From, swap.To))
                return swap;
        }

        return any;
    }

    private static bool CanBeSwapped(Cell cell) => cell.IsPlayable && cell.Piece != null;

    /// <summary>Two things that are no plain sweets, or a match.</summary>
    private bool DoesSomething(Cell one, Cell other)
    {
        if (!one.Piece!.IsKind(PieceKind.Sweet) && !other.Piece!.IsKind(PieceKind.Sweet))
            return true;
        (one.Piece, other.Piece) = (other.Piece, one.Piece);
        var matches = board.MatchFinder.FindMatches(one).Count + board.MatchFinder.FindMatches(other).Count;
        (one.Piece, other.Piece) = (other.Piece, one.Piece);
        return matches > 0;
    }

    private void CheckPieces()
    {
        HashSet<SceneObject> seen = [];
        foreach (var cell in board.Grid)
        {
            var piece = cell.Piece;
            if (piece == null)
                continue;
            var fault = seen.Add(piece) ? FindFault(piece, cell) : "stands on another cell too";
            if (fault is not null)
                Fail($"the sweet on {cell} {fault}");
        }
    }

    private string? FindFault(SceneObject piece, Cell cell)
    {
        const float tolerance = 0.02f;
        if (board.SpareSweets.All.Contains(piece))
            return "lies among the spares";
        // Other things are drawn by parts of their own.
        var isUndrawn = piece.IsKind(PieceKind.Sweet) && !piece.Require<SpriteView>().Enabled;
        if (!piece.ActiveInTree || isUndrawn)
            return "is hidden";
        if (Tween.IsMoving(piece) || piece.IsKind(PieceKind.Creature))
            return null;
        return Vector2.Distance(Flat(piece), Flat(cell.Tile)) > tolerance ? $"is drawn at {piece.LocalPosition}" : null;
    }

    private static Vector2 Flat(SceneObject item) => new(item.LocalPosition.X, item.LocalPosition.Y);

    private void Fail(string fault) =>
        Assert.Fail($"{fault} in {lastMove}\n\nbefore\n{boardBeforeMove}\nafter\n{Draw()}");

    private string Draw() =>
        string.Join(
            '\n',
            board.Grid.Rows.Select(row => string.Join(' ', row.Select(cell => CasePiece.Write(cell).PadRight(4))))
        );
}
