using System.Globalization;
using Pelloria.Tools.LevelCheck;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>Has a board played as often as it takes to know how hard it is.</summary>
/// <param name="folder">For the levels that are being played.</param>
/// <param name="thoroughness">1 for all plays that a good level is worth, 0.5 for half of them.</param>
internal sealed class TrialPlays(Players players, string folder, double thoroughness)
{
    /// <summary>Of the good player's plays. Those of the simple one begin with 1.</summary>
    private const int FirstGoodSeed = 9001;

    // ---- How many plays ----

    /// <summary>Of each player: fewer tell nothing.</summary>
    private const int LeastPlays = 6;

    private int PlaysOf(int usual) => Math.Max(LeastPlays, (int)(usual * thoroughness));

    /// <summary>Of the simple player, for a board that is likely to stay.</summary>
    private int AllPlays => PlaysOf(70);

    private int AllGoodPlays => PlaysOf(25);

    /// <summary>With the limit that the level gets.</summary>
    private int LastPlays => PlaysOf(40);

    /// <summary>All plays of the simple player for a finished level.</summary>
    internal int PlaysOfLevel => AllPlays + LastPlays;

    /// <summary>How far off the share may be that the good player wins in so few plays.</summary>
    internal double DoubtOfGoodWins => 0.4 / Math.Sqrt(AllGoodPlays);

    // ---- With the longest limit ----

    /// <summary>A few plays, which tell whether the rest is worth the time.</summary>
    internal Task<BoardPlays> PlayFirst(TunedBoard board) =>
        PlayUpTo(simpleCount: PlaysOf(12), goodCount: PlaysOf(10), board, BoardPlays.None);

    /// <param name="before">Those that there are already. They count, too.</param>
    internal Task<BoardPlays> PlayAll(TunedBoard board, BoardPlays before) =>
        PlayUpTo(AllPlays, AllGoodPlays, board, before);

    /// <summary>For a level whose limit stays, so that no plays with another one follow.</summary>
    internal Task<BoardPlays> PlayAllAtOnce(TunedBoard board) =>
        PlayUpTo(PlaysOfLevel, AllGoodPlays, board, BoardPlays.None);

    /// <summary>Adds plays until there are so many of each player. Both play at the same time.</summary>
    private async Task<BoardPlays> PlayUpTo(int simpleCount, int goodCount, TunedBoard board, BoardPlays before)
    {
        var simpleOptions = new PlayOptions
        {
            Limit = board.LongestLimit,
            SkipsClosing = true,
        };
        var goodOptions = simpleOptions with { Skill = Skill.Good };
        var (simpleBefore, goodBefore) = (before.Simple.Count, before.Good.Count);
        var moreSimple = Play(board, 1 + simpleBefore, simpleCount - simpleBefore, simpleOptions);
        var moreGood = Play(board, FirstGoodSeed + goodBefore, goodCount - goodBefore, goodOptions);
        return new BoardPlays([.. before.Simple, .. await moreSimple], [.. before.Good, .. await moreGood]);
    }

    // ---- With the limit of the level ----

    /// <summary>The simple player plays up to the end of the closing sequence, which decides the score.</summary>
    /// <param name="round">From 1 on. Another number gives other plays.</param>
    internal Task<List<PlayResult>> PlayWithLimit(TunedBoard board, int limit, int round)
    {
        const int seedsOfRound = 1000;
        var options = new PlayOptions { Limit = limit };
        return Play(board, 1 + round * seedsOfRound, LastPlays, options);
    }

    // ---- Playing ----

    private async Task<List<PlayResult>> Play(TunedBoard board, int firstSeed, int count, PlayOptions options)
    {
        var file = Path.Combine(folder, string.Create(CultureInfo.InvariantCulture, $"Level-{board.Number}.xml"));
        // Both players may be at it at once: neither must find half a document.
        var next = Path.Combine(folder, Path.GetRandomFileName());
        await File.WriteAllTextAsync(next, board.Document);
        File.Move(next, file, overwrite: true);
        var plays = await players.Play(file, firstSeed, count, options);
        foreach (var play in plays.Where(play => play.Fault is not null))
            Console.Error.WriteLine($"Level {board.Name}, seed {play.Seed}: {play.Fault}");
        return plays;
    }
}
