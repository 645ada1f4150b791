using System.Globalization;
using Pelloria.Tools.LevelCheck;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>
/// Has boards played until it is known how many moves they need, and gives them these, their stars and their easier
/// form.
/// </summary>
/// <param name="folder">For the levels that are being played.</param>
/// <param name="thoroughness">1 for all plays that a good level is worth, 0.5 for half of them.</param>
internal sealed class Tuner(Players players, string folder, double thoroughness)
{
    /// <summary>A misfit that is a mistake of the game and not of the board.</summary>
    internal const string Fault = "a fault";

    private const int LeastMoves = 12,
        MostMoves = 40;

    /// <summary>Seconds of game time from one look at the board to the next.</summary>
    private const float Frame = 0.05f;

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

    // ---- Playing ----

    /// <summary>The plays of a board with the longest limit.</summary>
    internal sealed record FirstPlays(List<PlayResult> Simple, List<PlayResult> Good)
    {
        internal bool HasFault => Simple.Concat(Good).Any(play => play.Fault is not null);
    }

    /// <summary>Plays that take a second or two, and tell whether the rest is worth the time.</summary>
    internal Task<FirstPlays> PlayFirst(TunedBoard board) =>
        PlayOn(board, new FirstPlays([], []), simple: PlaysOf(12), good: PlaysOf(10));

    /// <summary>Adds plays until there are so many of each player.</summary>
    private async Task<FirstPlays> PlayOn(TunedBoard board, FirstPlays before, int simple, int good)
    {
        var options = new PlayOptions
        {
            Limit = board.LongestLimit,
            SkipsClosing = true,
            Frame = Frame,
        };
        var (simpleBefore, goodBefore) = (before.Simple.Count, before.Good.Count);
        // Both play at the same time.
        var moreSimple = Play(board, 1 + simpleBefore, simple - simpleBefore, options);
        var moreGood = Play(
            board,
            FirstGoodSeed + goodBefore,
            good - goodBefore,
            options with
            {
                Skill = Skill.Good,
            }
        );
        return new FirstPlays([.. before.Simple, .. await moreSimple], [.. before.Good, .. await moreGood]);
    }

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

    // ---- Levels by hand ----

    /// <summary>The easier form of a level that was made by hand, and how hard that one is.</summary>
    public async Task<Tuned> MakeEasier(int level, string document)
    {
        var board = new TunedBoard(level.ToString(CultureInfo.InvariantCulture), level, document);
        var plays = await PlayOn(board, new FirstPlays([], []), simple: AllPlays + LastPlays, good: AllGoodPlays);
        var needs = board.NeedsOf(plays.Simple);
        return new Tuned(
            board.Name,
            Things: "by hand",
            document,
            board.With(EasyLimit(needs, board.Limit, board.Unit)),
            board.Limit,
            Percent(needs.ShareWithin(board.Limit)),
            Percent(board.NeedsOf(plays.Good).ShareWithin(board.Limit)),
            needs.Count
        );
    }

    // ---- Levels of the plan ----

    /// <summary>Gives a board its limit, its stars and its easier form.</summary>
    /// <param name="things">What is on the board, for the table of results.</param>
    /// <param name="before">What is known already; null for a board that was not played yet.</param>
    public async Task<Tuned> Tune(
        PlannedLevel level,
        TunedBoard board,
        Aim aim,
        string things,
        FirstPlays? before = null
    )
    {
        var plays = await PlayOn(board, before ?? new FirstPlays([], []), AllPlays, AllGoodPlays);
        var needs = board.NeedsOf(plays.Simple);
        var goodNeeds = board.NeedsOf(plays.Good);
        var (limit, wins, last) = await CorrectLimit(board, aim, needs, BestLimit(aim, needs, goodNeeds, board.Unit));
        var goodWins = goodNeeds.ShareWithin(limit);
        var hasFault = plays.HasFault || last.Exists(play => play.Fault is not null);
        var stars = StarsOf(last);
        return new Tuned(
            board.Name,
            things,
            board.With(limit, stars),
            board.With(EasyLimit(needs, limit, board.Unit), stars),
            limit,
            Percent(wins),
            Percent(goodWins),
            needs.Count + last.Count,
            Misfit: hasFault
                ? Fault
                : FindMisfit(aim, wins, goodWins) ?? BoardCritic.FindFlaw(level, board, plays.Simple, plays.Good)
        );
    }

