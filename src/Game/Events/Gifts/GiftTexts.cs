using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A text that several windows of the gift boxes have.</summary>
internal static class GiftTexts
{
    /// <summary>Writes "A gift is waiting at level 12", with the number in red.</summary>
    public static void ShowWaitingGift(TextView? text, int level)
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
}
