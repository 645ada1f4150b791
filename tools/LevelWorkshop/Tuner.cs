using System.Globalization;
using System.Text.RegularExpressions;
using Pelloria.Tools.LevelCheck;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>A finished level and what its plays showed, in per cent.</summary>
public sealed record Tuned(string Level, string Things, string Document, string EasyDocument, int Limit, int SimpleWins, int GoodWins);

/// <summary>Has boards played until one is as hard as it should be, and gives it its moves and stars.</summary>
/// <param name="thoroughness">1 for all plays that a good level is worth.</param>
public sealed partial class Tuner(Players players, string folder, int seed, double thoroughness)
{
    private const int Tries = 14, Glance = 6, Corrections = 3, MostMoves = 44, MostSeconds = 176, SecondsOfMove = 4, Never = int.MaxValue;
    private const double EasyShare = 0.95;

    private int FirstPlays => Math.Max(Glance, (int)(30 * thoroughness));

    private int LastPlays => (int)(50 * thoroughness);

    private int GoodPlays => Math.Max(1, (int)(14 * thoroughness));

    /// <summary>So few plays tell roughly how hard a level is, so only what is far off is thrown away.</summary>
    private bool IsRough => thoroughness < 0.25;

    /// <summary>Shares of plays that a simple player should win, and moves that such a level should take.</summary>
    /// <param name="firstWins">Of the level's first form, in per cent, for its harder one.</param>
    private (double Least, double Wanted, double Most, double Moves) Target(PlannedLevel level, int? firstWins)
    {
        const double harder = 0.15, margin = 0.05, hardest = 0.15;
        // Who loses one of five levels begins with the first one again.
        var (least, wanted, most, moves) = (level.Difficulty, level.Event?.Length) switch
        {
            (Difficulty.Hard, 5) => (0.56, 0.65, 0.74, 21),
            (_, 5) => (0.78, 0.86, 0.92, 18),
            (Difficulty.Hard, 10) => (0.26, 0.35, 0.44, 24),
            (Difficulty.Hard, _) => (0.14, 0.28, 0.4, 25),
            (Difficulty.Easy, _) => (0.84, 0.92, 1, 17),
            _ => (0.56, 0.73, 0.86, 20.0),
        };
        if (level.Event is not { IsUpper: true }) return (least, wanted, most, moves);
        var aim = Math.Max((firstWins / 100.0 ?? wanted) - harder, hardest);
        // Fewer plays cannot tell so exactly.
        var near = margin / thoroughness;
        return (aim - near, aim, aim + near, moves);
    }

    /// <summary>No number may stay empty: where no board with all things is good enough, one with fewer of them does.</summary>
    /// <param name="firstWins">What a simple player wins of the first form of a level whose harder form is made.</param>
    public async Task<Tuned?> Make(PlannedLevel level, Outline outline, int? firstWins = null)
    {
        for (var recipe = level; recipe is not null; recipe = recipe.Simpler())
            if (await Try(recipe, outline, firstWins) is { } made) return made;
        return null;
    }

    private async Task<Tuned?> Try(PlannedLevel level, Outline outline, int? firstWins)
    {
        var (least, wanted, most, usualMoves) = Target(level, firstWins);
        if (IsRough) (least, most) = (least - 0.1, most + 0.1);
        var (unit, longest) = level.IsTimed ? (SecondsOfMove, MostSeconds) : (1, MostMoves);
        var file = Path.Combine(folder, string.Create(CultureInfo.InvariantCulture, $"Level-{level.Number}.xml"));
        var effort = 1.0;
        List<string> reasons = [];
        for (var attempt = 0; attempt < Tries; attempt++)
        {
            if (Compose(level, outline, effort, attempt) is not { } draft)
            {
                reasons.Add("no room");
                effort = (effort + 1) / 2;
                continue;
            }

            (draft.Limit, draft.Stars) = (longest, [10000, 20000, 30000]);
            await File.WriteAllTextAsync(file, draft.Write());
            var typical = usualMoves * unit;
            var first = await players.Play(file, 1, Glance, new PlayOptions { SkipsClosing = true });
            if (Fault(level, first)) continue;
            // A few plays tell whether the others are worth their time.
            var middle = At(Needs(first), 0.5);
            if (middle > typical * (IsRough ? 1.8 : 1.5) || middle < typical * 0.5)
            {
                reasons.Add(middle == Never ? "much too long" : string.Create(CultureInfo.InvariantCulture, $"about {middle} moves"));
                effort *= middle == Never ? 0.5 : Math.Clamp(typical * 0.85 / middle, 0.5, 2);
                continue;
            }

            first.AddRange(await players.Play(file, 1 + Glance, FirstPlays - Glance, new PlayOptions { SkipsClosing = true }));
            if (Fault(level, first)) continue;
            var needs = Needs(first);
            var limit = At(needs, wanted);
            if (limit > typical * (IsRough ? 1.9 : 1.5) || limit < typical * (IsRough ? 0.5 : 0.65))
            {
                reasons.Add(limit == Never ? "too long" : string.Create(CultureInfo.InvariantCulture, $"{limit} moves"));
                effort *= limit == Never ? 0.6 : Math.Clamp(typical / limit, 0.55, 1.8);
                continue;
            }

            // Luck decides where the slow plays take very much longer.
            if (At(needs, 0.9) > 2.2 * At(needs, 0.5) && attempt < Tries - 3 && !IsRough)
            {
                reasons.Add("luck");
                continue;
            }

            draft.Limit = limit;
            await File.WriteAllTextAsync(file, draft.Write());
            var last = await players.Play(file, 1001, LastPlays, PlayOptions.Usual);
            if (Fault(level, last)) continue;
            var wins = last.Count(play => play.Won) / (double)LastPlays;
            // The first plays were lucky or unlucky: a move more or less is often all it takes.
            for (var correction = 1; correction <= Corrections && (wins < least || wins > most); correction++)
            {
                draft.Limit += wins < least ? unit : -unit;
                await File.WriteAllTextAsync(file, draft.Write());
                last = await players.Play(file, 1001 + correction * 1000, LastPlays, PlayOptions.Usual);
                wins = last.Count(play => play.Won) / (double)LastPlays;
            }

            if (wins < least || wins > most || Fault(level, last))
            {
                reasons.Add(string.Create(CultureInfo.InvariantCulture, $"{wins:P0}"));
                continue;
            }

            var good = await players.Play(file, 9001, GoodPlays, new PlayOptions { Skill = Skill.Good, SkipsClosing = true });
            var goodWins = good.Count(play => play.Won) / (double)GoodPlays;
            if (goodWins < Math.Min(wins + 0.08, 0.9) - 0.5 / GoodPlays && attempt < Tries - 3 && !IsRough)
            {
                reasons.Add("no skill");
                continue;
            }

            draft.Stars = Stars([.. last.Where(play => play.Won).Select(play => play.Score).Order()]);
            var (document, moves) = (draft.Write(), draft.Limit);
            draft.Limit = EasyLimit(needs, draft.Limit, unit);
            return new Tuned(level.Name, string.Join(' ', level.Things.Select(thing => thing.Name)), document, draft.Write(), moves, Percent(wins), Percent(goodWins));
        }

        Console.WriteLine($"{level.Name,5}  no board with {string.Join(" and ", level.Things.Select(thing => thing.Name))} is good enough: {string.Join(", ", reasons)}");
        return null;

        List<int> Needs(List<PlayResult> plays) =>
            [.. plays.Select(play => !play.Won ? Never : level.IsTimed ? longest - play.MovesLeft : play.Moves).Order()];
    }

