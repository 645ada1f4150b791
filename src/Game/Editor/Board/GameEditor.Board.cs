using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The board as scene objects: a cell's tag is its code in the document, that of the sweet before it the id of what stands
/// there. Names give row and column, counted from 0 at the upper left.
/// </summary>
public sealed partial class GameEditor
{
    internal const float CellStep = 0.7f;
    private const int MostLines = 9;

    /// <summary>Half the height that the editor sees, and the shape of the window for which its places are meant.</summary>
    private const float HalfHeight = 5, Shape = 1.5f;

    /// <summary>From the middle of the first cell to the numbers of rows and columns.</summary>
    private const float NumberDistance = CellStep, CloseNumberDistance = 0.51f;

    private static readonly Vector2 BoardPosition = new(-7, 1.2f), InnerGridPosition = new(1.2f, 3);

    private float usualHalfHeight;

    /// <summary>Rows and columns that stand on the board.</summary>
    public int RowsOnBoard { get; private set; }

    public int ColumnsOnBoard { get; private set; }

    public SceneObject CellContainer { get; set; } = null!;

    public SceneObject PieceContainer { get; set; } = null!;

    /// <summary>Beside the windows of large objects lies an empty grid, on which they can be tried out.</summary>
    public SceneObject InnerGridContainer { get; set; } = null!;

    /// <summary>The numbers beside the board.</summary>
    public SceneObject NumberContainer { get; set; } = null!;

    private void SetUpBoard()
    {
        var view = Stage.Current.View;
        usualHalfHeight = view.HalfHeight;
        view.HalfHeight = HalfHeight;
    }

    protected override void OnFrame() => CellContainer.Parent!.LocalScale = new Vector3(Stage.Current.View.Aspect / Shape, 1, 1);

    /// <summary>Shows as much of the board as the open window needs.</summary>
    private void ShowBoard()
    {
        var hasInnerGrid = screen is EditorScreen.Birds or EditorScreen.Worms or EditorScreen.HiddenObjects or EditorScreen.PositiveAreas
            || (screen == EditorScreen.BigBombs && HasBigBombs) || (screen is EditorScreen.FirstBoss or EditorScreen.SecondBoss && HasBears);
        var isBoardSeen = screen is EditorScreen.Panel or EditorScreen.Pieces;
        CellContainer.SetActive(isBoardSeen);
        PieceContainer.SetActive(isBoardSeen);
        ShowNumbers(isBoardSeen);
        ClearInnerGrid();
        if (screen == EditorScreen.Sticks) GenerateStickGrid();
        else if (hasInnerGrid) GenerateInnerGrid();
        // Its belts may be others now.
        foreach (var cell in CellContainer.Children) Stamp(cell, cell.Tag);
        ShowSticks(CellContainer, "Block");
        ShowLargeThings();
    }

    private void ShowNumbers(bool isBoardSeen)
    {
        Empty(NumberContainer);
        if (isBoardSeen) AddNumbers(NumberContainer, BoardPosition, CloseNumberDistance);
    }

    // ---- Making and changing the board ----

    public void ClearGrid()
    {
        Empty(CellContainer);
        Empty(PieceContainer);
    }

    public void GenerateGrid() => BuildGrid(Filled("46"), Filled("0"));

    private List<string[]> Filled(string tag) =>
        [.. Enumerable.Range(0, RowCount.ToIntOrDefault(0)).Select(_ => Enumerable.Repeat(tag, ColumnCount.ToIntOrDefault(0)).ToArray())];

    private void BuildGrid(IReadOnlyList<string[]> cells, IReadOnlyList<string[]> things)
    {
        ClearGrid();
        (RowsOnBoard, ColumnsOnBoard) = (cells.Count, cells.Count > 0 ? cells[0].Length : 0);
        for (var row = 0; row < cells.Count; row++)
            for (var column = 0; column < cells[row].Length; column++) AddCell(row, column, cells[row][column], things[row][column]);
        ShowMarks();
    }

    /// <summary>What lies on the cells, and what was kept for cells that come back.</summary>
    private void ShowMarks()
    {
        ShowTeleports();
        ShowBoard();
    }

    public void AddRow()
    {
        for (var column = 0; column < ColumnsOnBoard; column++) AddCell(RowsOnBoard, column, "46", "0");
        RowCount = Text(++RowsOnBoard);
        ShowMarks();
    }

    public void AddColumn()
    {
        for (var row = 0; row < RowsOnBoard; row++) AddCell(row, ColumnsOnBoard, "46", "0");
        ColumnCount = Text(++ColumnsOnBoard);
        ShowMarks();
    }

