using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A viewer for developers: shows one template, or all templates of a folder in a grid with their names. A press turns
/// the page. The templates are only looked at: <see cref="GallerySample"/> takes off all components that would act.
/// </summary>
public sealed class Gallery : Component
{
    private const int Columns = 5,
        Rows = 8,
        PageSize = Columns * Rows;

    /// <summary>What a cell of the grid keeps free for margins and the name.</summary>
    private static readonly Vector2 Margin = new(16, 40);

    private readonly List<SceneObject> cells = [];

    /// <summary>The template or folder that was asked for; empty: everything.</summary>
    private string wantedPath = "";

    /// <summary>All templates there, on all pages.</summary>
    private IReadOnlyList<string> templates = [];

    /// <summary>Counted from 0.</summary>
    private int page;

    /// <summary>There is nothing of that name.</summary>
    public bool IsEmpty => templates.Count == 0;

    private bool IsSingle => templates.Count == 1;

    private int PageCount => Math.Max((templates.Count + PageSize - 1) / PageSize, 1);

    private string Title
    {
        get
        {
            if (IsEmpty)
                return $"No template \"{wantedPath}\"";
            if (IsSingle)
                return templates[0];
            var folder = wantedPath.Length == 0 ? "Templates" : wantedPath;
            return $"{folder}  {page + 1}/{PageCount}";
        }
    }

    /// <summary>
    /// Opens the gallery for a template or a folder; "GamePlay:2" begins with the second page, "" shows everything.
    /// </summary>
    public static Gallery Open(string path)
    {
        var gallery = Templates.Load("Gallery/Gallery")!.Spawn().Require<Gallery>();
        var colon = path.LastIndexOf(':');
        if (colon >= 0 && int.TryParse(path[(colon + 1)..], out var page))
            gallery.Show(path[..colon], page - 1);
        else
            gallery.Show(path);
        return gallery;
    }

    public void Show(string templateOrFolder, int firstPage = 0)
    {
        wantedPath = templateOrFolder.Trim('/');
        templates = Templates.Exists(wantedPath) ? [wantedPath] : [.. Templates.All.Where(IsInFolder)];
        ShowPage(firstPage);
    }

    private bool IsInFolder(string template) =>
        wantedPath.Length == 0 || template.StartsWith(wantedPath + "/", StringComparison.OrdinalIgnoreCase);

    protected override void OnEnable() => Touches.Down += TurnPage;

    protected override void OnDisable() => Touches.Down -= TurnPage;

    private void TurnPage(Touch touch) => ShowPage(page + 1);

    /// <param name="newPage">After the last page comes the first, and before the first the last.</param>
    private void ShowPage(int newPage)
    {
        page = (newPage % PageCount + PageCount) % PageCount;
        foreach (var old in cells)
            Destroy(old);
        cells.Clear();
        Object.Require("title").Require<TextView>().Text = Title;
        var first = page * PageSize;
        for (var i = first; i < Math.Min(templates.Count, first + PageSize); i++)
            AddCell(templates[i], i - first);
    }

    /// <param name="place">On this page, from 0.</param>
    private void AddCell(string template, int place)
    {
        var area = Object.Require("area");
        var size = IsSingle ? area.Rect!.Size : area.Rect!.Size / new Vector2(Columns, Rows);
        var cell = Templates.Load("Gallery/Cell")!.Spawn(area);
        cells.Add(cell);
        cell.Rect!.SetSize(size);
        var (row, column) = Math.DivRem(place, Columns);
        cell.AnchoredPosition = new Vector2(column, -row) * size;
        cell.Require("label").Require<TextView>().Text = IsSingle ? "" : NameInFolder(template);
        GallerySample.Put(template, cell.Require("place"), size - Margin);
    }

    private string NameInFolder(string template) =>
        wantedPath.Length == 0 ? template : template[(wantedPath.Length + 1)..];
}
