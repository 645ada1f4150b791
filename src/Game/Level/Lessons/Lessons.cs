using System.Text.Json.Serialization;

namespace Pelloria.Game;

/// <summary>
/// The lessons of all levels, as in content/data/Lessons.json. content/levels/LESSONS.md tells how to write one.
/// </summary>
public sealed class Lessons
{
    [JsonPropertyName("ListOfHelpDetails")]
    public List<Lesson> All = [];

    /// <summary>Called with the name of the file, which stands in the template of the level's screen.</summary>
    public static Lessons Parse(string name) => GameData.Load<Lessons>(name) ?? new Lessons();
}
