namespace Pelloria.Game;

/// <summary>
/// Chooses where rockets strike. Every cell of the board belongs to at most one of four kinds of targets, and the level
/// says how likely each kind is. <see cref="RocketTargetRules"/> says which cells belong to a kind.
/// </summary>
public sealed class RocketTargets : BoardPart
{
    /// <summary>The kinds of targets, in the order in which levels write their chances.</summary>
    internal enum TargetKind
    {
        ForObjectives,
        Special,
        Obstacle,
        Sweet,
    }

    private static readonly TargetKind[] TargetKinds = Enum.GetValues<TargetKind>();

    private const float EqualChance = 25;

    /// <summary>
    /// How many rockets a rocket square fires. The 2 is only for levels that don't say it. All of the game's do.
    /// txt_pwrPurchse6 and help_rocket_box_own say "two rockets".
    /// </summary>
    internal int RocketsPerSquare { get; private set; } = 2;

    /// <summary>
    /// How likely each kind of target is, in percent. A level may write further numbers: chances of rockets that strike
    /// nothing.
    /// </summary>
    private List<float> targetChances = [.. Enumerable.Repeat(EqualChance, TargetKinds.Length)];

    private float ChanceOf(TargetKind kind) => targetChances[(int)kind];

    private IEnumerable<float> ChancesOfMisses => targetChances.Skip(TargetKinds.Length);

    /// <summary>
    /// A level may say how many rockets a square fires, and how likely each kind of target is: "3-40/30/20/10".
    /// </summary>
    internal void Read(LevelDocument level)
    {
        const string element = "SquareMatchUpdate";
        if (!level.Has(element))
            return;
        var parts = level.GetText(element).Split('-', 2);
        if (parts.Length < 2)
            throw new LevelException(element, "is written like 3-25/25/25/25");
        // If that is no number, squares fire none.
        RocketsPerSquare = parts[0].ToIntOrDefault(0);
        targetChances = [.. parts[1].Split('/').Select(text => LevelText.ParseFloat(element, text))];
        // A kind that the level leaves out has no chance.
        while (targetChances.Count < TargetKinds.Length)
            targetChances.Add(0);
    }

    /// <summary>At most so many targets, in the order in which they were drawn.</summary>
    /// <param name="excluded">Cells that are no targets.</param>
    internal List<Cell> Pick(int count, IEnumerable<Cell> excluded)
    {
        var draw = CreatePicker(excluded);
        List<Cell> chosen = [];
        for (var i = 0; i < count && draw.HasTargetsLeft; i++)
            if (draw.Next() is { } target)
                chosen.Add(target);
        return chosen;
    }

    private RocketTargetPicker CreatePicker(IEnumerable<Cell> excluded)
    {
        var rules = new RocketTargetRules(Board);
        var cells = CellsByKind(rules, excluded);
        foreach (var kind in TargetKinds)
            ShuffleList(cells[kind]);
        var largeTargets = new LargeRocketTargets(Board);
        largeTargets.RemoveRedundant(cells[TargetKind.ForObjectives]);
        largeTargets.RemoveRedundant(cells[TargetKind.Obstacle]);

        var targets = TargetKinds.Select(kind => new RocketTargetPicker.Group(ChanceOf(kind), cells[kind])
        {
            IsLastResort = kind == TargetKind.Sweet,
        });
        var misses = ChancesOfMisses.Select(chance => new RocketTargetPicker.Group(chance, Cells: null));
        return new RocketTargetPicker([.. targets, .. misses]);
    }

    /// <summary>
    /// Finds the cells of each kind. Some belong to several: the likeliest of these gets them, or the later one of two
    /// equals.
    /// </summary>
    private Dictionary<TargetKind, List<Cell>> CellsByKind(RocketTargetRules rules, IEnumerable<Cell> excluded)
    {
        Dictionary<TargetKind, List<Cell>> found = [];
        HashSet<Cell> known = [.. excluded];
        var likeliestFirst = TargetKinds.OrderByDescending(ChanceOf).ThenByDescending(kind => kind);
        foreach (var kind in likeliestFirst)
        {
            found[kind] = [.. Grid.UsableAtStart.Where(cell => !known.Contains(cell) && rules.IsTarget(kind, cell))];
            known.UnionWith(found[kind]);
        }

        return found;
    }
}
