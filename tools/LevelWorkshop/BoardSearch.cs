using System.Globalization;
using Pelloria.Tools.LevelCheck;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>Deals out one board after the other for a level, until one is as hard as it should be.</summary>
/// <param name="deal">
/// Brings another board, by the number of the attempt and how much there should be to do, see <see cref="Road.Deal"/>.
/// </param>
internal sealed class BoardSearch(Tuner tuner, Func<PlannedLevel, int, double, string?> deal)
{
    private const int Attempts = 14;

    /// <summary>Boards that are nearly good. With so many, the search ends.</summary>
    private const int EnoughNearlyGood = 4;

    /// <summary>
    /// No number may stay empty: where no board with all things is good enough, one with fewer of them does.
    /// </summary>
    /// <param name="draft">The first board to try; null for one that is dealt out now.</param>
    /// <param name="winsOfFirstForm">See <see cref="Aim.Of"/>.</param>
    internal async Task<Tuned?> Make(PlannedLevel level, string? draft, int? winsOfFirstForm)
    {
        if (await TryMake(level, draft, Aim.Of(level, winsOfFirstForm)) is { } made)
            return made;
        return level.Simpler() is { } simpler ? await Make(simpler, draft: null, winsOfFirstForm) : null;
    }

    /// <summary>A board that has stood its first plays.</summary>
    private sealed record Candidate(TunedBoard Board, Tuner.FirstPlays Plays)
    {
        internal double Liveliness { get; } = BoardCritic.LivelinessOf(Plays.Good);
    }

    /// <returns>null if no board is good enough, which is printed with the reasons.</returns>
    private async Task<Tuned?> TryMake(PlannedLevel level, string? draft, Aim aim)
    {
        const double lively = 0.3;
        const int enoughCandidates = 2;
        var things = string.Join(' ', level.Things);
        var effort = 1.0;
        List<string> reasons = [];
        List<Tuned> nearlyGood = [];
        List<Candidate> candidates = [];
        for (var attempt = 0; attempt < Attempts && nearlyGood.Count < EnoughNearlyGood; attempt++)
        {
            var document = attempt == 0 && draft is not null ? draft : deal(level, attempt + 1, effort);
            if (document is null)
            {
                reasons.Add("no room");
                effort = (effort + 1) / 2;
                continue;
            }

            var board = new TunedBoard(level.Name, level.Number, document);
            var plays = await tuner.PlayFirst(board);
            if (plays.HasFault)
                continue;
            if (FindWrongLength(board, plays, aim) is var (reason, change))
            {
                reasons.Add(reason);
                effort *= change;
                continue;
            }

            var isNearEnd = attempt >= Attempts - 2;
            if (!isNearEnd && BoardCritic.FindFlaw(level, board, plays.Simple, plays.Good) is { } flaw)
            {
                reasons.Add(flaw);
                continue;
            }

            // Of two boards that would do the livelier one becomes the level.
            candidates.Add(new Candidate(board, plays));
            var mayLookOn = attempt < Attempts / 2 && candidates.Count < enoughCandidates;
            if (mayLookOn && candidates[^1].Liveliness < lively)
                continue;
            foreach (var candidate in candidates.OrderByDescending(one => one.Liveliness))
            {
                var made = await tuner.Tune(level, candidate.Board, aim, things, candidate.Plays);
                if (made.Misfit is null)
                    return made;
                reasons.Add(made.Misfit);
                if (made.Misfit != Tuner.Fault && IsWonAsOftenAsWanted(made, aim))
                    nearlyGood.Add(made);
            }

            candidates.Clear();
        }

        if (nearlyGood.Count == 0)
            Console.WriteLine($"{level.Name,5}  no board with {things} is good enough: {string.Join(", ", reasons)}");
        return nearlyGood.MaxBy(made => Math.Min(made.GoodWins, aim.MostGoodWins * 100));
    }

    private static bool IsWonAsOftenAsWanted(Tuned made, Aim aim) =>
        made.SimpleWins >= aim.LeastWins * 100 && made.SimpleWins <= aim.MostWins * 100;

    /// <returns>
    /// Why a board takes much too long or is over too soon, and by what the effort of the next one should be
    /// multiplied; null if its length is right.
    /// </returns>
    private static (string Reason, double Change)? FindWrongLength(TunedBoard board, Tuner.FirstPlays plays, Aim aim)
    {
        const double leastChange = 0.6,
            mostChange = 1.6;
        var usual = aim.Moves * board.Unit;
        var needed = board.NeedsOf(plays.Simple).LimitFor(aim.Wins);
        if (needed == Needs.Never)
            return ("much too long", leastChange);
        if (needed <= usual * 1.7 && needed >= usual * 0.55)
            return null;
        var reason = string.Create(CultureInfo.InvariantCulture, $"{needed} moves");
        return (reason, Math.Clamp(usual / needed, leastChange, mostChange));
    }
}
