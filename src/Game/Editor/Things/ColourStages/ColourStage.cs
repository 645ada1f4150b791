namespace Pelloria.Game;

/// <summary>
/// A part of a level, with how often new sweets have each colour in it. In the level editor a level may have several of
/// these stages, one after the other.
/// </summary>
public sealed class ColourStage : SettingGroup
{
    /// <summary>The move with which it ends, counted from the start of the level.</summary>
    public string End = "0";

    /// <summary>By colour, from the first one on.</summary>
    public readonly List<string> Percentages = EditorLevel.Repeated("0", EditorLevel.MaxColours);

    /// <param name="texts">There may be fewer than colours. The others then stay as they are.</param>
    internal void TakePercentages(List<string> texts)
    {
        for (var colour = 0; colour < Math.Min(texts.Count, Percentages.Count); colour++)
            Percentages[colour] = texts[colour];
    }
}
