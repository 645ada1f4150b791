using System.Globalization;
using System.Numerics;
using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// How often new sweets have each colour, in the level editor. That may change during a level, which then has several
/// stages.
/// </summary>
public abstract partial class EditorLevel
{
    public bool HasColourStages;
    public string StageCount = "0";

    /// <summary>For each stage the move with which it ends, counted from the start.</summary>
    public readonly List<string> StageEnds = ListOf(FirstStages, "0");

    /// <summary>
    /// For each stage the percentages of the colours, beginning with the first colour. The last entry of a stage is not
    /// used.
    /// </summary>
    public readonly List<List<string>> StageWeights =
    [
        .. Enumerable.Range(0, FirstStages).Select(_ => ListOf(AnyAndColours, "0")),
    ];

    /// <summary>Stages for which a new level has room.</summary>
    private const int FirstStages = 10;

    internal void MakeRoomForStages(int count)
    {
        while (StageEnds.Count < count)
            StageEnds.Add("0");
        while (StageWeights.Count < count)
            StageWeights.Add(ListOf(AnyAndColours, "0"));
    }
}

internal sealed partial class DocumentWriter
{
    private void WriteColourStages()
    {
        var count = level.StageCount.ToIntOrDefault(0);
        if (!level.HasColourStages || count <= 0)
            return;
        var stages = level.StageWeights.Take(count).ToList();
        var poor = stages.FindIndex(stage => !HasEnoughColours(stage));
        if (poor >= 0)
        {
            skippedChances.Add(
                string.Create(
                    CultureInfo.InvariantCulture,
                    $"the table ByMove (row {poor + 1}: {board.FewestColours} colours at least)"
                )
            );
            return;
        }

        var table = new XElement(
            "ColorToDisplay",
            new XElement("ProbCount", string.Join(',', level.StageEnds.Take(count)))
        );
        foreach (var stage in stages)
            table.Add(new XElement("Probability", string.Join(',', stage.Take(EditorLevel.Colours))));
        root.Add(table);
    }

    private bool HasEnoughColours(List<string> stage)
    {
        // Some colours may be somewhat rarer than others.
        const double leeway = 0.45;
        return ColourVariety.InEffect(stage, level.ColourCount.ToIntOrDefault(0)) >= board.FewestColours - leeway;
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

    private void TakeStages(List<string> ends, List<List<string>> stages)
    {
        if (stages.Count == 0)
            return;
        level.HasColourStages = true;
        level.StageCount = Text(ends.Count);
        level.MakeRoomForStages(ends.Count);
        for (var i = 0; i < ends.Count; i++)
            level.StageEnds[i] = ends[i];
        foreach (var (i, stage) in stages.Index().Take(ends.Count))
            for (var colour = 0; colour < Math.Min(stage.Count, level.StageWeights[i].Count); colour++)
                level.StageWeights[i][colour] = stage[colour];
    }
}

public sealed partial class GameEditor
{
    private Vector2 stageScroll;

    /// <summary>A row for each stage of the level: the move with which it ends, and the seven colours.</summary>
    private void ColourStageWindow()
    {
        if (Toggle(20, 5, 250, ref HasColourStages, "Candy Probability By Move"))
        {
            Label(150, 30, 75, "Interval");
            Field(235, 30, 25, ref StageCount, 2);
            Label(10, 50, 50, "To move");
            for (var colour = 1; colour < AnyAndColours; colour++)
                Picture(25 + 40 * colour, 50, $"Candy_{colour}");
            var stages = Math.Max(StageCount.ToIntOrDefault(0), 0);
            MakeRoomForStages(stages);
            Scroll(new GuiArea(0, 75, 350, 240), new Vector2(345, stages * 24), ref stageScroll, () =>
            {
                for (var stage = 0; stage < stages; stage++)
                {
                    Field(10, stage * 24, 25, StageEnds, stage, 2);
                    for (var colour = 0; colour < Colours; colour++)
                        Field(60 + 40 * colour, stage * 24, 25, StageWeights[stage], colour, 2);
                }
            });
        }

        Back(370, 10, "Back", EditorScreen.Objectives);
    }
}
