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

    public static void setOrderSprite(SceneObject t, int i, LevelContents? level = null)
    {
        var image = t.Get<ImageView>();
        if (image == null) return;
        if (i == OrderId.Cone)
        {
            var cones = GamePlay.instance!.Cones.groupOfCone;
            var (id, variation) = cones.Count > 0 ? (cones[^1]._ConeId, cones[^1]._ConeVariationId) : (1, 1);
            image.Sprite = Icon("Delicious" + ConeManager.LookOf(id, variation));
            // Until the first cone lands there.
            image.Color = Color.White.WithAlpha(0.45f);
        }
        else if (OrderIcon(i, level) is { } icon)
        {
            image.Sprite = icon;
        }

        if (i is >= OrderId.Candy1 and <= OrderId.Candy7 && GamePlay.instance!.IsThemedColour(i + 1))
            image.Sprite = Icon(BoardObject.CandyName(i + 1) + "_T");
    }

    private static string Icon(string name) => SpriteLoader.GetSpriteFromSheet(IconSheet, name) ?? "";
}
