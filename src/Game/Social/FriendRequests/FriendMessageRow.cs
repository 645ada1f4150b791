using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Writes into a row of <see cref="FacebookInbox"/> who has sent a life, or wishes for one.</summary>
internal static class FriendMessageRow
{
    /// <summary>The picture of what was sent; a heart for a life.</summary>
    internal const string Heart = "Image-message";

    /// <summary>More letters would push the rest out of the row.</summary>
    private const int LongestName = 24;

    internal static void Write(SceneObject row, ReceivedRequest request, string lifeSprite)
    {
        var text = LocaleManager.Instance.GetFormattedText(
            // "Has sent you a life", or "is asking you for a life".
            request.IsLife
                ? "txt_fbmsglifeaccept"
                : "txt_fbmsglifesend",
            new TextPlaceholder("###", PersonName.Clean(request.SenderName, LongestName) ?? "")
        );
        // The template spells it so.
        row.Require("Text-messgae").Require<TextView>().Text = text;
        if (request.IsLife)
            row.Require(Heart).Require<ImageView>().Sprite = lifeSprite;
        var face = row.Require(FriendScoreRow.Face).Require<ImageView>();
        FriendImage.Show(face, request.SenderId);
    }
}
