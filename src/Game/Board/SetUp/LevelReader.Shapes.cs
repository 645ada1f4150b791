using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Small things of the start, and the cells that a document names.</summary>
public partial class LevelReader
{
    public void checkAndAdd(int row, int col, int i, List<List<int>> rows, List<List<int>> cols) => Level.checkAndAdd(row, col, i, rows, cols);

    /// <summary>Jelly can flash to show where it is left.</summary>
    public void SetJellyHighlightAnimation(SceneObject jelly)
    {
        var highlight = Templates.Load("Gameplay/ice-highlight")?.Spawn(jelly, active: false);
        if (highlight == null) return;
        highlight.Name = "highlight";
        highlight.LocalPosition = new Vector3(0, 0, -0.01f);
        highlight.LocalScale = Vector3.One;
        jelly.GetOrAdd<highlight_jelly>();
    }

    public void instantiateStarfloat()
    {
        var stars = Templates.Load("Prefabs/starfloat")?.Spawn(GameUIController.instance.UICanvas, keepWorldTransform: true);
        if (stars == null) return;
        stars.Name = "starfloat";
        stars.LocalPosition = new Vector3(0, 0, -5);
        stars.LocalScale = Vector3.One;
    }

    /// <summary>A cell that the document names.</summary>
    internal static BlockManager Cell(string place, int row, int column) => Board.Grid.CellAt(row, column)
        ?? throw new LevelException(place, string.Create(CultureInfo.InvariantCulture, $"there is no cell {row},{column}"));
}
