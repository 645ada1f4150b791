using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// The cells to which <see cref="Ingredients"/> have to fall, so that they leave the board and count. An arrow marks
/// each of them.
/// </summary>
public sealed class IngredientExits : BoardThing
{
    /// <summary>The arrow on the tile of a cell. Its template is called after a trampoline.</summary>
    private const string Arrow = "IngArrow";

    private readonly List<Cell> ingredientExits = [];

    internal void Add(Cell cell) => ingredientExits.Add(cell);

    internal bool IsExit(Cell cell) => ingredientExits.Contains(cell);

    internal void ShowArrows()
    {
        // The component of an earlier level would go on with arrows that are gone.
        foreach (var old in Object.Components.OfType<ExitArrows>().ToArray())
            Destroy(old);
        if (ingredientExits.Count == 0)
            return;
        var arrows = Object.Add<ExitArrows>();
        foreach (var cell in ingredientExits)
        {
            var arrow = AddPart(cell.Tile, "Prefabs/Popups/Fish_Trempoline", Arrow, new Vector3(0, -0.45f, -0.5f));
            if (arrow != null)
                arrows.Arrows.Add(arrow);
        }

        arrows.LightRandomArrow();
    }

    /// <summary>An ingredient leaves through this exit.</summary>
    internal static void Flash(Cell exit) => exit.Tile.ShowPart(Arrow + "/ingredient_arrow", true);
}
