using System.Xml.Linq;
using static Pelloria.Game.TypedText;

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

        foreach (var (i, (element, columns)) in IceBagColumns.All.Index())
            if (level.ThingsFromTop[FromTopId.IceBags + i].IsOn)
                Add(element, columns(level));
    }

    private void WriteOrders()
    {
        if (!level.HasOrders)
            return;
        var chosen = Chosen(level.Orders);
        List<int> ids = [.. level.OrdersSeen.Intersect(chosen), .. chosen.Except(level.OrdersSeen)];
        var table = new XElement(
            "Orders",
            Entries("No", ids.Select(Text)),
            Entries("Counts", ids.Select(id => level.Orders[id].Count))
        );
        // The orders of sweets have the first ids.
        var sweets = ids.FindAll(id => id < EditorLevel.Colours);
        if (sweets.Count > 0)
            table.Add(Entries("Prob", sweets.Select(id => level.Orders[id].Percentage)));
        root.Add(table);
        if (level.Orders[OrderId.CandyBag].IsOn)
            Add("CandybagEntryCol", level.CandyBagEntryColumns);
    }
}
