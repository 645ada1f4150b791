using System.Globalization;
using System.Text.RegularExpressions;
using Pelloria.Tools.LevelCheck;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>A finished level and what its plays showed, in per cent.</summary>
/// <param name="Plays">How many plays of the simple player it rests on.</param>
/// <param name="Misfit">Why the board should be another one; null if it is good.</param>
public sealed record Tuned(
    string Level,
    string Things,
    string Document,
    string EasyDocument,
    int Limit,
    int SimpleWins,
    int GoodWins,
    int Plays,
    string? Misfit = null
);

/// <summary>Has boards played until one is as hard as it should be, and gives it its moves and stars.</summary>
/// <param name="thoroughness">1 for all plays that a good level is worth.</param>
public sealed partial class Tuner(Players players, string folder, double thoroughness)
{
    private const int Tries = 14,
        Glance = 6,
        EnoughNearly = 4,
        EnoughPromising = 2,
        Corrections = 2,
        LeastMoves = 12,
        MostMoves = 40,
        LongestMoves = 44,
        SecondsOfMove = 4,
        FirstGoodSeed = 9001,
        Never = int.MaxValue;
    private const string Fault = "a fault";
    private const float Frame = 0.05f;
    private const double EasyShare = 0.95,
        LeastChoice = 4,
        MostStuck = 0.12,
        MostCutShort = 0.06,
        Lively = 0.3;

    private int FirstPlays => Math.Max(Glance, (int)(12 * thoroughness));

    private int FirstGoodPlays => Math.Max(Glance, (int)(10 * thoroughness));

    /// <summary>Of a board that is likely to stay.</summary>
    private int AllPlays => Math.Max(FirstPlays, (int)(70 * thoroughness));

    private int LastPlays => Math.Max(Glance, (int)(40 * thoroughness));

    private int GoodPlays => Math.Max(Glance, (int)(25 * thoroughness));

    /// <summary>Shares of plays that the two players should win, and moves that such a level should take.</summary>
    private sealed record Aim(
        double Least,
        double Wanted,
        double Most,
        double Moves,
        double GoodLeast = 0.85,
        double GoodMost = 1
    );

    /// <param name="firstWins">Of the level's first form, in per cent, for its harder one.</param>
    private static Aim AimOf(PlannedLevel level, int? firstWins)
    {
        const double harder = 0.15,
            margin = 0.05,
            hardest = 0.15;
        // Whoever loses one of the five levels has to begin with the first one again.
        var aim = (level.Difficulty, level.Event?.Length) switch
        {
            (Difficulty.Hard, 5) => new Aim(0.58, 0.65, 0.72, 21, 0.7),
            (_, 5) => new Aim(0.8, 0.86, 0.92, 18),
            (Difficulty.Hard, 10) => new Aim(0.27, 0.35, 0.43, 24, 0.5),
            (Difficulty.Hard, _) => new Aim(0.16, 0.27, 0.35, 25, 0.5, 0.75),
            (Difficulty.Easy, _) => new Aim(0.86, 0.92, 1, 17),
            _ => new Aim(0.57, 0.73, 0.85, 20),
        };
        if (level.Event is not { IsUpper: true })
            return aim;
        var wanted = Math.Max((firstWins / 100.0 ?? aim.Wanted) - harder, hardest);
        return aim with
        {
            Least = wanted - margin,
            Wanted = wanted,
            Most = wanted + margin,
            GoodLeast = Math.Min(aim.GoodLeast, wanted + harder),
        };
    }

    /// <summary>
    /// No number may stay empty: where no board with all things is good enough, one with fewer of them does.
    /// </summary>
    /// <param name="draft">The first board to try; null for one that is dealt now.</param>
    /// <param name="deal">Brings another board, by the number of the attempt and how much there should be to
    /// do.</param>
    /// <param name="firstWins">What a simple player wins of the first form of a level whose harder form is
    /// made.</param>
    public async Task<Tuned?> Make(
        PlannedLevel level,
        string? draft,
        Func<PlannedLevel, int, double, string?> deal,
        int? firstWins = null
    )
    {
        for (var recipe = level; recipe is not null; (recipe, draft) = (recipe.Simpler(), null))
            if (await Try(recipe, draft, deal, firstWins) is { } made)
                return made;
        return null;
    }

