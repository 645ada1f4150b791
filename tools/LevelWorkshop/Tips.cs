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
    /// <summary>For this many levels after a tip was shown, others come first.</summary>
    private const int Rest = 12;

    /// <summary>
    /// The pages of "How to play", each with the lesson that teaches the same. Levels that have nothing else to tell
    /// show them as tips.
    /// </summary>
    private static readonly LessonTopic[] Pages =
    [
        Page(number: 1, lesson: "help_swap"),
        Page(number: 2, lesson: "help_four_in_a_row"),
        Page(number: 3, lesson: "help_corner"),
        Page(number: 4, lesson: "help_square"),
        Page(number: 5, lesson: "help_five_in_a_row"),
        Page(number: 6, lesson: "help_special_pair"),
    ];

    private static readonly LessonTopic[] Things = [.. LessonTopic.All.Where(thing => thing.Tip.Length > 0)];

    /// <summary>For the text of each lesson, the level that teaches it.</summary>
    private static readonly Dictionary<string, int> LevelsOfLessons = LessonTopic.FirstLevels();

    private static LessonTopic Page(int number, string lesson) =>
        new(Picture: $"howto-{number}", Tip: $"tip_page_{number}", lesson, IsOn: (_, _) => true);

    /// <summary>
    /// The id of the text on a page of "How to play". It is longer than the page's tip, as nobody could read it while a
    /// level loads.
    /// </summary>
    private static string LongTextOfPage(int number) => $"howto_{number}";

    /// <summary>The things of a level that an earlier level has taught.</summary>
    /// <param name="number">The number of a level of the road.</param>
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
    /// Chooses the thing of a level that the fewest levels have. A thing that was explained shortly before only returns
    /// where there is nothing else.
    /// </summary>
    /// <param name="things">The things of the level.</param>
    /// <param name="levelCounts">For each thing, how many levels have it.</param>
    /// <param name="shownBefore">For each tip, the earlier levels that show it, in ascending order.</param>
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

        // Tips that were never shown have rested long enough, in the first levels, too.
        int LevelsSince(LessonTopic tip) => number - shownBefore[tip].LastOrDefault(-Rest);
    }

    // ---- Writing ----

    /// <param name="folder">That of the game's lists, content/data.</param>
    public static void Write(string folder)
    {
        var tips = Choose().Where(tip => tip.Value.Count > 0);
        string[] entries =
        [
            .. tips.Select(tip => TipEntry(tip.Key, levels: tip.Value)),
            .. Pages.Select((page, i) => PageEntry(page, number: i + 1)),
        ];
        DataList.Write(
            Path.Combine(folder, "LoadingHints.json"),
            "LoadingHintsDetailsList",
            "Tips while a level is loading. The entries with a HowtoPlayOrderId are the pages of \"How to play\""
                + " instead, in that order. The level workshop writes this.",
            entries.Select((entry, i) => $$"""{ "LoadingID": {{i + 1}}, {{entry}} }""")
        );
    }

    private static string TipEntry(LessonTopic tip, List<int> levels) =>
        Entry(tip.Picture, string.Join(',', levels), tip.Tip);

    private static string PageEntry(LessonTopic page, int number) =>
        Entry(page.Picture, levels: "", LongTextOfPage(number)) + $", \"HowtoPlayOrderId\": {number}";

    /// <param name="textId">Of a text in the languages of the game.</param>
    private static string Entry(string picture, string levels, string textId) =>
        $"\"ImgToSet\": \"{picture}\", \"LevelNo\": \"{levels}\", \"DescToSet\": \"{textId}\"";
}
