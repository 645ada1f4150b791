namespace Pelloria.Game;

/// <summary>
/// Writes and reads the stages of a level in its document. In each stage the colours of new sweets have other chances.
/// </summary>
internal static class ColourStageDocument
{
    private const string Table = "ColorToDisplay",
        Ends = "ProbCount",
        Percentages = "Probability";

    /// <summary>
    /// The same chances for the whole level, in place of stages. All of the game's own levels with this table have it
    /// in this form.
    /// </summary>
    private const string LevelColours = "ColorNo",
        LevelShares = "ColorProb";

    internal static void Write(LevelDocumentBuilder document, EditorLevel level, SavedBoard board)
    {
        var count = level.StageCount.ToIntOrDefault(0);
        if (!level.HasColourStages || count <= 0)
            return;
        var stages = level.ColourStages.Take(count).ToList();
        var poorStage = stages.FindIndex(stage => !HasEnoughColours(stage, level, board));
        if (poorStage >= 0)
        {
            // The level is saved without the table, and designers are told so by its name in their windows.
            var need = $"row {poorStage + 1}: {board.MinColours} colours at least";
            document.SkippedChances.Add($"the table ByMove ({need})");
            return;
        }

        var table = document.AddTable(Table, LevelDocumentBuilder.ListElement(Ends, stages.Select(stage => stage.End)));
        foreach (var stage in stages)
            table.Add(LevelDocumentBuilder.ListElement(Percentages, stage.Percentages));
    }

    /// <summary>With too few colours a board would play by itself.</summary>
    private static bool HasEnoughColours(ColourStage stage, EditorLevel level, SavedBoard board)
    {
        // Colours that are somewhat rarer than others count less than 1. Where a board needs four, 3.55 are enough.
        const double leeway = 0.45;
        var colours = ColourVariety.EffectiveCount(stage.Percentages, level.ColourCount.ToIntOrDefault(0));
        return colours >= board.MinColours - leeway;
    }

    internal static void Read(LevelDocument document, EditorLevel level)
    {
        if (document.FindElement(Table) is not { } table)
            return;
        var hasSingleStage = table.Has(LevelColours) && table.Has(LevelShares);
        if (hasSingleStage)
        {
            var shares = ColourShares.Read(table, LevelColours, LevelShares);
            SetStages(level, ends: ["0"], [shares.ConvertAll(TypedText.Text)]);
            return;
        }

        var percentages = table.GetElements(Percentages).ConvertAll(stage => stage.Value.Split(',').ToList());
        SetStages(level, table.GetTexts(Ends, []), percentages);
    }

    /// <param name="ends">The level gets a stage for each of them.</param>
    /// <param name="percentages">For each stage. If there are fewer, the last stages keep those of a new level.</param>
    private static void SetStages(EditorLevel level, List<string> ends, List<List<string>> percentages)
    {
        if (percentages.Count == 0)
            return;
        level.HasColourStages = true;
        level.StageCount = TypedText.Text(ends.Count);
        level.MakeRoomForStages(ends.Count);
        foreach (var (i, end) in ends.Index())
        {
            var stage = level.ColourStages[i];
            stage.End = end;
            if (i < percentages.Count)
                stage.TakePercentages(percentages[i]);
        }
    }
}
