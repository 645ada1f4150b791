namespace Pelloria.Game;

/// <summary>What a case does to its board, through the routines that a player's touch starts.</summary>
public static class CaseActions
{
    public static bool IsAction(string word) => word is "swipe" or "hit" or "power" or "fall";

    /// <summary>
    /// Begins an action. The input is shut until the game opens it again: then the board has come to rest. What is no
    /// swap ends like a power: it lets the board settle, and takes no move.
    /// </summary>
    public static void Start(Board board, CaseLine line)
    {
        board.StartMove();
        var words = line.Arguments;
        switch (line.Word)
        {
            case "swipe":
                Swipe(board, BoardBuilder.CellOf(board, words[0]), words[1]);
                break;
            case "hit":
                board.HitAndQueue([BoardBuilder.CellOf(board, words[0])], HitCause.Match);
                board.StartRoutine(board.PowerEffects.EndPower());
                break;
            case "power":
                UsePower(board, words);
                break;
            case "fall":
                board.Unsettled.AddAllToFall();
                board.StartRoutine(board.PowerEffects.EndPower());
                break;
            default:
                throw new FormatException($"\"{line.Word}\" is no action");
        }
    }

    private static void Swipe(Board board, Cell from, string direction)
    {
        var to = direction switch
        {
            "up" => from.Up,
            "down" => from.Down,
            "left" => from.Left,
            "right" => from.Right,
            _ => throw new FormatException($"no direction {direction}"),
        };
        if (to is null)
            throw new FormatException("the swipe leaves the board");
        board.StartRoutine(board.SwapPieces(from, to));
    }

    /// <param name="words">"2 at 3,4"; "taught 6 at 3,4" does what the lesson's power does.</param>
    private static void UsePower(Board board, IReadOnlyList<string> words)
    {
        var isTaught = words[0] == "taught";
        var power = words[isTaught ? 1 : 0].ToIntOrDefault(0);
        var cell = BoardBuilder.CellOf(board, words[^1]);
        if (!board.PowerStrikes.TryUse(power, cell, isTaught))
            throw new FormatException($"the power does not fit {words[^1]}");
    }
}
