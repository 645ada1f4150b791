/*
 * Finds the picture for an order and puts it on the order's icon. OrderIcon looks only at the id:
 * 1003 gives popsicleObj_3, small ids go through the table, and null means that the id alone does
 * not decide. setOrderSprite adds what depends on the running level, namely the look of the latest
 * cone and themed candies.
 */
using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The icons of the orders in the objective panel.</summary>
public partial class GameProcess
{
    /// <summary>Popsicles have a number for each of their five looks instead of their order id.</summary>
    public const int FirstPopsicleIcon = 1001;

    private const string IconSheet = "Game-Objectives";

    /// <summary>By order id; empty where the icon depends on the level.</summary>
    private static readonly string[] OrderIcons =
    [
        "Candy_1", "Candy_2", "Candy_3", "Candy_4", "Candy_5", "Candy_6", "Candy_7", "bugPositive", "Stripe-+-Blast",
        "Stripe-+-Rainbow", "Stripe-+-Special", "Blast-+-Blast", "Blast-+-Rainbow", "Blast-+-Special",
        "Rainbow-+-Rainbow", "Rainbow-+-Special", "Special-+-Special", "objArrow", "objGranade", "butterfly",
        "objSurprisePower", "Licorice", "objHoneyComb", "cookieObjective", "ObjStoveMine", "Pai_Obj", "bigBombObj", "",
        "cookieObjective", "HiddenObj", "objObjectB", "ObjPowerBreak", "Candy_1_Cherry", "objRinggg", "objSixLayer",
        "objGift", "Obj_Pineapple", "ObjBigWorm", "Obj_LockerCake", "party-pack", "special-object", "", "parachute",
        "objYogurt", "star-object", "Candy_1_bag3", "objButterflyObj", "objRobot", "pretzelJar", "spread-object",
        "objLock", "newBigBombObj", "shapedHcObj", "Obj_Frozenfruit", "Obj-ClrShell", "ObjJamSlice",
    ];

    /// <summary>None where the picture depends on the board.</summary>
    public static string? OrderIcon(int order) =>
        order is >= FirstPopsicleIcon and < FirstPopsicleIcon + 5 ? Icon(string.Create(CultureInfo.InvariantCulture, $"popsicleObj_{order - FirstPopsicleIcon + 1}"))
        : order >= 0 && order < OrderIcons.Length && OrderIcons[order].Length > 0 ? Icon(OrderIcons[order])
        : null;

    /// <summary>
    /// Does nothing if the object has no image. If no icon is known for the order, the image keeps
    /// the sprite it had.
    /// </summary>
    public void setOrderSprite(SceneObject t, int i)
    {
        var image = t.Get<ImageView>();
        if (image == null) return;
        if (i == OrderId.Cone)
        {
            var cones = GamePlay.instance!.groupOfCone;
            // The last cone in the list decides the look; with no cones, look 1 in variation 1
            // stands in.
            var (id, variation) = cones.Count > 0 ? (cones[^1]._ConeId, cones[^1]._ConeVariationId) : (1, 1);
            image.Sprite = Icon("Delicious" + ConeManager.LookOf(id, variation));
            // Until the first cone lands there.
            image.Color = Color.White.WithAlpha(0.45f);
        }
        else if (OrderIcon(i) is { } icon)
        {
            image.Sprite = icon;
        }

        // Runs after the plain icon is set and replaces it. Order ids of candies count from 0 and
        // colours from 1, so order 2 is colour 3.
        if (i is >= OrderId.Candy1 and <= OrderId.Candy7 && GamePlay.instance!.IsThemedColour(i + 1))
            image.Sprite = Icon(BoardObject.CandyName(i + 1) + "_T");
    }

    /// <summary>
    /// A name that the sheet lacks gives an empty text, not null, so null from OrderIcon still
    /// means only that the id has no icon of its own.
    /// </summary>
    private static string Icon(string name) => SpriteLoader.GetSpriteFromSheet(IconSheet, name) ?? "";
}