    /// <summary>The easier form of a level that was made by hand, and how hard that one is.</summary>
    public async Task<Tuned?> Ease(int level, string document)
    {
        var isTimed = document.Contains("<Mode>Time", StringComparison.Ordinal);
        var (unit, longest) = isTimed ? (SecondsOfMove, MostSeconds) : (1, MostMoves);
        var limit = int.Parse(LimitElement().Match(document).Value, CultureInfo.InvariantCulture);
        var file = Path.Combine(folder, string.Create(CultureInfo.InvariantCulture, $"Level-{level}.xml"));
        await File.WriteAllTextAsync(file, document);
        var plays = await players.Play(file, 1, LastPlays, new PlayOptions { Limit = longest, SkipsClosing = true });
        var good = await players.Play(file, 9001, GoodPlays, new PlayOptions { Skill = Skill.Good, SkipsClosing = true });
        var needs = plays.Select(play => !play.Won ? Never : isTimed ? longest - play.MovesLeft : play.Moves).Order().ToList();
        var easy = LimitElement().Replace(document, EasyLimit(needs, limit, unit).ToString(CultureInfo.InvariantCulture));
        return new Tuned(level.ToString(CultureInfo.InvariantCulture), "by hand", document, easy, limit, Percent(needs.Count(need => need <= limit) / (double)LastPlays),
            Percent(good.Count(play => play.Won) / (double)GoodPlays));
    }

    [GeneratedRegex(@"(?<=<(NoOfMoves|TotalTime)>)\d+")]
    private static partial Regex LimitElement();

    /// <summary>So many moves or seconds that nearly everybody wins, but never so many that it becomes dull.</summary>
    private static int EasyLimit(List<int> needs, int limit, int unit) => Math.Max(limit + 2 * unit, Math.Min(At(needs, EasyShare), limit * 2));

    private static int Percent(double share) => (int)Math.Round(share * 100);

    /// <summary>The more there is to do, the fewer patterns fit: what comes near is good enough.</summary>
    private Draft? Compose(PlannedLevel level, Outline outline, double effort, int attempt)
    {
        var random = level.RandomOf(seed, attempt);
        for (var tolerance = Composer.UsualTolerance; tolerance < 0.85; tolerance += 0.05)
            if (Composer.Compose(level, outline, effort, tolerance, random) is { } draft) return draft;
        return null;
    }

    private static int At(List<int> needs, double share) => needs[Math.Clamp((int)Math.Ceiling(share * needs.Count) - 1, 0, needs.Count - 1)];

    private static bool Fault(PlannedLevel level, List<PlayResult> plays)
    {
        if (plays.Find(play => play.Fault is not null) is not { } broken) return false;
        Console.Error.WriteLine($"Level {level.Name}, seed {broken.Seed}: {broken.Fault}");
        return true;
    }

    /// <summary>Nearly all winners get the first star, half of them the second, one in seven the third.</summary>
    private static int[] Stars(List<int> scores)
    {
        const int step = 500;
        var (second, third) = (scores[(int)(0.5 * (scores.Count - 1))], scores[(int)(0.86 * (scores.Count - 1))]);
        var first = Math.Min(scores[(int)(0.03 * (scores.Count - 1))], third / 2);
        return [Math.Max(step, Round(first)), Math.Max(2 * step, Round(Math.Min(second, third * 0.8))), Math.Max(3 * step, Round(third))];

        static int Round(double score) => (int)(score / step) * step;
    }
}
