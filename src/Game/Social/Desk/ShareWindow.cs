using System.Globalization;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Shows what the player is about to share, and puts text and picture into the folder "outbox". From there the player
/// can send them with any other program.
/// </summary>
public sealed class ShareWindow : ServiceWindow
{
    internal const string Outbox = "outbox";

    private readonly TaskCompletionSource<bool> end = new();
    private ShareCard card = null!;

    /// <summary>The player's folder; null if nothing is kept on disk.</summary>
    private string? folder;

    internal static Task<bool> Ask(ShareCard card, string? folder)
    {
        var window = Make<ShareWindow>("Share");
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

    public void OnShare() => End(PutIntoOutbox());

    public override void OnClose() => End(false);

    private bool PutIntoOutbox()
    {
        if (folder is null)
            return true;
        var name = Path.Combine(
            folder,
            Outbox,
            Clock.Utc.ToString("yyyy-MM-dd HH-mm-ss", CultureInfo.InvariantCulture)
        );
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(name)!);
            File.WriteAllText(name + ".txt", $"{card.Title}\n\n{card.Text}\n{card.Link}".TrimEnd() + "\n");
            if (PictureCatalog.Find(card.Picture) is { } picture)
                File.WriteAllText(name + ".svg", picture.ReadSvg());
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"Nothing could be put into the outbox: {e.Message}");
            return false;
        }
    }

    private void End(bool isShared)
    {
        Leave();
        end.TrySetResult(isShared);
    }
}
