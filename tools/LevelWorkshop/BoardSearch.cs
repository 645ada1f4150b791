using System.Globalization;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>Brings one board after the other for a level, see <see cref="Road.Deal"/>.</summary>
/// <param name="attempt">Another number gives another board.</param>
/// <param name="effort">How much there should be to do; 1 is usual.</param>
/// <returns>The document; null if no board fits.</returns>
internal delegate string? BoardDealer(PlannedLevel level, int attempt, double effort);

/// <summary>Has boards dealt out and played for a level, until one is as hard as it should be.</summary>
internal sealed class BoardSearch
{
    private const int Attempts = 14;

    /// <summary>The last ones, whose boards may have a flaw: that is better than no board.</summary>
    private const int LenientAttempts = 2;

    private readonly TrialPlays trials;
    private readonly Tuner tuner;
    private readonly BoardDealer deal;
    private readonly PlannedLevel level;
    private readonly Aim aim;

    /// <summary>Changes after boards that take too long or are over too soon, and when no board fits.</summary>
    private double effort = 1;

    /// <summary>What was wrong with the boards so far.</summary>
    private readonly List<string> reasons = [];

    /// <summary>Boards that have stood their first plays, and wait for the others.</summary>
    private readonly List<Candidate> candidates = [];

    /// <summary>Finished levels that are won as often as they should be, but have another flaw.</summary>
    private readonly List<Tuned> nearlyGood = [];

    private sealed record Candidate(TunedBoard Board, BoardPlays Plays)
    {
        internal double Liveliness { get; } = BoardCritic.LivelinessOf(Plays.Good);
    }

    private BoardSearch(TrialPlays trials, BoardDealer deal, PlannedLevel level, Aim aim)
    {
        this.trials = trials;
        tuner = new Tuner(trials);
        this.deal = deal;
        this.level = level;
        this.aim = aim;
    }

    /// <summary>
    /// No number may stay empty: where no board with all things is good enough, one with fewer of them does.
    /// </summary>
    /// <param name="draft">The first board to try; null for one that is dealt out now.</param>
    /// <param name="winsOfFirstForm">See <see cref="Aim.Of(PlannedLevel, int?)"/>.</param>
    internal static async Task<Tuned?> MakeLevel(
        TrialPlays trials,
        BoardDealer deal,
        PlannedLevel level,
        string? draft,
        int? winsOfFirstForm
    )
    {
        for (var recipe = level; recipe is not null; recipe = recipe.Simpler())
        {
            var search = new BoardSearch(trials, deal, recipe, Aim.Of(recipe, winsOfFirstForm));
            if (await search.Run(recipe == level ? draft : null) is { } made)
                return made;
        }

        return null;
    }

    /// <returns>null if no board is good enough, which is printed with the reasons.</returns>
    private async Task<Tuned?> Run(string? draft)
    {
        const int enoughNearlyGood = 4;
        for (var attempt = 0; attempt < Attempts && nearlyGood.Count < enoughNearlyGood; attempt++)
        {
            var document = attempt == 0 && draft is not null ? draft : deal(level, attempt + 1, effort);
            if (document is null)
            {
                reasons.Add("no room");
                effort = (effort + 1) / 2;
                continue;
            }

            var board = new TunedBoard(level.Name, level.Number, document);
            if (!await TryFirstPlays(board, mayHaveFlaw: attempt >= Attempts - LenientAttempts))
                continue;
            var isEarly = attempt < Attempts / 2;
            if (isEarly && IsOnlyCandidateDull)
                continue;
            if (await FinishCandidates() is { } made)
                return made;
        }

        // A dull board may still wait to be compared with another one, and none has come.
        if (await FinishCandidates() is { } last)
            return last;
        if (nearlyGood.Count == 0)
            Console.WriteLine(
                $"{level.Name,5}  no board with {Things} is good enough: {string.Join(", ", reasons)}"
            );
        // The one that good players win most often. More than MostGoodWins is no better.
        return nearlyGood.MaxBy(made => Math.Min(made.GoodWins, aim.MostGoodWins * 100));
    }

    private string Things => string.Join(' ', level.Things);

    // ---- The first plays ----

    /// <summary>Lets a board be played a few times, and makes it a candidate if nothing is wrong with it.</summary>
    private async Task<bool> TryFirstPlays(TunedBoard board, bool mayHaveFlaw)
    {
        var plays = await trials.PlayFirst(board);
        if (plays.HasFault)
            return false;
        if (FindWrongLength(board, plays) is var (reason, changeOfEffort))
        {
            reasons.Add(reason);
            effort *= changeOfEffort;
            return false;
        }

        if (!mayHaveFlaw && BoardCritic.FindFlaw(level, board, plays.Simple, plays.Good) is { } flaw)
        {
            reasons.Add(flaw);
            return false;
        }

        candidates.Add(new Candidate(board, plays));
        return true;
    }

    /// <returns>
    /// Why the board takes too long or is over too soon, and by what the effort of the next one should be multiplied;
    /// null if its length is right.
    /// </returns>
    private (string Reason, double ChangeOfEffort)? FindWrongLength(TunedBoard board, BoardPlays plays)
    {
        // As shares of the usual number of moves, and of the effort so far.
        const double shortest = 0.55,
            longest = 1.7,
            leastChange = 0.6,
            mostChange = 1.6;
        var usual = aim.Moves * board.Unit;
        var needed = new Needs(plays.Simple).LimitFor(aim.Wins);
        if (needed == Needs.Never)
            return ("much too long", leastChange);
        if (needed <= usual * longest && needed >= usual * shortest)
            return null;
        var reason = string.Create(CultureInfo.InvariantCulture, $"{needed / board.Unit} moves");
        return (reason, Math.Clamp(usual / needed, leastChange, mostChange));
    }

    /// <summary>Then it waits for another one to be compared with: the livelier of both becomes the level.</summary>
    private bool IsOnlyCandidateDull
    {
        get
        {
            const double lively = 0.3;
            return candidates.Count == 1 && candidates[0].Liveliness < lively;
        }
    }

    // ---- All other plays ----

    /// <returns>The first level that is good, beginning with the liveliest board; null if none is.</returns>
    private async Task<Tuned?> FinishCandidates()
    {
        foreach (var candidate in candidates.OrderByDescending(one => one.Liveliness))
        {
            var made = await tuner.Tune(level, candidate.Board, aim, Things, candidate.Plays);
            if (made.Misfit is null)
                return made;
            reasons.Add(made.Misfit);
            var isWonAsWanted = made.SimpleWins >= aim.LeastWins * 100 && made.SimpleWins <= aim.MostWins * 100;
            if (made.Misfit != Tuner.Fault && isWonAsWanted)
                nearlyGood.Add(made);
        }

        candidates.Clear();
        return null;
    }
}
