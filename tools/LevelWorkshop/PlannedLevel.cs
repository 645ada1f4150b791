using System.Globalization;

namespace Pelloria.Tools.LevelWorkshop;

public enum Difficulty
{
    Ordinary,
    Easy,
    Hard,
}

/// <summary>One line of plan.txt or events.txt: what a level is about.</summary>
/// <param name="Number">
/// On the road. Levels of tournaments and feasts get numbers beyond it, which only the workshop knows.
/// </param>
/// <param name="Name">As in the name of its file: "12", "3_10-p2-s1", "7_THM_1".</param>
public sealed record PlannedLevel(int Number, string Name)
{
    /// <summary>The end of the names of harder forms, for those who play a tournament again.</summary>
    public const string UpperEnding = "-upper";

    /// <summary>The end of the names of feasts' levels.</summary>
    private const string FeastEnding = "_THM_1";

    /// <summary>Levels of feasts get the numbers above this one.</summary>
    private const int BeforeFirstFeast = 2600;

    // ---- What the line says ----

    /// <summary>Names of <see cref="Thing"/>.</summary>
    public List<string> Things { get; private init; } = [];

    public Difficulty Difficulty { get; private init; }

    /// <summary>
    /// The board in the file was made by hand and stays: only moves, stars and the easier form are found anew.
    /// </summary>
    public bool HasBoardByHand { get; private init; }

    public int Colours { get; private init; } = 5;

    /// <summary>Another number gives another level with the same content.</summary>
    public int Variant { get; private init; }

    /// <summary>It is played against the clock.</summary>
    public bool IsTimed { get; private init; }

    /// <summary>The kind of place that it must have; null where the road's rules choose one.</summary>
    public string? Place { get; private init; }

    /// <summary>Below its place lies a floor, and under that an empty room.</summary>
    public bool HasCellar { get; private init; }

    /// <summary>Where it stands in a tournament over levels of its own; null for all other levels.</summary>
    public EventPlace? Event { get; private init; }

    // ---- What follows from it ----

    private bool IsOfFeast => Event is null && Number > BeforeFirstFeast;

    /// <summary>The level of the road up to which its players have met all things.</summary>
    public int Reached
    {
        get
        {
            if (Event is { } place)
                return place.Reached;
            return IsOfFeast ? EventPlace.FirstReached : Number;
        }
    }

    /// <summary>The folder of its file below that of the road's levels, which have none: "".</summary>
    public string Folder
    {
        get
        {
            if (Event is not null)
                return "event";
            return IsOfFeast ? "theme" : "";
        }
    }

    /// <summary>
    /// Without its last thing, and in the end with jelly or sweets only. null when there is nothing simpler.
    /// </summary>
    public PlannedLevel? Simpler()
    {
        var hasGoalWithoutLast = Things[..^1].Exists(thing => Thing.All[thing].IsGoal);
        if (hasGoalWithoutLast)
            return this with { Things = Things[..^1] };
        return Things[0] switch
        {
            "sweets" => null,
            "jelly" => this with { Things = ["sweets"] },
            _ => this with { Things = ["jelly"] },
        };
    }

    /// <summary>The same chances for every try at a level, whatever is made beside it.</summary>
    /// <param name="attempt">Below 100. Another number gives other chances.</param>
    public Random RandomOf(int seed, int attempt)
    {
        // Each number stays below its factor, so that no two tries get the same chances.
        const int variants = 100,
            numbers = 3000,
            attempts = 100;
        return new Random(((seed * variants + Variant) * numbers + Number) * attempts + attempt);
    }

    // ---- Reading ----

    public static List<PlannedLevel> ReadAll(string file) =>
        [.. File.ReadLines(file).Where(line => line.Length > 0 && line[0] != '#').Select(Parse)];

    /// <summary>The levels of feasts and of tournaments, each of these followed by its harder form.</summary>
    public static List<PlannedLevel> ReadEvents(string file) =>
        [
            .. ReadAll(file)
                .SelectMany(level => level.Event is null ? [level] : new[] { level, level.ToHarderForm(level.Event) }),
        ];

    private PlannedLevel ToHarderForm(EventPlace place) =>
        this with
        {
            Event = place with { IsUpper = true },
            Number = Number + EventPlace.LevelsOfSet,
            Name = Name + UpperEnding,
        };

    private static PlannedLevel Parse(string line)
    {
        var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var place = EventPlace.Parse(words[0]);
        var level = new PlannedLevel(place?.Number ?? NumberOf(words[0]), Name: words[0]) { Event = place };
        foreach (var word in words.Skip(1))
            level = level.With(word);

        // A boss stands on a board made by hand, unless the line has a place for him.
        var hasBossByHand = level.Place is null && level.Things.Exists(Thing.IsBoss);
        return hasBossByHand ? level with { HasBoardByHand = true } : level;
    }

    private static int NumberOf(string name) =>
        name.EndsWith(FeastEnding, StringComparison.Ordinal)
            ? BeforeFirstFeast + ToNumber(name[..^FeastEnding.Length])
            : ToNumber(name);

    /// <summary>Adds what one word of the line says.</summary>
    private PlannedLevel With(string word) =>
        word.Split('=') switch
        {
            ["hard"] => this with { Difficulty = Difficulty.Hard },
            ["easy"] => this with { Difficulty = Difficulty.Easy },
            ["lesson"] => this with { HasBoardByHand = true, Difficulty = Difficulty.Easy },
            ["keep"] => this with { HasBoardByHand = true },
            ["time"] => this with { IsTimed = true },
            // A picture, drawn by hand.
            ["shape", _] => this with { HasBoardByHand = true },
            ["colours", var colours] => this with { Colours = ToNumber(colours) },
            ["variant", var variant] => this with { Variant = ToNumber(variant) },
            ["place", var kind] when Places.Kinds.Contains(kind.Split('+')[0]) => this with
            {
                Place = kind.Split('+')[0],
                HasCellar = kind.EndsWith("+cellar", StringComparison.Ordinal),
            },
            [var name] when Thing.All.ContainsKey(name) => this with { Things = [.. Things, name] },
            _ => throw new FormatException($"Level {Name}: the plan has no word \"{word}\""),
        };

    internal static int ToNumber(string text) => int.Parse(text, CultureInfo.InvariantCulture);
}