    private async Task<Tuned?> Try(
        PlannedLevel level,
        string? draft,
        Func<PlannedLevel, int, double, string?> deal,
        int? firstWins
    )
    {
        var aim = AimOf(level, firstWins);
        var things = string.Join(' ', level.Things);
        var effort = 1.0;
        List<string> reasons = [];
        List<Tuned> nearly = [];
        List<(Board Board, List<PlayResult> Plays, List<PlayResult> Good)> promising = [];
        for (var attempt = 0; attempt < Tries && nearly.Count < EnoughNearly; attempt++)
        {
            if (
                (attempt == 0 ? draft : null) is not { } document
                && (document = deal(level, attempt + 1, effort)) is null
            )
            {
                reasons.Add("no room");
                effort = (effort + 1) / 2;
                continue;
            }

            var board = new Board(level.Name, level.Number, document);
            // A second or two of play tells whether the rest is worth the time.
            var (simple, skilled) = (
                Play(board, 1, FirstPlays, Longest(board)),
                Play(board, FirstGoodSeed, FirstGoodPlays, Longest(board) with { Skill = Skill.Good })
            );
            var (plays, good) = (await simple, await skilled);
            if (plays.Concat(good).Any(play => play.Fault is not null))
                continue;
            var typical = aim.Moves * board.Unit;
            var limit = At(board.Needs(plays), aim.Wanted);
            if (limit > typical * 1.7 || limit < typical * 0.55)
            {
                reasons.Add(
                    limit == Never ? "much too long" : string.Create(CultureInfo.InvariantCulture, $"{limit} moves")
                );
                effort *= limit == Never ? 0.6 : Math.Clamp(typical / limit, 0.6, 1.6);
                continue;
            }

            if ((FlawOf(board, plays) ?? DullnessOf(good, level)) is { } flaw && attempt < Tries - 2)
            {
                reasons.Add(flaw);
                continue;
            }

            // Of two boards that would do the livelier one becomes the level.
            promising.Add((board, plays, good));
            if (promising.Count < EnoughPromising && LifeOf(good) < Lively && attempt < Tries / 2)
                continue;
            while (promising.Count > 0)
            {
                var best = promising.MaxBy(one => LifeOf(one.Good));
                promising.Remove(best);
                var made = await Finish(level, best.Board, aim, things, best.Plays, best.Good);
                if (made.Misfit is null)
                    return made;
                reasons.Add(made.Misfit);
                if (made.Misfit != Fault && made.SimpleWins >= aim.Least * 100 && made.SimpleWins <= aim.Most * 100)
                    nearly.Add(made);
            }
        }

        if (nearly.Count == 0)
            Console.WriteLine($"{level.Name,5}  no board with {things} is good enough: {string.Join(", ", reasons)}");
        return nearly.MaxBy(made => Math.Min(made.GoodWins, aim.GoodMost * 100));
    }

    /// <summary>Keeps a level's board and finds the rest anew.</summary>
    public Task<Tuned> Tune(PlannedLevel level, string document, string things, int? firstWins = null) =>
        Finish(level, new Board(level.Name, level.Number, document), AimOf(level, firstWins), things, [], []);

