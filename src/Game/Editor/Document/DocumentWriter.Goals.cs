/*
 * Puts the goals into the document: WriteObjectives sets one text of on and off flags and the
 * target score, and WriteObjectiveValues then adds the numbers and columns that go with the goals.
 */
namespace Pelloria.Game;

/// <summary>Writes what the player has to do.</summary>
internal sealed partial class DocumentWriter
{
    private void WriteObjectives()
    {
        // A flag is known only by its place, which is that of its goal in LevelObjective.All.
        var isOn = LevelObjective.All.Select(objective => objective.IsSaved(level, board));
        Set("Objectives", string.Join(',', isOn.Select(Text)));
        if (level.HasScoreGoal)
            Add("TargetScore", level.TargetScore);
    }

    private void WriteObjectiveValues()
    {
        WriteBosses();
        WriteRocketDamage();
        if (level.HasFlowerGoal)
        {
            // Flowers ask for dolls. The elements have older words for both.
            Add("spObjCount", level.DollCount);
            Add("CookiesEntryCol", level.FlowerEntryColumns);
        }

        if (level.HasIngredientGoal)
        {
            Add("Ingredient", level.IngredientCount);
            Add("IngredientExitCol", level.IngredientExitColumns);
            Add("IngredientEntryCol", level.IngredientEntryColumns);
        }

        WriteIceBagEntries();
    }
}
