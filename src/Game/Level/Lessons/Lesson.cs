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

    /// <summary>The number of <see cref="Steps"/>, as the file says it.</summary>
    [JsonPropertyName("Step")]
    public int StepCount;

    /// <summary>
    /// Seconds from the swap of a step to the next step. More where the player has to see what the swap does.
    /// content/levels/LESSONS.md names them, too.
    /// </summary>
    public float StepDelay = 1.7f;

    /// <summary>The thing that has to act as the text says, from <see cref="LessonActor"/>; empty for none.</summary>
    [JsonPropertyName("Stage")]
    public string Actor = "";

    [JsonPropertyName("_HelpContent")]
    public List<LessonStep> Steps = [];

    /// <param name="textId">The text of one of its steps, such as "help_good_bug".</param>
    internal bool Says(string textId) => Steps.Exists(step => step.TextBox.TextId == textId);
}