    /// <summary>Gives a board its limit, its stars and its easier form.</summary>
    /// <param name="plays">Those of the simple player, with the longest limit, that are known already.</param>
    /// <param name="good">The same of the good one.</param>
    private async Task<Tuned> Finish(
        PlannedLevel level,
        Board board,
        Aim aim,
        string things,
        List<PlayResult> plays,
        List<PlayResult> good
    )
    {
        var (simple, skilled) = (
            Play(board, 1 + plays.Count, AllPlays - plays.Count, Longest(board)),
            Play(board, FirstGoodSeed + good.Count, GoodPlays - good.Count, Longest(board) with { Skill = Skill.Good })
        );
        plays.AddRange(await simple);
        good.AddRange(await skilled);
        var (needs, goodNeeds) = (board.Needs(plays), board.Needs(good));
        var limit = LimitFor(aim, needs, goodNeeds, board.Unit);

        // New plays, up to the end of the closing show, say how true that is.
        List<PlayResult> last = [];
        var wins = 0.0;
        for (var round = 1; round <= 1 + Corrections; round++)
        {
            last = await Play(board, 1 + round * 1000, LastPlays, new PlayOptions { Limit = limit, Frame = Frame });
            wins =
                (needs.Count(need => need <= limit) + last.Count(play => play.Won))
                / (double)(needs.Count + last.Count);
            var step =
                wins < aim.Least ? board.Unit
                : wins > aim.Most ? -board.Unit
                : 0;
            if (
                step == 0
                || round > Corrections
                || limit + step < LeastMoves * board.Unit
                || limit + step > MostMoves * board.Unit
            )
                break;
            limit += step;
        }

        var goodWins = ShareWithin(goodNeeds, limit);
        // How far off the result of so few plays may be.
        var doubt = 0.4 / Math.Sqrt(GoodPlays);
        var misfit =
            plays.Concat(good).Concat(last).Any(play => play.Fault is not null) ? Fault
            : wins < aim.Least ? "too hard"
            : wins > aim.Most ? "too easy"
            : goodWins < Math.Min(wins + 0.08, 0.9) - doubt ? "luck decides"
            : goodWins < aim.GoodLeast - doubt ? "too hard for the good player"
            : goodWins > aim.GoodMost + doubt ? "too easy for the good player"
            : FlawOf(board, plays) ?? DullnessOf(good, level);
        var stars = last.Exists(play => play.Won)
            ? Stars([.. last.Where(play => play.Won).Select(play => play.Score).Order()])
            : null;
        return new Tuned(
            board.Name,
            things,
            board.With(limit, stars),
            board.With(EasyLimit(needs, limit, board.Unit), stars),
            limit,
            Percent(wins),
            Percent(goodWins),
            needs.Count + last.Count,
            misfit
        );
    }

    /// <summary>What no number of moves can mend.</summary>
    private static string? FlawOf(Board board, List<PlayResult> plays)
    {
        var needs = board.Needs(plays);
        return plays.Average(play => play.Choice) < LeastChoice ? "little to choose from"
            : plays.Average(play => play.BeganStuck ? 1 : 0) > MostStuck ? "begins without a move"
            : plays.Average(play => play.EndedStuck ? 1 : 0) > MostCutShort
                ? "ends without a move, or with a monster on its saucer"
            : Math.Min(At(needs, 0.9), board.Longest) > 2.2 * At(needs, 0.5) ? "now and then much too long"
            : null;
    }

    /// <summary>How much happens on a board, and how much of it opens.</summary>
    private static double LifeOf(List<PlayResult> good) =>
        good.Average(play =>
            Math.Min(play.Opened, 25) / 50.0
            + Math.Min(play.Filled, 0.6) / 2
            - play.Idle
            - play.Drought / 15.0
            - play.Narrow / 2
        );

    /// <summary>What a good player has too little of.</summary>
    private static string? DullnessOf(List<PlayResult> good, PlannedLevel level)
    {
        const double mostNarrow = 0.18,
            mostBarren = 0.4;
        var (mostIdle, longestDrought) = level.Things.Exists(thing => Thing.All[thing].TakesItsTime)
            ? (0.55, 6)
            : (0.4, 4);
        return good.Average(play => play.Idle) > mostIdle ? "idle moves"
            : good.Average(play => play.Drought) > longestDrought ? "long droughts"
            : good.Average(play => play.Narrow) > mostNarrow ? "often few moves"
            : level.Place != "fountain" && good.Average(play => play.Barren) > mostBarren ? "runs dry"
            : null;
    }

    /// <summary>Where both players come nearest to what they should win.</summary>
    private static int LimitFor(Aim aim, List<int> needs, List<int> goodNeeds, int unit)
    {
        return Enumerable
            .Range(LeastMoves, MostMoves - LeastMoves + 1)
            .Select(moves => moves * unit)
            .MinBy(limit =>
            {
                var wins = ShareWithin(needs, limit);
                return Math.Abs(wins - aim.Wanted)
                    + 3 * Outside(wins, aim.Least, aim.Most)
                    + Outside(ShareWithin(goodNeeds, limit), aim.GoodLeast, aim.GoodMost);
            });

        static double Outside(double share, double least, double most) =>
            Math.Max(0, Math.Max(least - share, share - most));
    }

