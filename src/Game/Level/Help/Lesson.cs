using System.Text.Json.Serialization;

namespace Pelloria.Game;

/// <summary>What the player is taught at the start of a level, step by step.</summary>
public sealed class Lesson
{
    /// <summary>Name of the object that holds the lesson in the scene. Any name will do.</summary>
    [JsonPropertyName("HelpName")]
    public string Name = "";

    /// <summary>The level that begins with the lesson; 0 for the first one in which its power can be used.</summary>
    public int LevelNo;

    /// <summary>Number of steps.</summary>
    [JsonPropertyName("Step")]
    public int StepCount;

    /// <summary>
    /// The thing that has to act in step 2 as the text says: a name such as <see cref="LessonCourse.BossStage"/>, or
    /// nothing.
    /// </summary>
    public string Stage = "";

    [JsonPropertyName("_HelpContent")]
    public List<LessonStep> Steps = [];
}
