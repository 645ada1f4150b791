using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows a template by its path, or all of a folder in a grid with their names. A press turns the page.
/// The templates are only looked at: the game's own components, except pictures and words, are taken off before they wake.
/// </summary>
public sealed class Gallery : Component
{
    private const int Columns = 5;
    private const int Rows = 8;

    /// <summary>Canvas units of one board unit; a cell of the board has 0.79 of them.</summary>
    private const float BoardUnit = 88;

    private const float CellSize = 0.79f * BoardUnit;

    private readonly List<SceneObject> shown = [];
    private IReadOnlyList<string> paths = [];
    private string path = "";
    private int page;

    /// <summary>There is nothing of that name.</summary>
    public bool IsEmpty => paths.Count == 0;

    /// <summary>Opens it for a template or a folder; "GamePlay:2" begins with the second page, "" shows everything.</summary>
    public static Gallery Open(string path)
    {
        var gallery = Templates.Load("Gallery/Gallery")!.Spawn().Require<Gallery>();
        var colon = path.LastIndexOf(':');
        if (colon >= 0 && int.TryParse(path[(colon + 1)..], out var page)) gallery.Show(path[..colon], page - 1);
        else gallery.Show(path);
        return gallery;
    }

    public void Show(string templateOrFolder, int firstPage = 0)
    {
        path = templateOrFolder.Trim('/');
        paths = Templates.Exists(path)
            ? [path]
            : [.. Templates.All.Where(p => path.Length == 0 || p.StartsWith(path + "/", StringComparison.OrdinalIgnoreCase))];
        page = firstPage;
        ShowPage();
    }

    protected override void OnEnable() => Touches.Down += TurnPage;

    protected override void OnDisable() => Touches.Down -= TurnPage;

    private void TurnPage(Touch touch)
    {
        page++;
        ShowPage();
    }

    private void ShowPage()
    {
        foreach (var old in shown) Destroy(old);
        shown.Clear();
        var alone = paths.Count == 1;
        var pages = Math.Max((paths.Count + Columns * Rows - 1) / (Columns * Rows), 1);
        page = (page % pages + pages) % pages;
        Object.Require("title").Require<TextView>().Text =
            paths.Count == 0 ? $"No template \"{path}\"" : alone ? paths[0] : $"{(path.Length == 0 ? "Templates" : path)}  {page + 1}/{pages}";

        var area = Object.Require("area");
        var size = alone ? area.Rect!.Size : area.Rect!.Size / new Vector2(Columns, Rows);
        var cell = Templates.Load("Gallery/Cell")!;
        for (var i = page * Columns * Rows; i < Math.Min(paths.Count, (page + 1) * Columns * Rows); i++)
        {
            var made = cell.Spawn(area);
            shown.Add(made);
            var place = i % (Columns * Rows);
            made.Rect!.SetSize(size);
            made.AnchoredPosition = new Vector2(place % Columns, -(place / Columns)) * size;
            made.Require("label").Require<TextView>().Text = alone ? "" : paths[i][(path.Length == 0 ? 0 : path.Length + 1)..];
            Put(paths[i], made.Require("place"), size - new Vector2(16, 40));
        }
    }

    private static void Put(string path, SceneObject place, Vector2 room)
    {
        var template = Templates.Load(path);
        if (template is null) return;
        var holder = new SceneObject("holder", place);
        holder.AddRect().SetSize(new Vector2(640, 1136));
        // Board objects hang below a board: effects are not enlarged by what is above them, only by their own scale.
        var board = new SceneObject("board", holder) { LocalScale = new Vector3(BoardUnit, BoardUnit, 1) };
        var item = template.Spawn(holder, active: false);
        foreach (var part in item.GetAllBelow<Component>(withInactive: true))
        {
            // A canvas would spread over the whole window.
            if (part is Canvas) part.Object.AddRect().SetSize(holder.Rect!.Size);
            if (part is Canvas || (part is not (Visual or LocaleText) && part.GetType().Assembly == typeof(Gallery).Assembly)) Destroy(part);
        }

        if (item.Rect is null) item.SetParent(board, keepWorldTransform: false);
        item.SetActive(true);

        // Screens and other stretched rectangles take the whole holder; all else is shown as large as it fits.
        var size = item.Rect is { } rect ? Vector2.Max(rect.Size, Vector2.One) : Vector2.Max(Reach(item) * 2.1f * BoardUnit, new Vector2(CellSize * 1.3f));
        if (item.Rect is { } own && own.AnchorMin == own.AnchorMax)
        {
            own.AnchorMin = own.AnchorMax = new Vector2(0.5f);
            own.AnchoredPosition = (own.Pivot - new Vector2(0.5f)) * own.Size;
        }
        else item.AnchoredPosition = Vector2.Zero;

        var scale = Math.Min(Math.Min(room.X / size.X, room.Y / size.Y), 4);
        holder.LocalScale = new Vector3(scale, scale, 0.01f);
    }

    /// <summary>How far the pictures and texts of a board object go from its middle, in board units.</summary>
    private static Vector2 Reach(SceneObject item)
    {
        var reach = Vector2.Zero;
        foreach (var visual in item.GetAllBelow<Visual>())
        {
            var half = visual switch
            {
                SpriteView sprite => (sprite.Size ?? (PictureCatalog.Find(sprite.Sprite)?.Size ?? Vector2.Zero) * SpriteView.UnitsPerPoint) / 2,
                TextView text => Stage.Current.TextMeasure.Measure(text, float.PositiveInfinity) / 2,
                _ => Vector2.Zero,
            };
            foreach (var corner in new[] { half, -half, half with { X = -half.X }, half with { Y = -half.Y } })
            {
                var place = item.Parent!.ToLocal(visual.Object.ToWorld(new Vector3(corner, 0)));
                reach = Vector2.Max(reach, Vector2.Abs(new Vector2(place.X, place.Y)));
            }
        }

        return reach;
    }
}
