using System.Globalization;
using System.Xml.Linq;
using Pelloria.Engine;
using Pelloria.Game;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>
/// Chooses what is shown for a moment while each level of the road loads: a thing on its board. Writes it into
/// content/data.
/// </summary>
public static class Tips
{
    /// <summary>Levels in which a tip does not return while there is another one.</summary>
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

    private static readonly Dictionary<string, int> Lessons = LessonTopic.FirstLevels();

    /// <summary>All that a level has and an earlier one has taught.</summary>
    /// <param name="number">Of a level of the road.</param>
    public static List<LessonTopic> For(int number)
    {
        var level = new LevelDocument(XDocument.Load(FileOf(number)));
        var contents = new LevelContents(level);
        return [.. Things.Where(tip => Lessons[tip.Lesson] < number && tip.IsOn(level, contents))];
    }

    /// <summary>
    /// Each level explains what the fewest levels have. What was explained shortly before only returns where there is
    /// nothing else.
    /// </summary>
    public static void Write(string folder)
    {
        List<List<LessonTopic>> road =
        [
            [],
        ];
        while (File.Exists(FileOf(road.Count)))
            road.Add(For(road.Count));
        var levels = road.SelectMany(tips => tips).CountBy(tip => tip).ToDictionary();
        var shown = Pages.Concat(Things).ToDictionary(tip => tip, _ => new List<int>());
        for (var number = 1; number < road.Count; number++)
        {
            int Last(LessonTopic tip) => shown[tip].LastOrDefault(-Rest);
            var next = road[number].Where(tip => number - Last(tip) > Rest).MinBy(tip => levels[tip])
                ?? road[number].Where(tip => number - Last(tip) > 1).MinBy(Last)
                ?? Pages.Where(page => Lessons[page.Lesson] <= number).MinBy(Last)!;
            shown[next].Add(number);
        }

        var tips = shown
            .Where(tip => tip.Value.Count > 0)
            .Select(tip => (tip.Key.Picture, Levels: string.Join(',', tip.Value), Text: tip.Key.Tip, End: ""));
        var pages = Pages.Select(
            (page, place) =>
                (page.Picture, Levels: "", Text: $"howto_{place + 1}", End: $", \"HowtoPlayOrderId\": {place + 1}")
        );
        Grades.Save(
            Path.Combine(folder, "LoadingHints.json"),
            "LoadingHintsDetailsList",
            "Tips while a level is loading. The entries with a HowtoPlayOrderId are the pages of \"How to play\" instead, in that order. The level workshop writes this.",
            tips.Concat(pages)
                .Select(
                    (one, place) =>
                        string.Create(
                            CultureInfo.InvariantCulture,
                            $$"""{ "LoadingID": {{place + 1}}, "ImgToSet": "{{one.Picture}}", "LevelNo": "{{one.Levels}}", "DescToSet": "{{one.Text}}"{{one.End}} }"""
                        )
                )
        );
    }

    private static string FileOf(int number) =>
        ContentFolder.At(string.Create(CultureInfo.InvariantCulture, $"levels/Level-{number}.xml"));

    private static LessonTopic Page(int number, string lesson) =>
        new($"howto-{number}", $"tip_page_{number}", lesson, (_, _) => true);
}
