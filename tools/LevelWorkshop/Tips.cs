using System.Globalization;
using System.Xml.Linq;
using Pelloria.Engine;
using Pelloria.Game;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>
/// Chooses the tip that players read while a level loads, for each level of the road: what to do with a thing that is
/// on its board. The game finds the tips in content/data/LoadingHints.json.
/// </summary>
public static class Tips
{
    /// <summary>After a tip was shown, others come first in this many levels.</summary>
    private const int Rest = 12;

    /// <summary>
    /// The pictures of "How to play", for levels that have nothing else to tell. They get short texts here, as the
    /// loading screen is gone in a moment.
    /// </summary>
    private static readonly LessonTopic[] Pages =
    [
        Page(1, "help_swap"),
        Page(2, "help_four_in_a_row"),
        Page(3, "help_corner"),
        Page(4, "help_square"),
        Page(5, "help_five_in_a_row"),
        Page(6, "help_special_pair"),
    ];

    private static readonly LessonTopic[] Things = [.. LessonTopic.All.Where(thing => thing.Tip.Length > 0)];

    /// <summary>For the text of each lesson, the level that teaches it.</summary>
    private static readonly Dictionary<string, int> LevelsOfLessons = LessonTopic.FirstLevels();

    private static LessonTopic Page(int number, string lesson) =>
        new($"howto-{number}", $"tip_page_{number}", lesson, (_, _) => true);

    /// <summary>All things of a level that an earlier one has taught.</summary>
    /// <param name="number">Of a level of the road.</param>
    public static List<LessonTopic> For(int number)
    {
        var level = new LevelDocument(XDocument.Load(FileOf(number)));
        var contents = new LevelContents(level);
        return [.. Things.Where(thing => LevelsOfLessons[thing.Lesson] < number && thing.IsOn(level, contents))];
    }

    private static string FileOf(int number) =>
        ContentFolder.At(string.Create(CultureInfo.InvariantCulture, $"levels/Level-{number}.xml"));

    // ---- Choosing ----

    /// <returns>For each tip the levels that show it, in ascending order.</returns>
    private static Dictionary<LessonTopic, List<int>> Choose()
    {
        List<List<LessonTopic>> thingsOfLevels = [];
        for (var number = 1; File.Exists(FileOf(number)); number++)
            thingsOfLevels.Add(For(number));
        var levelCounts = thingsOfLevels.SelectMany(things => things).CountBy(thing => thing).ToDictionary();

        var shownBefore = Pages.Concat(Things).ToDictionary(tip => tip, _ => new List<int>());
        foreach (var (i, things) in thingsOfLevels.Index())
        {
            var number = i + 1;
            var tip = ChooseFor(number, things, levelCounts, shownBefore);
            shownBefore[tip].Add(number);
        }

        return shownBefore;
    }

    /// <summary>
    /// Each level explains what the fewest levels have. What was explained shortly before only returns where there is
    /// nothing else.
    /// </summary>
    /// <param name="things">Those of the level.</param>
    /// <param name="levelCounts">For each thing, how many levels have it.</param>
    /// <param name="shownBefore">For each tip, the levels up to now that show it.</param>
    private static LessonTopic ChooseFor(
        int number,
        List<LessonTopic> things,
        Dictionary<LessonTopic, int> levelCounts,
        Dictionary<LessonTopic, List<int>> shownBefore
    )
    {
        return things.Where(thing => LevelsSince(thing) > Rest).MinBy(thing => levelCounts[thing])
            ?? things.Where(thing => LevelsSince(thing) > 1).MaxBy(LevelsSince)
            ?? Pages.Where(page => LevelsOfLessons[page.Lesson] <= number).MaxBy(LevelsSince)!;

        // Those that were never shown count as rested, also for the first levels.
        int LevelsSince(LessonTopic tip) => number - shownBefore[tip].LastOrDefault(-Rest);
    }

    // ---- Writing ----

    /// <param name="folder">That of the game's lists, content/data.</param>
    public static void Write(string folder)
    {
        var tips = Choose().Where(tip => tip.Value.Count > 0);
        string[] entries =
        [
            .. tips.Select(tip => Entry(tip.Key.Picture, levels: string.Join(',', tip.Value), tip.Key.Tip)),
            .. Pages.Select((page, i) => Entry(page.Picture, levels: "", $"howto_{i + 1}", page: i + 1)),
        ];
        DataList.Write(
            Path.Combine(folder, "LoadingHints.json"),
            "LoadingHintsDetailsList",
            "Tips while a level is loading. The entries with a HowtoPlayOrderId are the pages of \"How to play\""
                + " instead, in that order. The level workshop writes this.",
            entries.Select((entry, i) => $$"""{ "LoadingID": {{i + 1}}, {{entry}} }""")
        );
    }

    /// <param name="text">The key of a text in the languages of the game.</param>
    /// <param name="page">Of "How to play", from 1 on; null for a tip.</param>
    private static string Entry(string picture, string levels, string text, int? page = null)
    {
        var order = page is null ? "" : $", \"HowtoPlayOrderId\": {page}";
        return $"\"ImgToSet\": \"{picture}\", \"LevelNo\": \"{levels}\", \"DescToSet\": \"{text}\"{order}";
    }
}
