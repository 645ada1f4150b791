using System.Xml.Linq;
using static Pelloria.Game.TypedText;

namespace Pelloria.Game;

/// <summary>Writes what the player has to do, and what enters from the top.</summary>
internal sealed partial class DocumentWriter
{
    private void WriteObjectives()
    {
        var (hasBirds, hasBears) = (
            SlotGroup.Birds.Saved(level, board).Count > 0,
            SlotGroup.Bears.Saved(level, board).Count > 0
        );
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
            hasBears,
            level.HasSecondBoss,
        ];
        Set("Objectives", string.Join(',', all.Select(Text)));
        if (level.HasScoreGoal)
            Add("TargetScore", level.TargetScore);
    }

    private void WriteObjectiveValues()
    {
        WriteBosses();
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
            if (level.ComesFromTop[FromTopId.IceBags + i])
                Add(element, columns(level));
    }

    private void WriteOrders()
    {
        if (!level.HasOrders)
            return;
        var chosen = Chosen(level.Orders);
        List<int> orders = [.. level.OrdersSeen.Intersect(chosen), .. chosen.Except(level.OrdersSeen)];
        var table = new XElement(
            "Orders",
            new XElement("No", string.Join(',', orders)),
            EntriesOf(level.OrderCounts, "Counts", orders)
        );
        if (orders.FindAll(order => order < level.OrderChances.Count) is { Count: > 0 } sweets)
            table.Add(EntriesOf(level.OrderChances, "Prob", sweets));
        root.Add(table);
        if (level.Orders[OrderId.CandyBag])
            Add("CandybagEntryCol", level.CandyBagEntryColumns);
    }

    private void WriteFromTop()
    {
        var ids = level.TopIds;
        if (ids.Count == 0)
            return;
        root.Add(
            new XElement(
                "FromTop",
                new XElement("No", string.Join(',', ids)),
                EntriesOf(level.TopCounts, "Counts", ids),
                EntriesOf(level.TopIntervals, "Interval", ids),
                EntriesOf(level.TopCounters, "Counter", ids),
                EntriesOf(level.SecondTopCounters, "Counter2", ids),
                EntriesOf(level.TopColumns, "Column", ids)
            )
        );
    }
}
