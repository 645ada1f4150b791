using System.Globalization;
using Pelloria.Game;
using Pelloria.Tools.LevelCheck;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>
/// Finds out from plays how many moves a board needs, and gives it these, its stars and its easier form.
/// </summary>
internal sealed class Tuner(TrialPlays trials)
{
    /// <summary>A misfit that is a mistake of the game and not of the board.</summary>
    internal const string Fault = "a fault";

    private const int LeastMoves = 12;

    /// <summary>No level gets more, apart from easier forms.</summary>
    internal const int MostMoves = 40;

    // ---- Levels by hand ----

    /// <summary>The easier form of a level that was made by hand, and how hard the level itself is.</summary>
    public async Task<Tuned> MakeEasier(int level, string document)
    {
        var board = new TunedBoard(level.ToString(CultureInfo.InvariantCulture), level, document);
        var plays = await trials.PlayAllAtOnce(board);
        var needs = new Needs(plays.Simple);
        return new Tuned(
            board.Name,
            Things: "by hand",
            document,
            board.DocumentWith(EasyLimit(needs, board.Limit, board.Unit)),
            board.Limit,
            Percent(needs.ShareWithin(board.Limit)),
            Percent(new Needs(plays.Good).ShareWithin(board.Limit)),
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
        BoardPlays? before = null
    )
    {
        var plays = await trials.PlayAll(board, before ?? BoardPlays.None);
        var needs = new Needs(plays.Simple);
        var goodNeeds = new Needs(plays.Good);
        var likelyLimit = BestLimit(aim, needs, goodNeeds, board.Unit);
        var (limit, wins, last) = await CorrectLimit(board, aim, needs, likelyLimit);
        var goodWins = goodNeeds.ShareWithin(limit);
        var hasFault = plays.HasFault || last.Exists(play => play.Fault is not null);
        var misfit = hasFault
            ? Fault
            : FindMisfit(aim, wins, goodWins) ?? BoardCritic.FindFlaw(level, board, plays.Simple, plays.Good);
        var stars = StarsOf(last);
        return new Tuned(
            board.Name,
            things,
            board.DocumentWith(limit, stars),
            board.DocumentWith(EasyLimit(needs, limit, board.Unit), stars),
            limit,
            Percent(wins),
            Percent(goodWins),
            needs.Count + last.Count,
            misfit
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
        const int corrections = 2;
        for (var round = 1; ; round++)
        {
            var plays = await trials.PlayWithLimit(board, limit, round);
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
        // What a good player should win more than a simple one, unless nearly everybody wins.
        const double usualLead = 0.08,
            nearlyAll = 0.9;
        var leastGoodWins = Math.Min(wins + usualLead, nearlyAll);
        var doubt = trials.DoubtOfGoodWins;
        if (wins < aim.LeastWins)
            return "too hard";
        if (wins > aim.MostWins)
            return "too easy";
        if (goodWins < leastGoodWins - doubt)
            return "luck decides";
        if (goodWins < aim.LeastGoodWins - doubt)
            return "too hard for the good player";
        return goodWins > aim.MostGoodWins + doubt ? "too easy for the good player" : null;
    }

    /// <summary>So many moves or seconds that nearly everybody wins, but at most twice as many as usual.</summary>
    private static int EasyLimit(Needs needs, int limit, int unit)
    {
        const double nearlyEverybody = 0.95;
        return Math.Max(limit + 2 * unit, Math.Min(needs.LimitFor(nearlyEverybody), limit * 2));
    }

    private static int Percent(double share) => (int)Math.Round(share * 100);

    /// <summary>
    /// Nearly all winners get the first star, at least half of them the second, one in seven the third. So says the
    /// page of content/levels, for levels by hand.
    /// </summary>
    /// <returns>The three scores; null if nobody has won.</returns>
    private static int[]? StarsOf(List<PlayResult> plays)
    {
        const int step = 500;
        List<int> scores = [.. plays.Where(play => play.Won).Select(play => play.Score).Order()];
        if (scores.Count == 0)
            return null;
        var third = ScoreAt(0.86);
        var second = Math.Min(ScoreAt(0.5), third * 0.8);
        var first = Math.Min(ScoreAt(0.03), third / 2);
        return [Math.Max(step, Round(first)), Math.Max(2 * step, Round(second)), Math.Max(3 * step, Round(third))];

        // The score that so large a share of the winners does not pass.
        int ScoreAt(double share) => scores[(int)(share * (scores.Count - 1))];
        static int Round(double score) => (int)Math.Round(score / StarScores.ShareOfMark / step) * step;
    }
}
