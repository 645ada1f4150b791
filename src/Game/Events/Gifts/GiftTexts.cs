using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What several windows of the gift boxes show alike.</summary>
internal static class GiftTexts
{
    /// <summary>Writes "A gift is waiting at level 12", with the number in red.</summary>
    public static void ShowLevel(TextView? text, int level)
    {
        if (text != null)
            text.SetFormattedTextById(
                "txtGiftEventScreen",
                new TextPlaceholder(
                    "###",
                    string.Create(CultureInfo.InvariantCulture, $"<color=#ff0500>{level}</color>")
                )
            );
    }

    /// <summary>Shows the picture of one kind of box.</summary>
    public static void ShowBox(GiftBoxType kind, SceneObject? wood, SceneObject? silver, SceneObject? gold)
    {
        if (wood != null)
            wood.SetActive(kind == GiftBoxType.Wood);
        if (silver != null)
            silver.SetActive(kind == GiftBoxType.Silver);
        if (gold != null)
            gold.SetActive(kind is not (GiftBoxType.Wood or GiftBoxType.Silver));
    }
}
