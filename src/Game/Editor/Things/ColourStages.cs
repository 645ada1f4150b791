using System.Xml.Linq;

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
    public readonly List<string> Percentages = EditorLevel.ListOf(EditorLevel.Colours, "0");
}

// ---- In a level ----

public sealed partial class EditorLevel
{
    public bool HasColourStages;
    public string StageCount = "0";

    /// <summary>The first of them belong to the level, as many as <see cref="StageCount"/> says.</summary>
    public readonly List<ColourStage> ColourStages = ListOf<ColourStage>(10);

    internal void MakeRoomForStages(int count)
    {
        while (ColourStages.Count < count)
            ColourStages.Add(new ColourStage());
    }
}

// ---- In documents ----

internal sealed partial class DocumentWriter
{
    private void WriteColourStages()
    {
        var count = level.StageCount.ToIntOrDefault(0);
        if (!level.HasColourStages || count <= 0)
            return;
        var stages = level.ColourStages.Take(count).ToList();
        var poor = stages.FindIndex(stage => !HasEnoughColours(stage));
        if (poor >= 0)
        {
            var (row, colours) = (Text(poor + 1), Text(board.FewestColours));
            skippedChances.Add($"the table ByMove (row {row}: {colours} colours at least)");
            return;
        }

        var table = new XElement("ColorToDisplay", Entries("ProbCount", stages.Select(stage => stage.End)));
        foreach (var stage in stages)
            table.Add(Entries("Probability", stage.Percentages));
        root.Add(table);
    }

    private bool HasEnoughColours(ColourStage stage)
    {
        // Some colours may be somewhat rarer than others.
        const double leeway = 0.45;
        var colours = ColourVariety.InEffect(stage.Percentages, level.ColourCount.ToIntOrDefault(0));
        return colours >= board.FewestColours - leeway;
    }
}

internal sealed partial class DocumentReader
{
    private void LoadColourStages()
    {
        if (document.ElementOrNull("ColorToDisplay") is not { } table)
            return;
        if (table.Has("ColorNo") && table.Has("ColorProb"))
        {
            // One table for the whole level is a single stage.
            TakeStages(["0"], [LevelReader.ByColour(table, "ColorNo", "ColorProb").ConvertAll(Text)]);
            return;
        }

        TakeStages(
            table.Texts("ProbCount", []),
            table.Elements("Probability").ConvertAll(stage => stage.Value.Split(',').ToList())
        );
    }

    /// <summary>
    /// Takes a stage for each end; one for which there are no percentages keeps those of a new level.
    /// </summary>
    private void TakeStages(List<string> ends, List<List<string>> percentages)
    {
        if (percentages.Count == 0)
            return;
        level.HasColourStages = true;
        level.StageCount = Text(ends.Count);
        level.MakeRoomForStages(ends.Count);
        foreach (var (stage, end) in level.ColourStages.Zip(ends))
            stage.End = end;
        foreach (var (stage, texts) in level.ColourStages.Take(ends.Count).Zip(percentages))
            for (var colour = 0; colour < Math.Min(texts.Count, stage.Percentages.Count); colour++)
                stage.Percentages[colour] = texts[colour];
    }
}
