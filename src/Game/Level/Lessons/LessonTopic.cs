namespace Pelloria.Game;

/// <summary>
/// A thing that boards can have, with what its lesson has taught about it. Players who have forgotten it find it again
/// while a level loads, and in "How to play".
/// </summary>
/// <param name="Picture">Name of the picture.</param>
/// <param name="Tip">Id of a text that says in a few words what to do, while a level loads; empty for things that need
/// more words.</param>
/// <param name="Lesson">Id of the text with which the lesson teaches the thing.</param>
/// <param name="IsOn">Whether a level has the thing.</param>
public sealed partial record LessonTopic(
    string Picture,
    string Tip,
    string Lesson,
    Func<LevelDocument, LevelContents, bool> IsOn
)
{
    /// <summary>For the id of each lesson's text, the first level that teaches it.</summary>
    public static Dictionary<string, int> FirstLevels()
    {
        Dictionary<string, int> firstLevels = [];
        // From the last level to the first, so that the first one stays.
        foreach (var lesson in Lessons.Parse("Lessons").All.OrderByDescending(lesson => lesson.LevelNo))
            if (lesson.LevelNo > 0)
                foreach (var step in lesson.Steps)
                    firstLevels[step.TextBox.TextId] = lesson.LevelNo;
        return firstLevels;
    }

    /// <summary>
    /// All things of a level, one for each lesson. What was taught last comes first, for players have met it least
    /// often.
    /// </summary>
    public static IEnumerable<LessonTopic> In(LevelDocument level)
    {
        var contents = new LevelContents(level).WithFromTop();
        var firstLevels = FirstLevels();
        return All.Where(thing => thing.IsOn(level, contents))
            .DistinctBy(thing => thing.Lesson)
            .OrderByDescending(thing => firstLevels.GetValueOrDefault(thing.Lesson));
    }
}
