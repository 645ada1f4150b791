/*
 * Puts the settings of each kind of generator into a level's document only if `has` reports that
 * kind, so those of absent generators are left out.
 */
namespace Pelloria.Game;

/// <summary>How level documents hold power generators and colour generators.</summary>
internal static class GeneratorDocument
{
    internal static void Write(WrittenDocument document, EditorLevel level, Presence has)
    {
        if (has[LevelId.PowerGenerators])
        {
            // Left empty, this text leaves the specials to the chances written next.
            document.AddFilled("onBoardPowers", level.PowerGeneratorSpecialsOnBoard);
            ChanceDocument.Write(document, ChanceLists.PowerGenerators, level);
        }

        if (has[LevelId.ColourGenerators])
            document.Add("colorGeneratorCount", TypedText.OrUsual(level.SprayCounts, usual: "1"));
    }
}
