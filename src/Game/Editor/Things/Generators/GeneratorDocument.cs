namespace Pelloria.Game;

/// <summary>
/// Writes the settings of power generators and colour generators into a level's document. <see cref="TextElements"/>
/// and <see cref="ChanceDocument"/> read them.
/// </summary>
internal static class GeneratorDocument
{
    internal static void Write(LevelDocumentBuilder document, EditorLevel level, PresentThings has)
    {
        if (has[LevelId.PowerGenerators])
        {
            document.AddIfNotEmpty("onBoardPowers", level.PowerGeneratorSpecialsOnBoard);
            ChanceDocument.Write(document, ChanceLists.PowerGenerators, level);
        }

        if (has[LevelId.ColourGenerators])
            document.Add("colorGeneratorCount", TypedText.OrDefault(level.SprayCounts, defaultText: "1"));
    }
}
