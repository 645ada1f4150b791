namespace Pelloria.Game;

/// <summary>Writes what the player has to do.</summary>
internal sealed partial class DocumentWriter
{
    private void WriteObjectives()
    {
        var hasBirds = LargeObjectKind.Birds.Saved(level, board).Count > 0;
        var hasBossRockets = LargeObjectKind.BossRockets.Saved(level, board).Count > 0;
        // In the order in which the game numbers its objectives.
        bool[] all =
        [
            level.HasScoreGoal,
            level.HasJellyGoal,
            level.HasOrders,
            level.HasStoneGoal,
            hasBirds,
            level.HasIngredientGoal,
            level.HasTrayGoal,
            level.HasFlowerGoal,
            level.HasFirstBoss,
            hasBossRockets,
            level.HasSecondBoss,
        ];
        Set("Objectives", string.Join(',', all.Select(Text)));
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
