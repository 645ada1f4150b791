namespace Pelloria.Game;

/// <summary>Changes what a cell shows: the picture that covers it, and the jelly under its piece.</summary>
public partial class Board
{
    internal static void ShowCover(Cell cell, string picture) => ShowLayer(cell.Cover, picture);

    internal static void HideCover(Cell cell)
    {
        var cover = cell.Cover;
        if (cover == null)
            return;
        cover.Object.LocalAngle = 0;
        cover.Object.SetActive(false);
    }

    /// <param name="picture">None hides the jelly.</param>
    internal static void ShowJelly(Cell cell, string? picture) => ShowLayer(cell.Jelly, picture);

    /// <param name="picture">None hides the layer.</param>
    internal static void ShowLayer(BoardSprite? layer, string? picture)
    {
        if (layer == null)
            return;
        if (picture is not null)
            layer.SetSprite(picture);
        layer.Object.SetActive(picture is not null);
    }
}
