using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Painting: an id is picked from a palette, and then stamped on the cells that are clicked.</summary>
public sealed partial class GameEditor
{
    /// <summary>
    /// The layers of the two objects that each cell has, as the templates "Block_Editor" and "Candy_Editor" give them.
    /// </summary>
    private const int CellLayer = 8,
        PieceLayer = 10;

    /// <summary>The id picked last; empty after the palette has changed.</summary>
    private string pickedId = "";

    public string PickedId => pickedId;

    /// <summary>Presses that a control takes never come here.</summary>
    private void OnTouch(Touch touch)
    {
        if (question is not null || IsShut || !isUnlocked)
            return;
        // The window of things paints on these, all others on the cells below.
        var layer = screen == EditorScreen.Pieces ? PieceLayer : CellLayer;
        if (HitArea.At(touch.Position, 1 << layer) is not { } hit)
            return;
        var cell = hit.Object;
        if (cell.Parent != InnerGridContainer)
            Paint(cell);
        else if (screen == EditorScreen.Sticks)
            ToggleStick(cell);
    }

    private void Paint(SceneObject cell)
    {
        if (pickedId.Length == 0)
            return;
        if (cell.Layer == CellLayer && pickedId == Text(TeleportCode))
            ToggleTeleport(cell);
        else
            Stamp(cell, pickedId);
    }

    // ---- Palettes ----

    private const float PaletteStep = 33,
        PaletteHead = 36;

    private Vector2 cellScroll,
        pieceScroll;

    /// <summary>Shows all ids with their pictures, and above them in words what the picked one is.</summary>
    private void Palette(
        GuiArea area,
        IEnumerable<int> ids,
        Func<int, string> words,
        Func<int, EditorPicture[]> pictures,
        ref Vector2 offset
    )
    {
        Gui.Label(
            area with
            {
                Height = PaletteHead - 2,
            },
            pickedId.Length > 0 ? $"{pickedId}: {words(pickedId.ToIntOrDefault(0))}" : "Pick an id"
        );
        area = area with { Y = area.Y + PaletteHead, Height = area.Height - PaletteHead };
        var columns = (int)(area.Width / PaletteStep);
        var all = ids.ToArray();
        var rows = (all.Length + columns - 1) / columns;
        Scroll(area, new Vector2(area.Width - 4, rows * PaletteStep), ref offset, () =>
        {
            foreach (var (i, id) in all.Index())
                PaletteButton(i % columns * PaletteStep, i / columns * PaletteStep, id, pictures(id));
        });
    }

    private void PaletteButton(float x, float y, int id, EditorPicture[] pictures)
    {
        var area = new GuiArea(x, y, PaletteStep - 2, PaletteStep - 2);
        if (Gui.Button(area, ""))
            pickedId = Text(id);
        var isPicked = pickedId == Text(id);
        Gui.Box(area, isPicked ? Gui.Skin.Title : Gui.Skin.Edge);
        foreach (var picture in pictures)
            Show(picture, x + 4, y + 1, 22);
        Gui.Label(new GuiArea(x + 2, y + 21, 27, 10), Text(id), isPicked ? Gui.Skin.ButtonText : null);
    }

    private static void Show(EditorPicture picture, float x, float y, float side)
    {
        var (size, edge) = (side * picture.Size, side * (1 - picture.Size) / 2);
        Gui.Picture(new GuiArea(x + edge, y + edge, size, size), picture.Name, picture.Alpha);
    }

    /// <param name="names">A picture, and perhaps a small one on it: "PowerGenerator+Candy_1".</param>
    private static void Pictures(float x, float y, string names)
    {
        foreach (var (i, name) in names.Split('+').Index())
            Show(new EditorPicture(name, Size: i == 0 ? 1 : 0.6f), x, y, 20);
    }

    // ---- The window of things ----

    private void PieceWindow()
    {
        CountField(2, "lockObj6", ref LockKeyCounts);
        CountField(67, "counter_6", ref CounterStartCounts);
        CountField(132, "Candy_6_Blast", ref HoneyJarNeeds);
        CountField(197, "pretzelJar", ref PretzelJarNeeds);
        Palette(
            new GuiArea(240, 25, 236, 255),
            EditorPictures.ThingIds,
            EditorWords.OfThing,
            EditorPictures.LookOfThing,
            ref pieceScroll
        );
        if (Press(350, 285, 80, "Reset"))
            Leave(ResetPieces);
        if (!Press(250, 285, 80, "Menu"))
            return;
        pickedId = "";
        OpenPanel();
    }

    private static void CountField(float x, string picture, ref string count)
    {
        Picture(x, 2, picture);
        Field(x + 23, 2, 30, ref count, 100);
    }

    private void ResetPieces()
    {
        foreach (var piece in PieceContainer.Children)
            Stamp(piece, NoPiece);
        Restore(PieceFields.Contains);
    }

    /// <summary>Settings that the window's reset gives back, beside the things on the board.</summary>
    private static readonly HashSet<string> PieceFields =
    [
        nameof(GoodBugInterval), nameof(BadBugInterval), nameof(SpiderInterval), nameof(SpiderColumns), nameof(ExtraMoves), nameof(HoneyJarNeeds), nameof(PretzelJarNeeds),
        nameof(CounterStartCounts), nameof(BigCounterStartCounts), nameof(CupIntervals), nameof(CupColumns), nameof(PartyPackHits), nameof(LockKeyCounts), nameof(SprayCounts),
        nameof(IceBagCounts), nameof(PartyPackSpecials), nameof(PowerBreakerSpecials), nameof(PartyPackSpecialChances), nameof(PowerBreakerSpecialChances), nameof(HasThingsFromTop), nameof(ComesFromTop), nameof(TopCounts),
        nameof(TopCounters), nameof(SecondTopCounters), nameof(TopIntervals), nameof(TopColumns),
    ];

    private void OpenPanel() => Open(EditorScreen.Panel);
}
