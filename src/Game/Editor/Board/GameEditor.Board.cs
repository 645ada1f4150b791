using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The board as scene objects. Each cell has two, which lie over each other: the tag of the one is its code
/// (<see cref="CellCode"/>), the tag of the other the id of what stands there (<see cref="LevelId"/>).
/// </summary>
public sealed partial class GameEditor
{
    internal const float CellStep = 0.7f;

    /// <summary>Most rows and columns that a board can get here. Files may have more.</summary>
    private const int MostLines = 9;

    /// <summary>
    /// Half the height that the editor sees, and the shape of the window for which its places are meant.
    /// </summary>
    private const float HalfHeight = 5,
        Shape = 1.5f;

    /// <summary>From the middle of the first cell to the numbers of rows and columns.</summary>
    private const float NumberDistance = CellStep,
        CloseNumberDistance = 0.51f;

    private static readonly Vector2 BoardPosition = new(-7, 1.2f);

    /// <summary>What the camera showed before the editor was opened.</summary>
    private float usualHalfHeight;

    /// <summary>
    /// Rows that stand on the board; <see cref="EditorLevel.RowCount"/> says how many a new one gets.
    /// </summary>
    public int RowsOnBoard { get; private set; }

    public int ColumnsOnBoard { get; private set; }

    /// <summary>Holds an object for each cell.</summary>
    public SceneObject CellContainer { get; set; } = null!;

    /// <summary>Holds an object for what stands on each cell.</summary>
    public SceneObject PieceContainer { get; set; } = null!;

    /// <summary>Holds the numbers beside the board.</summary>
    public SceneObject NumberContainer { get; set; } = null!;

    private void SetUpCamera()
    {
        var view = Stage.Current.View;
        usualHalfHeight = view.HalfHeight;
        view.HalfHeight = HalfHeight;
    }

    /// <summary>Stretches the board with the window, as the controls are.</summary>
    protected override void OnFrame() =>
        CellContainer.Parent!.LocalScale = new Vector3(Stage.Current.View.Aspect / Shape, 1, 1);

    /// <summary>The other windows take its place.</summary>
    private bool IsBoardSeen => screen is EditorScreen.Panel or EditorScreen.Pieces;

    /// <summary>Shows as much of the board as the open window needs.</summary>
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

    // ---- Making and changing the board ----

    /// <summary>Lays an empty board of the size that the level asks for.</summary>
    private void GenerateGrid()
    {
        var (rows, columns) = (RowCount.ToIntOrDefault(0), ColumnCount.ToIntOrDefault(0));
        BuildGrid(Filled(PlainCell), Filled(NoPiece));

        List<string[]> Filled(string tag) =>
            [.. Enumerable.Range(0, rows).Select(_ => Enumerable.Repeat(tag, columns).ToArray())];
    }

    private static readonly string PlainCell = Text(CellCode.Plain);

    private const string NoPiece = "0";

    private void BuildGrid(IReadOnlyList<string[]> cells, IReadOnlyList<string[]> pieces)
    {
        Empty(CellContainer);
        Empty(PieceContainer);
        (RowsOnBoard, ColumnsOnBoard) = (cells.Count, cells.Count > 0 ? cells[0].Length : 0);
        for (var row = 0; row < cells.Count; row++)
            for (var column = 0; column < cells[row].Length; column++)
                AddCell(row, column, cells[row][column], pieces[row][column]);
        ShowMarks();
    }

    /// <summary>Shows what lies on the cells. Some of it may have been kept for cells that come back.</summary>
    private void ShowMarks()
    {
        ShowTeleports();
        ShowBoard();
    }

    private void AddRow()
    {
        for (var column = 0; column < ColumnsOnBoard; column++)
            AddCell(RowsOnBoard, column, PlainCell, NoPiece);
        RowCount = Text(++RowsOnBoard);
        ShowMarks();
    }

    private void AddColumn()
    {
        for (var row = 0; row < RowsOnBoard; row++)
            AddCell(row, ColumnsOnBoard, PlainCell, NoPiece);
        ColumnCount = Text(++ColumnsOnBoard);
        ShowMarks();
    }

    public void RemoveRow()
    {
        RowCount = Text(--RowsOnBoard);
        for (var column = 0; column < ColumnsOnBoard; column++)
            RemoveCell(RowsOnBoard, column);
        ShowMarks();
    }

    private void RemoveColumn()
    {
        ColumnCount = Text(--ColumnsOnBoard);
        for (var row = 0; row < RowsOnBoard; row++)
            RemoveCell(row, ColumnsOnBoard);
        ShowMarks();
    }

    private void AddCell(int row, int column, string code, string id)
    {
        var place = new Vector3(BoardPosition + new Vector2(column, -row) * CellStep, 0);
        var cell = Add("Prefabs/Block_Editor", CellContainer, NameOf(CellName, row, column), place);
        var piece = Add("Prefabs/Candy_Editor", PieceContainer, NameOf(PieceName, row, column), place with { Z = -1 });
        if (cell != null)
            Stamp(cell, code);
        if (piece != null)
            Stamp(piece, id);
    }

    private void RemoveCell(int row, int column)
    {
        Destroy(CellContainer.Find(NameOf(CellName, row, column)));
        Destroy(PieceContainer.Find(NameOf(PieceName, row, column)));
    }

    /// <summary>Gives a cell, or what stands on it, a new code or id, and the pictures that belong to it.</summary>
    private void Stamp(SceneObject cell, string tag)
    {
        cell.Tag = tag;
        var id = tag.ToIntOrDefault(0);
        var pictures = cell.Layer == PieceLayer ? EditorPictures.LookOfThing(id) : EditorPictures.LookOfCell(id);
        if (cell.Parent == CellContainer && BeltOn(cell) is { } angle)
            pictures = EditorPictures.OnBelt(pictures, angle);
        for (var i = 0; i < EditorPictures.Most; i++)
            Show(i < pictures.Length ? pictures[i] : new EditorPicture(""), cell.Require($"picture{i}"));
    }

    private static void Show(EditorPicture picture, SceneObject place)
    {
        var view = place.Require<SpriteView>();
        (view.Sprite, view.Alpha) = (picture.Name, picture.Alpha);
        place.LocalScale = new Vector3(picture.Size, picture.Size, 1);
        place.LocalAngle = picture.Angle;
    }

    /// <summary>The tags of all cells, row by row.</summary>
    private List<string[]> ReadTags(SceneObject container, string name) =>
        [
            .. Enumerable
                .Range(0, RowsOnBoard)
                .Select(row =>
                    Enumerable
                        .Range(0, ColumnsOnBoard)
                        .Select(column => container.Require(NameOf(name, row, column)).Tag)
                        .ToArray()
                ),
        ];

    // ---- Names of cells ----

    /// <summary>
    /// Their objects are called "Block_2_4" and "Candy_2_4": row and column follow, counted from 0 at the upper left.
    /// </summary>
    private const string CellName = "Block",
        PieceName = "Candy";

    private static string NameOf(string name, int row, int column) => $"{name}_{Text(row)}_{Text(column)}";

    private static (int Row, int Column) PlaceOf(SceneObject cell)
    {
        var parts = cell.Name.Split('_');
        return (parts[1].ToIntOrDefault(0), parts[2].ToIntOrDefault(0));
    }

    // ---- Objects ----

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