    public void RemoveRow()
    {
        RowCount = Text(--RowsOnBoard);
        for (var column = 0; column < ColumnsOnBoard; column++) RemoveCell(RowsOnBoard, column);
        ShowMarks();
    }

    public void RemoveColumn()
    {
        ColumnCount = Text(--ColumnsOnBoard);
        for (var row = 0; row < RowsOnBoard; row++) RemoveCell(row, ColumnsOnBoard);
        ShowMarks();
    }

    private void AddCell(int row, int column, string code, string thing)
    {
        var place = new Vector3(BoardPosition + new Vector2(column, -row) * CellStep, 0);
        var cell = Add("Prefabs/Block_Editor", CellContainer, CellName("Block", row, column), place);
        var piece = Add("Prefabs/Candy_Editor", PieceContainer, CellName("Candy", row, column), place with { Z = -1 });
        if (cell != null) Stamp(cell, code);
        if (piece != null) Stamp(piece, thing);
    }

    private void RemoveCell(int row, int column)
    {
        Destroy(CellContainer.Find(CellName("Block", row, column)));
        Destroy(PieceContainer.Find(CellName("Candy", row, column)));
    }

    private void Stamp(SceneObject cell, string tag)
    {
        cell.Tag = tag;
        var pictures = cell.Layer == PieceLayer ? EditorPictures.LookOfThing(tag.ToIntOrDefault(0)) : EditorPictures.LookOfCell(tag.ToIntOrDefault(0));
        if (cell.Parent == CellContainer && BeltOn(cell) is { } angle) pictures = EditorPictures.OnBelt(pictures, angle);
        for (var i = 0; i < EditorPictures.Most; i++)
        {
            var (place, picture) = (cell.Require($"picture{i}"), i < pictures.Length ? pictures[i] : new EditorPicture(""));
            var view = place.Require<SpriteView>();
            (view.Sprite, view.Alpha) = (picture.Name, picture.Alpha);
            place.LocalScale = new Vector3(picture.Size, picture.Size, 1);
            place.LocalAngle = picture.Angle;
        }
    }

    private List<string[]> ReadCells(SceneObject container, string name) =>
        [.. Enumerable.Range(0, RowsOnBoard).Select(row => Enumerable.Range(0, ColumnsOnBoard).Select(column => container.Require(CellName(name, row, column)).Tag).ToArray())];

    // ---- The grid beside the windows of large objects ----

    public void GenerateInnerGrid()
    {
        AddNumbers(InnerGridContainer, InnerGridPosition, NumberDistance);
        foreach (var (row, column) in CellShapes.RectangleShape(RowsOnBoard, ColumnsOnBoard))
        {
            var cell = Add("Prefabs/Block_Editor", InnerGridContainer, CellName("Block", row, column), new Vector3(InnerGridPosition + new Vector2(column, -row) * CellStep, 0));
            // Holes help to find one's way.
            if (cell != null) Stamp(cell, OutlineAt(row, column));
        }
    }

    public void ClearInnerGrid() => Empty(InnerGridContainer);

    /// <summary>The board's shape: gaps, walls, cells that start empty, and all else alike.</summary>
    private string OutlineAt(int row, int column) => CellContainer.Require(CellName("Block", row, column)).Tag.ToIntOrDefault(CellCode.Plain) switch
    {
        (CellCode.Hole or CellCode.HoleWithoutFrame) and var hole => Text(hole),
        var code => Text(CellCode.IsVacant(code) ? CellCode.VacantPlain : CellCode.Plain),
    };

    /// <summary>Many windows ask for rows and columns.</summary>
    private void AddNumbers(SceneObject container, Vector2 first, float distance)
    {
        for (var row = 0; row < RowsOnBoard; row++) Add("row", row, first + new Vector2(-distance, -row * CellStep));
        for (var column = 0; column < ColumnsOnBoard; column++) Add("col", column, first + new Vector2(column * CellStep, distance));

        void Add(string name, int number, Vector2 place)
        {
            if (GameEditor.Add("Prefabs/GamePlay/TextContainer1", container, name + Text(number), new Vector3(place, 0)) is { } label) label.Require<TextView>().Text = Text(number);
        }
    }

    // ---- Helpers ----

    private static string CellName(string name, int row, int column) => $"{name}_{Text(row)}_{Text(column)}";

    private static SceneObject? Add(string template, SceneObject parent, string name, Vector3 place)
    {
        var made = Templates.Load(template)?.Spawn(parent);
        if (made == null) return null;
        made.Name = name;
        made.LocalPosition = place;
        return made;
    }

    private static void Empty(SceneObject container)
    {
        foreach (var child in container.Children.ToArray()) Destroy(child);
    }
}
