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

    private static readonly Vector2 BlockPosition = new(-7, 1.2f), InnerBlockPosition = new(1.2f, 3);

    private float usualHalfHeight;

    /// <summary>Rows and columns that stand on the board.</summary>
    public int CurrentAddedRow { get; private set; }

    public int CurrentAddedColumn { get; private set; }

    public SceneObject BlockContainer { get; set; } = null!;

    public SceneObject CandyContainer { get; set; } = null!;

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

    protected override void OnFrame() => BlockContainer.Parent!.LocalScale = new Vector3(Stage.Current.View.Aspect / Shape, 1, 1);

    /// <summary>Shows as much of the board as the open window needs.</summary>
    private void ShowBoard()
    {
        var hasInnerGrid = screen is EditorScreen.princessScreen or EditorScreen.wormsScreen or EditorScreen.HiddenObjScreen or EditorScreen.positiveAreaScreen
            || (screen == EditorScreen.BigBombScreen && bigBombUsed) || (screen is EditorScreen.bossScreen or EditorScreen.boss2Screen && bears);
        var isBoardSeen = screen is EditorScreen.blockScreen or EditorScreen.candyScreen;
        BlockContainer.SetActive(isBoardSeen);
        CandyContainer.SetActive(isBoardSeen);
        ShowNumbers(isBoardSeen);
        ClearInnerGrid();
        if (screen == EditorScreen.stickScreen) GenerateStickGrid();
        else if (hasInnerGrid) GenerateInnerGrid();
        // Its belts may be others now.
        foreach (var cell in BlockContainer.Children) Stamp(cell, cell.Tag);
        ShowSticks(BlockContainer, "Block");
        ShowObjects();
    }

    private void ShowNumbers(bool isBoardSeen)
    {
        Empty(NumberContainer);
        if (isBoardSeen) AddNumbers(NumberContainer, BlockPosition, CloseNumberDistance);
    }

    // ---- Making and changing the board ----

    public void ClearGrid()
    {
        Empty(BlockContainer);
        Empty(CandyContainer);
    }

    public void GenerateGrid() => BuildGrid(Filled("46"), Filled("0"));

    private List<string[]> Filled(string tag) =>
        [.. Enumerable.Range(0, NoOfRows.TryParseInt(0)).Select(_ => Enumerable.Repeat(tag, NoOfColumns.TryParseInt(0)).ToArray())];

    private void BuildGrid(IReadOnlyList<string[]> cells, IReadOnlyList<string[]> things)
    {
        ClearGrid();
        (CurrentAddedRow, CurrentAddedColumn) = (cells.Count, cells.Count > 0 ? cells[0].Length : 0);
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
        for (var column = 0; column < CurrentAddedColumn; column++) AddCell(CurrentAddedRow, column, "46", "0");
        NoOfRows = Text(++CurrentAddedRow);
        ShowMarks();
    }

    public void AddColumn()
    {
        for (var row = 0; row < CurrentAddedRow; row++) AddCell(row, CurrentAddedColumn, "46", "0");
        NoOfColumns = Text(++CurrentAddedColumn);
        ShowMarks();
    }

    public void RemoveRow()
    {
        NoOfRows = Text(--CurrentAddedRow);
        for (var column = 0; column < CurrentAddedColumn; column++) RemoveCell(CurrentAddedRow, column);
        ShowMarks();
    }

    public void RemoveColumn()
    {
        NoOfColumns = Text(--CurrentAddedColumn);
        for (var row = 0; row < CurrentAddedRow; row++) RemoveCell(row, CurrentAddedColumn);
        ShowMarks();
    }

    private void AddCell(int row, int column, string code, string thing)
    {
        var place = new Vector3(BlockPosition + new Vector2(column, -row) * CellStep, 0);
        var cell = Add("Prefabs/Block_Editor", BlockContainer, CellName("Block", row, column), place);
        var candy = Add("Prefabs/Candy_Editor", CandyContainer, CellName("Candy", row, column), place with { Z = -1 });
        if (cell != null) Stamp(cell, code);
        if (candy != null) Stamp(candy, thing);
    }

    private void RemoveCell(int row, int column)
    {
        Destroy(BlockContainer.Find(CellName("Block", row, column)));
        Destroy(CandyContainer.Find(CellName("Candy", row, column)));
    }

    private void Stamp(SceneObject cell, string tag)
    {
        cell.Tag = tag;
        var pictures = cell.Layer == CandyLayer ? EditorPictures.LookOfThing(tag.TryParseInt(0)) : EditorPictures.LookOfCell(tag.TryParseInt(0));
        if (cell.Parent == BlockContainer && BeltOn(cell) is { } angle) pictures = EditorPictures.OnBelt(pictures, angle);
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
        [.. Enumerable.Range(0, CurrentAddedRow).Select(row => Enumerable.Range(0, CurrentAddedColumn).Select(column => container.Require(CellName(name, row, column)).Tag).ToArray())];

    // ---- The grid beside the windows of large objects ----

    public void GenerateInnerGrid()
    {
        AddNumbers(InnerGridContainer, InnerBlockPosition, NumberDistance);
        foreach (var (row, column) in CellShapes.Block(CurrentAddedRow, CurrentAddedColumn))
        {
            var cell = Add("Prefabs/Block_Editor", InnerGridContainer, CellName("Block", row, column), new Vector3(InnerBlockPosition + new Vector2(column, -row) * CellStep, 0));
            // Holes help to find one's way.
            if (cell != null) Stamp(cell, OutlineAt(row, column));
        }
    }

    public void ClearInnerGrid() => Empty(InnerGridContainer);

    /// <summary>The board's shape: gaps, walls, cells that start empty, and all else alike.</summary>
    private string OutlineAt(int row, int column) => BlockContainer.Require(CellName("Block", row, column)).Tag.TryParseInt(CellCode.Plain) switch
    {
        (CellCode.Hole or CellCode.HoleWithoutFrame) and var hole => Text(hole),
        var code => Text(CellCode.IsVacant(code) ? CellCode.VacantPlain : CellCode.Plain),
    };

    /// <summary>Many windows ask for rows and columns.</summary>
    private void AddNumbers(SceneObject container, Vector2 first, float distance)
    {
        for (var row = 0; row < CurrentAddedRow; row++) Add("row", row, first + new Vector2(-distance, -row * CellStep));
        for (var column = 0; column < CurrentAddedColumn; column++) Add("col", column, first + new Vector2(column * CellStep, distance));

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