    /// <summary>The limit with which both players come nearest to what they should win.</summary>
    private static int BestLimit(Aim aim, Needs needs, Needs goodNeeds, int unit)
    {
        return Enumerable.Range(LeastMoves, MostMoves - LeastMoves + 1).Select(moves => moves * unit).MinBy(MissOf);

        double MissOf(int limit)
        {
            var wins = needs.ShareWithin(limit);
            return Math.Abs(wins - aim.Wins)
                + 3 * Outside(wins, aim.LeastWins, aim.MostWins)
                + Outside(goodNeeds.ShareWithin(limit), aim.LeastGoodWins, aim.MostGoodWins);
        }

        static double Outside(double share, double least, double most) =>
            Math.Max(0, Math.Max(least - share, share - most));
    }

    /// <summary>
    /// New plays with the limit, up to the end of the closing sequence, say how good it is. If it is wrong, it changes
    /// by one move, and by another one.
    /// </summary>
    /// <returns>The limit, the share of wins with it, and the last of these plays.</returns>
    private async Task<(int Limit, double Wins, List<PlayResult> Plays)> CorrectLimit(
        TunedBoard board,
        Aim aim,
        Needs needs,
        int limit
    )
    {
        const int corrections = 2,
            seedsOfRound = 1000;
        for (var round = 1; ; round++)
        {
            var options = new PlayOptions { Limit = limit, Frame = Frame };
            var plays = await Play(board, 1 + round * seedsOfRound, LastPlays, options);
            var won = needs.CountWithin(limit) + plays.Count(play => play.Won);
            var wins = won / (double)(needs.Count + plays.Count);
            var next = limit;
            if (wins < aim.LeastWins)
                next += board.Unit;
            else if (wins > aim.MostWins)
                next -= board.Unit;
            var isPossible = next >= LeastMoves * board.Unit && next <= MostMoves * board.Unit;
            if (next == limit || round > corrections || !isPossible)
                return (limit, wins, plays);
            limit = next;
        }
    }

    /// <summary>What is wrong with the shares that the two players win; null if nothing.</summary>
    private string? FindMisfit(Aim aim, double wins, double goodWins)
    {
        // How far off the result of so few plays may be.
        var doubt = 0.4 / Math.Sqrt(AllGoodPlays);
        if (wins < aim.LeastWins)
            return "too hard";
        if (wins > aim.MostWins)
            return "too easy";
        if (goodWins < Math.Min(wins + 0.08, 0.9) - doubt)
            return "luck decides";
        if (goodWins < aim.LeastGoodWins - doubt)
            return "too hard for the good player";
        return goodWins > aim.MostGoodWins + doubt ? "too easy for the good player" : null;
    }

    /// <summary>So many moves or seconds that nearly everybody wins, but never so many that it becomes dull.</summary>
    private static int EasyLimit(Needs needs, int limit, int unit)
    {
        const double nearlyEverybody = 0.95;
        return Math.Max(limit + 2 * unit, Math.Min(needs.LimitFor(nearlyEverybody), limit * 2));
    }

    private static int Percent(double share) => (int)Math.Round(share * 100);

    /// <summary>Nearly all winners get the first star, half of them the second, one in seven the third.</summary>
    /// <returns>The three scores; null if nobody has won.</returns>
    private static int[]? StarsOf(List<PlayResult> plays)
    {
        const int step = 500;
        // The game gives each star a little before its mark.
        const double given = 0.9;
        List<int> scores = [.. plays.Where(play => play.Won).Select(play => play.Score).Order()];
        if (scores.Count == 0)
            return null;
        var third = ScoreAt(0.86);
        var second = Math.Min(ScoreAt(0.5), third * 0.8);
        var first = Math.Min(ScoreAt(0.03), third / 2);
        return [Math.Max(step, Round(first)), Math.Max(2 * step, Round(second)), Math.Max(3 * step, Round(third))];

        int ScoreAt(double share) => scores[(int)(share * (scores.Count - 1))];
        static int Round(double score) => (int)Math.Round(score / given / step) * step;
    }
}
