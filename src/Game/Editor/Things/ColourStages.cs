using System.Globalization;
using System.Numerics;
using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>How often each colour comes, stage by stage.</summary>
public abstract partial class EditorLevel
{
    public bool HasColourStages;
    public string StageCount = "0";
    public readonly List<string> StageEnds = Of(ColourStages, "0");

    public readonly List<List<string>> StageWeights = [.. Enumerable.Range(0, ColourStages).Select(_ => Of(8, "0"))];
}

internal sealed partial class DocumentWriter
{
    private void WriteColourStages()
    {
        if (!level.HasColourStages || level.StageCount.ToIntOrDefault(0) is not (var stages and > 0)) return;
        if (level.StageWeights.Take(stages).ToList().FindIndex(stage => !HasEnoughColours(stage)) is >= 0 and var poor)
        {
            SkippedChances.Add(string.Create(CultureInfo.InvariantCulture, $"the table ByMove (row {poor + 1}: {fewestColours} colours at least)"));
            return;
        }

        var table = new XElement("ColorToDisplay", new XElement("ProbCount", string.Join(',', level.StageEnds.Take(stages))));
        foreach (var stage in level.StageWeights.Take(stages)) table.Add(new XElement("Probability", string.Join(',', stage.Take(7))));
        root.Add(table);
    }

    /// <summary>
    /// Rare colours hardly keep the board from playing by itself. So what counts is how many there are in effect, as if all came equally
    /// often. What the shares leave of 100 goes to the level's other colours; without any the game goes by proportion.
    /// </summary>
    private bool HasEnoughColours(List<string> stage)
    {
        // Some may be somewhat rarer than others.
        const double leeway = 0.45;
        var shares = stage.Take(7).Select(Share).ToList();
        if (shares.Contains(null)) return false;
        var parts = shares.Where(share => share > 0).Select(share => (double)share!.Value / 100).ToList();
        var others = Math.Max(level.ColourCount.ToIntOrDefault(0), shares.Count(share => share != 0)) - parts.Count;
        if (others > 0 && parts.Sum() < 1) parts.AddRange(Enumerable.Repeat((1 - parts.Sum()) / others, others));
        var sum = parts.Sum();
        return Math.Exp(-parts.Sum(part => part / sum * Math.Log(part / sum))) >= fewestColours - leeway;
    }
}

internal sealed partial class DocumentReader
{
    /// <summary>One table for the whole level is a single stage.</summary>
    private void LoadColourStages()
    {
        if (document.ElementOrNull("ColorToDisplay") is not { } table) return;
        List<string> ends;
        List<List<string>> stages;
        if (table.Has("ColorNo") && table.Has("ColorProb"))
        {
            ends = ["0"];
            stages = [LevelReader.ByColour(table, "ColorNo", "ColorProb").ConvertAll(Text)];
        }
        else
        {
            ends = table.Texts("ProbCount", []);
            stages = table.Elements("Probability").ConvertAll(stage => stage.Value.Split(',').ToList());
        }

        if (stages.Count == 0) return;
        level.HasColourStages = true;
        level.StageCount = Text(ends.Count);
        GrowColourStages(level, ends.Count);
        for (var i = 0; i < ends.Count; i++) level.StageEnds[i] = ends[i];
        foreach (var (i, stage) in stages.Index().Take(ends.Count))
            for (var colour = 0; colour < Math.Min(stage.Count, 8); colour++) level.StageWeights[i][colour] = stage[colour];
    }

    /// <summary>There may be more stages than a new level has room for.</summary>
    internal static void GrowColourStages(EditorLevel level, int count)
    {
        while (level.StageEnds.Count < count) level.StageEnds.Add("0");
        while (level.StageWeights.Count < count) level.StageWeights.Add([.. Enumerable.Repeat("0", 8)]);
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
            // Stages end at this move, counted from the start.
            Label(10, 50, 50, "To move");
            for (var colour = 1; colour < 8; colour++) Picture(25 + 40 * colour, 50, $"Candy_{colour}");
            var stages = Math.Max(StageCount.ToIntOrDefault(0), 0);
            DocumentReader.GrowColourStages(this, stages);
            Scroll(new GuiArea(0, 75, 350, 240), new Vector2(345, stages * 24), ref stageScroll, () =>
            {
                for (var stage = 0; stage < stages; stage++)
                {
                    Field(10, stage * 24, 25, StageEnds, stage, 2);
                    for (var colour = 0; colour < 7; colour++) Field(60 + 40 * colour, stage * 24, 25, StageWeights[stage], colour, 2);
                }
            });
        }

        Back(370, 10, "Back", EditorScreen.Objectives);
    }
}
