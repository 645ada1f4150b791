using Pelloria.Engine;
using static Pelloria.Game.TypedText;

namespace Pelloria.Game;

/// <summary>Shows on the cells of the level editor which of them are ends of teleports.</summary>
internal static class TeleportNumbers
{
    /// <param name="ends">Each cell shows its number in this list.</param>
    internal static void Show(List<(int Row, int Column)?> ends, CellGrid grid)
    {
        foreach (var cell in grid.Container.Children)
        {
            var end = ends.IndexOf(CellGrid.PositionOf(cell));
            cell.Require("Edge").SetActive(end >= 0);
            cell.Require("Edge/txt_Edge").Require<TextView>().Text = end < 0 ? "" : Text(end + 1);
        }
    }
}
