namespace Pelloria.Game;

/// <summary>Writes the goals that ask for dolls and for ingredients into a level's document.</summary>
internal static class GoalDocument
{
    internal static void Write(LevelDocumentBuilder document, EditorLevel level)
    {
        if (level.HasFlowerGoal)
        {
            // This goal asks for dolls, which come from matched flowers. The elements have older words for both.
            document.Add("spObjCount", level.DollCount);
            document.Add("CookiesEntryCol", level.FlowerEntryColumns);
        }

        if (level.HasIngredientGoal)
        {
            document.Add("Ingredient", level.IngredientCount);
            document.Add("IngredientExitCol", level.IngredientExitColumns);
            document.Add("IngredientEntryCol", level.IngredientEntryColumns);
        }
    }
}
