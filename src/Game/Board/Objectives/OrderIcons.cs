using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The pictures of the orders.</summary>
public static class OrderIcons
{
    /// <summary>Popsicles have a number for each of their five looks instead of their order id.</summary>
    public const int FirstPopsicleIcon = 1001;

    private const string IconSheet = "Game-Objectives";

    /// <summary>None where the picture depends on the board.</summary>
    /// <param name="level">Lets things of one colour be shown in it.</param>
    public static string? OrderIcon(int order, LevelContents? level = null) =>
        order is >= FirstPopsicleIcon and < FirstPopsicleIcon + 5 ? Icon(string.Create(CultureInfo.InvariantCulture, $"popsicleObj_{order - FirstPopsicleIcon + 1}"))
        : Order.Find(order) is { Icon.Length: > 0 } found ? (level is null ? null : found.IconIn?.Invoke(level) ?? IconInColour(found, level)) ?? Icon(found.Icon)
        : null;

    private static string? IconInColour(Order order, LevelContents level) =>
        order.Asks is { } id && Form.Of(id) is { } form && level.OnlyColour(form) is { } colour
            ? (order.ColouredIcon ?? form.Picture).Replace("{c}", colour.ToString(CultureInfo.InvariantCulture)) : null;

    public static void SetOrderIcon(SceneObject target, int order, LevelContents? level = null)
    {
        var image = target.Get<ImageView>();
        if (image == null) return;
        if (order == OrderId.Cone)
        {
            var cones = Board.Instance!.Cones.AllCones;
            var (id, variation) = cones.Count > 0 ? (cones[^1].Shape, cones[^1].Variation) : (1, 1);
            image.Sprite = Icon("Delicious" + Cone.LookOf(id, variation));
            // Until the first cone lands there.
            image.Color = Color.White.WithAlpha(0.45f);
        }
        else if (OrderIcon(order, level) is { } icon)
        {
            image.Sprite = icon;
        }

        if (order is >= OrderId.Sweet1 and <= OrderId.Sweet7 && Board.Instance!.IsThemedColour(order + 1))
            image.Sprite = Icon(PieceNames.SweetName(order + 1) + "_T");
    }

    private static string Icon(string name) => SpriteLoader.FindSprite(IconSheet, name) ?? "";
}
