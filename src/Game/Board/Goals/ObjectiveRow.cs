using System.Globalization;

namespace Pelloria.Game;

/// <summary>
/// Names that the rows with the goals get as a level opens, by what they ask for, and names of their parts. They go by
/// the words of level files, which call trays flowers, and birds princesses.
/// </summary>
public static class ObjectiveRow
{
    public const string Jelly = "ObjJelly";
    public const string Stone = "ObjStone";
    public const string Ingredients = "ObjIng";
    public const string Trays = "ObjFlower";
    public const string Flowers = "spObj";
    public const string Birds = "ObjPrincess";

    public const string Icon = "img-objective";
    public const string Tick = Icon + "/img-status";
    public const string Count = "txt-Count";

    private const string OrderStart = "img-gameobjective-";

    public static string OfOrder(int order) => OrderStart + order.ToString(CultureInfo.InvariantCulture);

    /// <summary>The order that a row shows; none for the fixed rows.</summary>
    public static int? OrderOf(string row) =>
        row.StartsWith(OrderStart, StringComparison.Ordinal) ? row[OrderStart.Length..].ToIntOrDefault(0) : null;
}
