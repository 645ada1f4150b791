using System.Globalization;

namespace Pelloria.Tools.LevelWorkshop;

public enum Difficulty
{
    Ordinary,
    Easy,
    Hard,
}

/// <summary>One line of plan.txt: what a level is about.</summary>
/// <param name="Things">Names of <see cref="Thing"/>.</param>
/// <param name="Keeps">The board in the file was made by hand and stays: only moves, stars and the easier form are
/// found anew.</param>
/// <param name="Variant">Another number gives another level with the same content.</param>
/// <param name="Name">As in the name of its file.</param>
public sealed record PlannedLevel(
    int Number,
    List<string> Things,
    Difficulty Difficulty,
    bool Keeps,
    int Colours,
    int Variant,
    bool IsTimed,
    string Name
)
{
    public const string UpperEnding = "-upper";
    private const string FeastEnding = "_THM_1";
    private const int UsualColours = 5,
        BeforeFirstFeast = 2600;

    /// <summary>The kind of place that it must have; null where the road's rules choose one.</summary>
    public string? Place { get; private init; }

    /// <summary>Below its place lies a floor, and under that an empty room.</summary>
    public bool HasCellar { get; private init; }

    /// <summary>The place of a level in a tournament of its own; null for a level of the map.</summary>
    public EventPlace? Event { get; private init; }

    /// <summary>The level of the map up to which its players have met all things.</summary>
    public int Reached =>
        Event is { } place ? place.Reached
        : Number > BeforeFirstFeast ? EventPlace.FirstReached
        : Number;

    /// <summary>Where its file lies below those of the map.</summary>
    public string Folder =>
        Event is not null ? "event"
        : Number > BeforeFirstFeast ? "theme"
        : "";

    public static List<PlannedLevel> ReadAll(string file) =>
        [
            .. File.ReadLines(file)
                .Where(line => line.Length > 0 && line[0] != '#')
                .Select(line => Parse(line.Split(' ', StringSplitOptions.RemoveEmptyEntries))),
        ];

    /// <summary>
    /// The levels of feasts and of tournaments, these followed by their harder form for those who play the tournament
    /// again.
    /// </summary>
    public static List<PlannedLevel> ReadEvents(string file) =>
        [
            .. ReadAll(file)
                .SelectMany(level =>
                    level.Event is null
                        ? (PlannedLevel[])[level]
                        :
                        [
                            level,
                            level with
                            {
                                Event = level.Event! with { IsUpper = true },
                                Number = level.Number + EventPlace.Longest,
                                Name = level.Name + UpperEnding,
                            },
                        ]
                ),
        ];

    /// <summary>
    /// Without its last thing, and in the end with jelly or sweets only. Null when there is nothing simpler.
    /// </summary>
    public PlannedLevel? Simpler()
    {
        if (Things.Count > 1 && Things[..^1].Exists(thing => Thing.All[thing].IsGoal))
            return this with { Things = Things[..^1] };
        string[] simplest = ["jelly", "sweets"];
        var next = Array.IndexOf(simplest, Things[0]) + 1;
        return next == simplest.Length ? null : this with { Things = [simplest[next]] };
    }

    /// <summary>The same chances for every try at a level, whatever is made beside it.</summary>
    public Random RandomOf(int seed, int attempt) => new(((seed * 100 + Variant) * 3000 + Number) * 100 + attempt);

    private static PlannedLevel Parse(string[] words)
    {
        var place = EventPlace.Parse(words[0]);
        var level = new PlannedLevel(
            place?.Number
                ?? (
                    words[0].EndsWith(FeastEnding, StringComparison.Ordinal)
                        ? BeforeFirstFeast + ToNumber(words[0][..^FeastEnding.Length])
                        : ToNumber(words[0])
                ),
            [],
            Difficulty.Ordinary,
            false,
            UsualColours,
            0,
            false,
            words[0]
        )
        {
            Event = place,
        };
        foreach (var word in words.Skip(1))
        {
            level = word.Split('=') switch
            {
                ["hard"] => level with { Difficulty = Difficulty.Hard },
                ["easy"] => level with { Difficulty = Difficulty.Easy },
                ["lesson"] => level with { Keeps = true, Difficulty = Difficulty.Easy },
                ["keep"] => level with { Keeps = true },
                ["boss" or "snowboss"] => level with { Keeps = true, Things = [.. level.Things, word] },
                ["time"] => level with { IsTimed = true },
                // A picture, drawn by hand.
                ["shape", _] => level with { Keeps = true },
                ["colours", var colours] => level with { Colours = ToNumber(colours) },
                ["variant", var variant] => level with { Variant = ToNumber(variant) },
                ["place", var kind] when Places.Kinds.Contains(kind.Split('+')[0]) => level with
                {
                    Place = kind.Split('+')[0],
                    HasCellar = kind.EndsWith("+cellar", StringComparison.Ordinal),
                },
                [var name] when Thing.All.ContainsKey(name) => level with { Things = [.. level.Things, name] },
                _ => throw new FormatException($"Level {words[0]}: the plan has no word \"{word}\""),
            };
        }

        // A boss stands on a board made by hand, unless the line has a place for him.
        return level.Place is not null && words.Any(word => word is "boss" or "snowboss")
            ? level with
            {
                Keeps = words.Contains("lesson") || words.Contains("keep"),
            }
            : level;
    }

    internal static int ToNumber(string text) => int.Parse(text, CultureInfo.InvariantCulture);
}

/// <summary>
/// Where a level stands in the tournaments: "3_10-p2-s1" is the third of ten, in the second set for players of tier 1.
/// </summary>
/// <param name="IsUpper">It is for those who have won the tournament and play it again.</param>
public sealed record EventPlace(int Position, int Length, int Set, int Tier, bool IsUpper = false)
{
    /// <summary>Levels of both lengths in one set.</summary>
    public const int Longest = 15;

    /// <summary>
    /// Everybody knows what the first forty levels show; each tier begins 350 levels after the one before.
    /// </summary>
    public const int FirstReached = 40,
        LevelsOfTier = 350;

    private const int FirstNumber = 2200,
        Short = 5,
        SetsOfTier = 2;

    public int Reached => Math.Max(FirstReached, (Tier - 1) * LevelsOfTier);

    /// <summary>Beyond those of the map: the chances of each level follow from its number.</summary>
    public int Number =>
        FirstNumber + ((Tier - 1) * SetsOfTier + Set - 1) * 2 * Longest + (Length == Short ? 0 : Short) + Position;

    public static EventPlace? Parse(string name) =>
        name.Split('_', '-') is [var position, var length, ['p', .. var set], ['s', .. var tier]]
            ? new EventPlace(
                PlannedLevel.ToNumber(position),
                PlannedLevel.ToNumber(length),
                PlannedLevel.ToNumber(set),
                PlannedLevel.ToNumber(tier)
            )
            : null;
}
