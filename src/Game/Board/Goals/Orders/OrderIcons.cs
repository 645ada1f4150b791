using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Finds the picture for each order in the rows that tell what is still to do.</summary>
public static class OrderIcons
{
    /// <summary>The sheet with the pictures of all goals.</summary>
    internal const string IconSheet = "Game-Objectives";

    /// <param name="order">From <see cref="OrderId"/>.</param>
    /// <param name="level">If it has things of a single colour, they are shown in that colour.</param>
    /// <returns>The name of the picture. None where it depends on the board.</returns>
    public static string? FindPicture(int order, LevelContents? level = null)
    {
        if (Order.Find(order) is not { Icon.Length: > 0 } found)
            return null;
        var special = level is null ? null : found.PickIcon?.Invoke(level) ?? FindColouredPicture(found, level);
        return special ?? FindInSheet(found.Icon);
    }

    /// <summary>The picture in the colour of the level's things; null if they have several colours, or none.</summary>
    private static string? FindColouredPicture(Order order, LevelContents level)
    {
        var form = order.FormId is { } id ? ThingForm.FindById(id) : null;
        var colour = form is null ? null : level.OnlyColour(form);
        if (colour is null)
            return null;
        // In these names, "{c}" stands for the number of the colour.
        var picture = order.ColouredIcon ?? form!.Picture;
        return picture.Replace("{c}", colour.Value.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>Gives the row of an order its picture, as the board of the level needs it.</summary>
    public static void Show(SceneObject target, int order, LevelContents level)
    {
        var image = target.Get<ImageView>();
        if (image == null)
            return;
        if (order == OrderId.Cone)
            ShowCone(image);
        else if ((FindPictureOnBoard(order) ?? FindPicture(order, level)) is { } icon)
            image.Sprite = icon;
    }

    /// <summary>For an order whose picture depends on the board or the season; null for all others.</summary>
    private static string? FindPictureOnBoard(int order)
    {
        var board = Board.Instance!;
        if (order == OrderId.Popsicle)
            return board.PopsiclePlaces.Icon;
        if (OrderId.SweetColour(order) is { } colour && board.SeasonSweets.IsThemed(colour))
            return FindInSheet(PieceNames.SweetName(colour) + SeasonSweets.PictureEnding);
        return null;
    }

    /// <summary>The icon looks like the last cone on the board, and is faint until the first one lands there.</summary>
    private static void ShowCone(ImageView image)
    {
        const float faint = 0.45f;
        var shown = Board.Instance!.ConePlaces.LastLook ?? new ConeLook(Shape: 1, Variation: 1);
        image.Sprite = FindInSheet(shown.Icon);
        image.Color = Color.White.WithAlpha(faint);
    }

    /// <summary>The name of a picture if there is one in the sheet, or an empty text.</summary>
    internal static string FindInSheet(string name) => PictureFolder.FindSprite(IconSheet, name) ?? "";
}
