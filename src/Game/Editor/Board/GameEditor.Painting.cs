using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Painting: an id is picked from a palette, and then stamped on the cells that are clicked.</summary>
public sealed partial class GameEditor
{
    /// <summary>The id picked last; empty after the palette has changed.</summary>
    public string PickedId { get; private set; } = "";

    // ---- On the board ----

    /// <summary>Presses that a control takes never come here.</summary>
    private void OnTouch(Touch touch)
    {
        if (question is not null || IgnoresClicks || !IsUnlocked)
            return;
        // The window of things paints on these, all others on the cells below.
        var layer = Screen == EditorScreen.Pieces ? PieceLayer : CellLayer;
        if (HitArea.At(touch.Position, 1 << layer) is not { } hit)
            return;
        var cell = hit.Object;
        if (cell.Parent != InnerGridContainer)
            Paint(cell);
        else if (Screen == EditorScreen.Sticks)
            ToggleStick(cell);
    }

    private void Paint(SceneObject cell)
    {
        if (PickedId.Length == 0)
            return;
        if (cell.Layer == CellLayer && PickedId == Text(TeleportCode))
            ToggleTeleport(cell);
        else
            Stamp(cell, PickedId);
    }

    // ---- Palettes ----

    /// <summary>From one button of a palette to the next.</summary>
    private const float PaletteStep = 33;

    /// <summary>Ids of one sort, from which designers pick what they paint.</summary>
    /// <param name="Words">Says what an id is.</param>
    private sealed record Palette(IEnumerable<int> Ids, Func<int, string> Words, Func<int, EditorPicture[]> Pictures)
    {
        /// <summary>How far it is scrolled.</summary>
        internal Vector2 Offset;
    }

    private readonly Palette cellPalette = new(EditorPictures.CellCodes, EditorWords.OfCell, EditorPictures.LookOfCell);

    private readonly Palette thingPalette = new(
        EditorPictures.ThingIds,
        EditorWords.OfThing,
        EditorPictures.LookOfThing
    );

    /// <summary>Shows all ids with their pictures, and above them in words what the picked one is.</summary>
    private void ShowPalette(Palette palette, GuiArea area)
    {
        const float headHeight = 36,
            scrollBar = 4;
        var head = PickedId.Length > 0 ? $"{PickedId}: {palette.Words(PickedId.ToIntOrDefault(0))}" : "Pick an id";
        Gui.Label(area with { Height = headHeight - 2 }, head);

        var view = area with { Y = area.Y + headHeight, Height = area.Height - headHeight };
        var columns = (int)(view.Width / PaletteStep);
        var rows = palette.Ids.Chunk(columns).ToArray();
        var sheet = new Vector2(view.Width - scrollBar, rows.Length * PaletteStep);
        Scroll(view, sheet, ref palette.Offset, () =>
        {
            foreach (var (row, idsInRow) in rows.Index())
                foreach (var (column, id) in idsInRow.Index())
                    PaletteButton(column * PaletteStep, row * PaletteStep, id, palette.Pictures(id));
        });
    }

    private void PaletteButton(float x, float y, int id, EditorPicture[] pictures)
    {
        const float side = PaletteStep - 2,
            pictureSide = 22;
        var area = new GuiArea(x, y, side, side);
        if (Gui.Button(area, ""))
            PickedId = Text(id);
        var isPicked = PickedId == Text(id);
        Gui.Box(area, isPicked ? Gui.Skin.Title : Gui.Skin.Edge);
        foreach (var picture in pictures)
            ShowInWindow(picture, x + 4, y + 1, pictureSide);
        Gui.Label(new GuiArea(x + 2, y + 21, 27, 10), Text(id), isPicked ? Gui.Skin.ButtonText : null);
    }

    /// <summary>Draws a picture into the middle of a square.</summary>
    private static void ShowInWindow(EditorPicture picture, float x, float y, float side)
    {
        var (size, edge) = (side * picture.Size, side * (1 - picture.Size) / 2);
        Gui.Picture(new GuiArea(x + edge, y + edge, size, size), picture.Name, picture.Alpha);
    }

    /// <param name="names">A picture, and perhaps a small one on it: "PowerGenerator+Candy_1".</param>
    private static void Pictures(float x, float y, string names)
    {
        foreach (var (i, name) in names.Split('+').Index())
            ShowInWindow(new EditorPicture(name, Size: i == 0 ? 1 : 0.6f), x, y, 20);
    }
}
