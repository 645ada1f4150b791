using System.Globalization;
using System.Reflection;

namespace Pelloria.Game;

/// <summary>What a written board asks of the player: its moves or seconds, and its objectives.</summary>
internal sealed class CaseRules(Board board, LevelScreen screen)
{
    /// <summary>Written boards name objectives as the constants of <see cref="Objective"/> are called.</summary>
    private static readonly Dictionary<string, int> ObjectiveNames = typeof(Objective)
        .GetFields(BindingFlags.Public | BindingFlags.Static)
        .Where(field => field.Name != nameof(Objective.Count))
        .ToDictionary(
            field => field.Name,
            field => (int)field.GetRawConstantValue()!,
            StringComparer.OrdinalIgnoreCase
        );

    /// <param name="lines">All that set the board up. Those that are no rules are passed over.</param>
    internal void Set(IEnumerable<CaseLine> lines)
    {
        screen.Moves.Start(BoardBuilder.DefaultMoves);
        foreach (var line in lines)
            SetRule(line.Word, line.Arguments);

        // A level without objectives would be won by its first move.
        if (!Enumerable.Range(0, Objective.Count).Any(board.Goals.IsOpen))
            SetTargetScore(int.MaxValue);

        if (!board.LevelClock.CountsMoves)
            screen.Moves.StartWithoutLimit();
        board.Jelly.StartCounting();
        board.Stones.StartCounting();
    }

    /// <param name="rule">The first word of a line, such as "orders".</param>
    /// <param name="words">The others, such as "3=10" for ten of order 3.</param>
    private void SetRule(string rule, string[] words)
    {
        switch (rule)
        {
            case "moves":
                screen.Moves.Start(ParseNumber(words[0]));
                break;
            case "mode":
                board.LevelClock.SetMode(words[0]);
                break;
            case "seconds":
                board.LevelClock.SetTimeLimit(ParseNumber(words[0]));
                break;
            case "refill":
                board.ColourBag.UseFixedColours(words.Select(ParseNumber));
                break;
            case "target":
                SetTargetScore(ParseNumber(words[0]));
                break;
            case "objectives":
                foreach (var word in words)
                    board.Goals.Open(
                        ObjectiveNames.TryGetValue(word, out var objective) ? objective : ParseNumber(word)
                    );
                break;
            case "orders":
                foreach (var order in words.Select(word => word.Split('=')))
                    board.Goals.AddOrder(ParseNumber(order[0]), ParseNumber(order[1]));
                break;
        }
    }

    private void SetTargetScore(int target)
    {
        board.Score.SetTarget(target);
        board.Goals.Open(Objective.Score);
    }

    private static int ParseNumber(string text) => int.Parse(text, CultureInfo.InvariantCulture);
}
