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
    /// <returns>None where the picture depends on the board.</returns>
    public static string? Of(int order, LevelContents? level = null)
    {
        if (Order.Find(order) is not { Icon.Length: > 0 } found)
            return null;
        var special = level is null ? null : found.PickIcon?.Invoke(level) ?? OfSingleColour(found, level);
        return special ?? FindInSheet(found.Icon);
    }

    /// <summary>In names of pictures, "{c}" stands for the number of the colour.</summary>
    private static string? OfSingleColour(Order order, LevelContents level)
    {
        if (order.FormId is not { } id || ThingForm.FindById(id) is not { } form || level.OnlyColour(form) is not { } colour)
            return null;
        return (order.ColouredIcon ?? form.Picture).Replace("{c}", colour.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>Gives the row of an order its picture, as the board of the level needs it.</summary>
    public static void Show(SceneObject target, int order, LevelContents level)
    {
        var image = target.Get<ImageView>();
        if (image == null)
            return;
        if (order == OrderId.Cone)
            ShowCone(image);
        else if ((OnBoard(order) ?? Of(order, level)) is { } icon)
            image.Sprite = icon;
    }

    /// <summary>For an order whose picture depends on the board or the season; null for all others.</summary>
    private static string? OnBoard(int order)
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
