using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.EditorControls;
using static Pelloria.Game.TypedText;

namespace Pelloria.Game;

/// <summary>
/// A list of ids in a window of the level editor, each with its pictures. Designers pick one of them, and then paint it
/// on the cells that they click.
/// </summary>
/// <param name="wordsFor">Says what an id is: "Stone, 2 hits".</param>
internal sealed class Palette(IEnumerable<int> ids, Func<int, string> wordsFor, Func<int, EditorPicture[]> picturesOf)
{
    /// <summary>From one button to the next.</summary>
    private const float ButtonStep = 33;

    private const float HeaderHeight = 36,
        ScrollBarWidth = 4;

    /// <summary>How far it is scrolled.</summary>
    private Vector2 offset;

    /// <param name="selectedId">The id that is picked; null for none.</param>
    /// <returns>The id that is picked now.</returns>
    internal int? Draw(GuiArea area, int? selectedId)
    {
        var head = selectedId is { } shown ? $"{shown}: {wordsFor(shown)}" : "Pick an id";
        Gui.Label(area with { Height = HeaderHeight - 2 }, head);

        var view = area with { Y = area.Y + HeaderHeight, Height = area.Height - HeaderHeight };
        var columns = (int)(view.Width / ButtonStep);
        var rows = ids.Chunk(columns).ToArray();
        var size = new Vector2(view.Width - ScrollBarWidth, rows.Length * ButtonStep);
        Scroll(view, size, ref offset, () =>
        {
            foreach (var (row, idsInRow) in rows.Index())
                foreach (var (column, id) in idsInRow.Index())
                    if (IdButton(column * ButtonStep, row * ButtonStep, id, isSelected: id == selectedId))
                        selectedId = id;
        });
        return selectedId;
    }

    /// <summary>A button with the pictures of an id, and its number below them.</summary>
    /// <returns>Whether it has just been pressed.</returns>
    private bool IdButton(float x, float y, int id, bool isSelected)
    {
        const float side = ButtonStep - 2,
            pictureSide = 22,
            numberHeight = 10;
        var area = new GuiArea(x, y, side, side);
        var isPressed = Gui.Button(area, "");
        Gui.Box(area, isSelected ? Gui.Skin.Title : Gui.Skin.Edge);
        foreach (var picture in picturesOf(id))
            picture.Draw(x + 4, y + 1, pictureSide);
        var number = new GuiArea(x + 2, y + side - numberHeight, side - 4, numberHeight);
        Gui.Label(number, Text(id), isSelected ? Gui.Skin.ButtonText : null);
        return isPressed;
    }
}
