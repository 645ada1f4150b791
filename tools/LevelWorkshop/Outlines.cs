namespace Pelloria.Tools.LevelWorkshop;

/// <summary>Gives each level of the plan its outline. None returns within 40 levels.</summary>
public sealed class Outlines
{
    private const int Distance = 40, MostDraws = 2000;

    private readonly Dictionary<string, Outline> drawn = [];
    private readonly Queue<string> recent = [];
    private readonly int seed;

    /// <param name="file">Shapes drawn by hand: a line with the name, the rows that <see cref="Outline.Parse"/> reads, an empty line.</param>
    private Outlines(string file, int seed)
    {
        this.seed = seed;
        foreach (var shape in File.ReadAllText(file).Split("\n\n", StringSplitOptions.RemoveEmptyEntries))
        {
            var lines = shape.Split('\n', StringSplitOptions.RemoveEmptyEntries);
            var outline = Outline.Parse(lines[1..]);
            if (!outline.IsPlayable) throw new FormatException($"The shape {lines[0]} falls apart or has sweets that cannot be matched");
            drawn.Add(lines[0], outline);
        }
    }

    /// <param name="plan">All levels in their order: each outline depends on those before it.</param>
    public static List<Outline> Of(List<PlannedLevel> plan, string file, int seed)
    {
        var outlines = new Outlines(file, seed);
        return [.. plan.Select((level, i) =>
        {
            var soon = plan.Skip(i + 1).Take(Distance).Select(next => next.Shape).OfType<string>();
            return outlines.Next(level, [.. soon.Select(shape => outlines.drawn[shape].Name)]);
        })];
    }

    /// <param name="soon">Shapes drawn by hand that the next levels have.</param>
    private Outline Next(PlannedLevel level, HashSet<string> soon)
    {
        var random = level.RandomOf(seed, attempt: 99);
        var outline = level.Shape is { } shape ? drawn[shape] : null;
        var (recipe, tolerance) = (level, Composer.UsualTolerance);
        for (var i = 1; outline is null; i++)
        {
            if (i % MostDraws == 0 && tolerance < Composer.MostTolerance) tolerance = Composer.MostTolerance;
            else if (i % MostDraws == 0)
                recipe = recipe.Simpler() ?? throw new InvalidOperationException($"Level {level.Number}: no outline has room for all that the plan wants");
            var next = Outline.Draw(random);
            if (!recent.Contains(next.Name) && !soon.Contains(next.Name) && Composer.Compose(recipe, next, 1, tolerance, level.RandomOf(seed, 0)) is not null) outline = next;
        }

        recent.Enqueue(outline.Name);
        if (recent.Count > Distance) recent.Dequeue();
        return outline;
    }
}
