using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Shows what the player is about to share. Once they agree, <see cref="ShareOutbox"/> gets text and picture.
/// </summary>
public sealed class ShareWindow : ServiceWindow
{
    private readonly TaskCompletionSource<bool> end = new();
    private ShareCard card = null!;

    /// <summary>The player's folder; null if nothing is kept on disk.</summary>
    private string? folder;

    internal static Task<bool> Ask(ShareCard card, string? folder)
    {
        var window = Create<ShareWindow>("Share");
        window.card = card with { Picture = BannerFor(card.Picture) };
        window.folder = folder;
        window.Show();
        return window.end.Task;
    }

    /// <summary>
    /// Where there is no picture such as "daily_reward_banner_7", the one for all days: "daily_reward_banner".
    /// </summary>
    private static string BannerFor(string picture)
    {
        var end = picture.LastIndexOf('_');
        return PictureCatalog.Exists(picture) || end <= 0 ? picture : picture[..end];
    }

    /// <summary>Called by <see cref="ServiceWindow.Show"/>, so the card is set.</summary>
    protected override void OnCreate()
    {
        if (card.Window.Length > 0)
        {
            var ribbon = Object.Require("Window/Top-Panel/Image-Header/Text");
            ribbon.Require<LocaleLabel>().Enabled = false;
            ribbon.Require<TextView>().Text = card.Window;
        }

        SetText("Window/txt-head", card.Title);
        SetText("Window/txt-words", card.Text);
        if (PictureCatalog.Exists(card.Picture))
            Object.Require("Window/img-picture").Require<ImageView>().Sprite = card.Picture;
    }

    public void OnShare() => End(isShared: folder is null || ShareOutbox.TryPut(card, folder));

    public override void OnClose() => End(isShared: false);

    private void End(bool isShared)
    {
        Close();
        end.TrySetResult(isShared);
    }
}
