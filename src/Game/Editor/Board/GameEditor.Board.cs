using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The board beside the windows: where it lies, and how much of it is seen.</summary>
public sealed partial class GameEditor
{
    /// <summary>From the middle of a cell to that of the next one.</summary>
    internal const float CellStep = 0.7f;

    private static readonly Vector2 BoardPosition = new(-7, 1.2f);

    /// <summary>Holds an object for each cell.</summary>
    public SceneObject CellContainer { get; set; } = null!;

    /// <summary>Holds an object for what stands on each cell.</summary>
    public SceneObject PieceContainer { get; set; } = null!;

    /// <summary>Holds the numbers beside the board.</summary>
    public SceneObject NumberContainer { get; set; } = null!;

    // ---- Camera ----

    /// <summary>What the camera showed before the editor was opened.</summary>
    private float usualHalfHeight;

    private void SetUpCamera()
    {
        const float halfHeight = 5;
        var view = Stage.Current.View;
        usualHalfHeight = view.HalfHeight;
        view.HalfHeight = halfHeight;
    }

    /// <summary>Stretches the board with the window, as the controls are.</summary>
    protected override void OnFrame()
    {
        const float usualAspect = ScreenWidth / ScreenHeight;
        CellContainer.Parent!.LocalScale = new Vector3(Stage.Current.View.Aspect / usualAspect, 1, 1);
    }

    // ---- What is seen ----

    /// <summary>All other windows take its place.</summary>
    private bool IsBoardSeen => Screen is EditorScreen.Panel or EditorScreen.Pieces;

    /// <summary>Shows as much of the board as the open window needs, with what the windows have changed.</summary>
    private void ShowBoard()
    {
        CellContainer.SetActive(IsBoardSeen);
        PieceContainer.SetActive(IsBoardSeen);
        Empty(NumberContainer);
        if (IsBoardSeen)
            AddNumbers(NumberContainer, BoardPosition, CloseNumberDistance);
        ShowInnerGrid();
        // Belts may have come or gone.
        foreach (var cell in CellContainer.Children)
            Stamp(cell, cell.Tag);
        ShowSticks(CellContainer, CellName);
        ShowLargeThings();
    }

    // ---- Numbers of rows and columns ----

    /// <summary>From the middle of the first cell to the numbers, for windows with more or less room.</summary>
    private const float NumberDistance = CellStep,
        CloseNumberDistance = 0.51f;

    /// <summary>Puts numbers beside the rows and above the columns of a grid: many windows ask for them.</summary>
    /// <param name="firstCell">The place of the upper left cell.</param>
    private void AddNumbers(SceneObject container, Vector2 firstCell, float distance)
    {
        for (var row = 0; row < RowsOnBoard; row++)
            AddNumber("row", row, firstCell + new Vector2(-distance, -row * CellStep));
        for (var column = 0; column < ColumnsOnBoard; column++)
            AddNumber("col", column, firstCell + new Vector2(column * CellStep, distance));

        void AddNumber(string name, int number, Vector2 place)
        {
            var text = Text(number);
            var label = Add("Prefabs/GamePlay/TextContainer1", container, name + text, new Vector3(place, 0));
            if (label != null)
                label.Require<TextView>().Text = text;
        }
    }

    // ---- Objects ----

    /// <returns>null if there is no such template.</returns>
    private static SceneObject? Add(string template, SceneObject parent, string name, Vector3 place)
    {
        var made = Templates.Load(template)?.Spawn(parent);
        if (made == null)
            return null;
        made.Name = name;
        made.LocalPosition = place;
        return made;
    }

    private static void Empty(SceneObject container)
    {
        foreach (var child in container.Children.ToArray())
            Destroy(child);
    }
}
