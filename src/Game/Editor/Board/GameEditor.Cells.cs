using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The cells of the board as scene objects. Each cell has two, which lie over each other: the tag of the one is its
/// code (<see cref="CellCode"/>), the tag of the other the id of what stands there (<see cref="LevelId"/>).
/// </summary>
public sealed partial class GameEditor
{
    /// <summary>
    /// The layers of the two objects, as the templates "Block_Editor" and "Candy_Editor" give them.
    /// </summary>
    private const int CellLayer = 8,
        PieceLayer = 10;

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

    // ---- Codes, ids and pictures ----

    /// <summary>Gives a cell, or what stands on it, a new code or id, and the pictures that belong to it.</summary>
    private void Stamp(SceneObject cell, string tag)
    {
        cell.Tag = tag;
        var pictures = PicturesOf(cell, tag.ToIntOrDefault(0));
        for (var i = 0; i < EditorPictures.Most; i++)
            Show(i < pictures.Length ? pictures[i] : EditorPicture.None, cell.Require($"picture{i}"));
    }

    private EditorPicture[] PicturesOf(SceneObject cell, int id)
    {
        if (cell.Layer == PieceLayer)
            return EditorPictures.LookOfThing(id);
        var pictures = EditorPictures.LookOfCell(id);
        // Only the board shows belts, not the grids beside windows.
        var belt = cell.Parent == CellContainer ? BeltOn(cell) : null;
        return belt is { } angle ? EditorPictures.OnBelt(pictures, angle) : pictures;
    }

    private static void Show(EditorPicture picture, SceneObject place)
    {
        var view = place.Require<SpriteView>();
        (view.Sprite, view.Alpha) = (picture.Name, picture.Alpha);
        place.LocalScale = new Vector3(picture.Size, picture.Size, 1);
        place.LocalAngle = picture.Angle;
    }

    /// <summary>The tags of all cells, or of what stands on them, row by row.</summary>
    /// <param name="name"><see cref="CellName"/> or <see cref="PieceName"/>.</param>
    private List<string[]> ReadTags(SceneObject container, string name)
    {
        return [.. Enumerable.Range(0, RowsOnBoard).Select(TagsOfRow)];

        string[] TagsOfRow(int row) =>
            [.. Enumerable.Range(0, ColumnsOnBoard).Select(column => container.Require(NameOf(name, row, column)).Tag)];
    }

    // ---- Names ----

    /// <summary>
    /// The objects are called "Block_2_4" and "Candy_2_4": row and column follow, counted from 0 at the upper left.
    /// </summary>
    private const string CellName = "Block",
        PieceName = "Candy";

    private static string NameOf(string name, int row, int column) => $"{name}_{Text(row)}_{Text(column)}";

    private static (int Row, int Column) PlaceOf(SceneObject cell)
    {
        var parts = cell.Name.Split('_');
        return (parts[1].ToIntOrDefault(0), parts[2].ToIntOrDefault(0));
    }
}