    /// <summary>The easier form of a level that was made by hand, and how hard that one is.</summary>
    public async Task<Tuned> Ease(int level, string document)
    {
        var board = new Board(level.ToString(CultureInfo.InvariantCulture), level, document);
        var needs = board.Needs(await Play(board, 1, AllPlays + LastPlays, Longest(board)));
        var good = board.Needs(await Play(board, FirstGoodSeed, GoodPlays, Longest(board) with { Skill = Skill.Good }));
        return new Tuned(
            board.Name,
            "by hand",
            document,
            board.With(EasyLimit(needs, board.Limit, board.Unit)),
            board.Limit,
            Percent(ShareWithin(needs, board.Limit)),
            Percent(ShareWithin(good, board.Limit)),
            needs.Count
        );
    }

    private static PlayOptions Longest(Board board) =>
        new()
        {
            Limit = board.Longest,
            SkipsClosing = true,
            Frame = Frame,
        };

    private async Task<List<PlayResult>> Play(Board board, int firstSeed, int count, PlayOptions options)
    {
        var file = Path.Combine(folder, string.Create(CultureInfo.InvariantCulture, $"Level-{board.CountPart}.xml"));
        // Both players may be at it at once: neither must find half a document.
        var next = Path.Combine(folder, Path.GetRandomFileName());
        await File.WriteAllTextAsync(next, board.Document);
        File.Move(next, file, overwrite: true);
        var plays = await players.Play(file, firstSeed, count, options);
        foreach (var play in plays.Where(play => play.Fault is not null))
            Console.Error.WriteLine($"Level {board.Name}, seed {play.Seed}: {play.Fault}");
        return plays;
    }

    /// <summary>So many moves or seconds that nearly everybody wins, but never so many that it becomes dull.</summary>
    private static int EasyLimit(List<int> needs, int limit, int unit) =>
        Math.Max(limit + 2 * unit, Math.Min(At(needs, EasyShare), limit * 2));

    private static int Percent(double share) => (int)Math.Round(share * 100);

    private static int At(List<int> needs, double share) =>
        needs[Math.Clamp((int)Math.Ceiling(share * needs.Count) - 1, 0, needs.Count - 1)];

    private static double ShareWithin(List<int> needs, int limit) =>
        needs.Count(need => need <= limit) / (double)needs.Count;

    /// <summary>Nearly all winners get the first star, half of them the second, one in seven the third.</summary>
    private static int[] Stars(List<int> scores)
    {
        const int step = 500;
        // The game gives each star a little before its mark.
        const double given = 0.9;
        var (second, third) = (scores[(int)(0.5 * (scores.Count - 1))], scores[(int)(0.86 * (scores.Count - 1))]);
        var first = Math.Min(scores[(int)(0.03 * (scores.Count - 1))], third / 2);
        return
        [
            Math.Max(step, Round(first)),
            Math.Max(2 * step, Round(Math.Min(second, third * 0.8))),
            Math.Max(3 * step, Round(third)),
        ];

        static int Round(double score) => (int)Math.Round(score / given / step) * step;
    }

    /// <summary>A level's document, whose moves or seconds and stars can be others.</summary>
    private sealed partial record Board(string Name, int CountPart, string Document)
    {
        private bool IsTimed { get; } = Document.Contains("<Mode>Time", StringComparison.Ordinal);

        /// <summary>As many seconds as a move takes, or one move.</summary>
        public int Unit => IsTimed ? SecondsOfMove : 1;

        public int Longest => LongestMoves * Unit;

        public int Limit => int.Parse(LimitElement().Match(Document).Value, CultureInfo.InvariantCulture);

        public string With(int limit, int[]? stars = null)
        {
            var document = LimitElement().Replace(Document, limit.ToString(CultureInfo.InvariantCulture));
            return stars is null ? document : StarElement().Replace(document, string.Join(',', stars));
        }

        /// <summary>The moves or seconds that each play took to win, the shortest first.</summary>
        public List<int> Needs(List<PlayResult> plays) =>
            [
                .. plays
                    .Where(play => play.Fault is null)
                    .Select(play =>
                        !play.Won ? Never
                        : IsTimed ? Longest - play.MovesLeft
                        : play.Moves
                    )
                    .Order(),
            ];

        [GeneratedRegex(@"(?<=<(NoOfMoves|TotalTime)>)\d+")]
        private static partial Regex LimitElement();

        [GeneratedRegex("(?<=<Star>)[^<]+")]
        private static partial Regex StarElement();
    }
}
