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
public sealed partial record TaughtThing(
    string Picture,
    string Tip,
    string Lesson,
    Func<LevelDocument, LevelContents, bool> IsOn
)
{
    /// <summary>For the id of each lesson's text, the first level that teaches it.</summary>
    public static Dictionary<string, int> FirstLevels() =>
        Lessons
            .Parse("Lessons")
            .All.SelectMany(lesson => lesson.Steps.Select(step => (step.TextBox.TextId, lesson.LevelNo)))
            .Where(one => one.LevelNo > 0)
            .GroupBy(one => one.TextId)
            .ToDictionary(levels => levels.Key, levels => levels.Min(one => one.LevelNo));

    /// <summary>
    /// All things of a level, one for each lesson. What was taught last comes first, for players have met it least
    /// often.
    /// </summary>
    public static IEnumerable<TaughtThing> In(LevelDocument level)
    {
        var (contents, lessons) = (new LevelContents(level).WithFromTop(), FirstLevels());
        return All.Where(thing => thing.IsOn(level, contents))
            .DistinctBy(thing => thing.Lesson)
            .OrderByDescending(thing => lessons.GetValueOrDefault(thing.Lesson));
    }
}
