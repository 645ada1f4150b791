using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Shows a letter that has come, such as the one that confirms the address of a new account. The button follows the
/// link in the letter, if there is one.
/// </summary>
public sealed class LetterWindow : ServiceWindow
{
    private Letter letter = null!;

    internal static void Open(Letter letter)
    {
        var window = Create<LetterWindow>("Letter");
        window.letter = letter;
        window.Show();
    }

    protected override void OnCreate()
    {
        SetText("Window/txt-subject", letter.Subject);
        SetText("Window/txt-text", letter.Text);
        SetText(
            "Window/btn-link/label",
            LocaleManager.Instance.GetText(letter.Link.Length > 0 ? "txt_letterLink" : "ok")
        );
    }

    /// <summary>The button is pressed. Without a link it only closes the letter.</summary>
    public void OnLink()
    {
        var link = letter.Link;
        if (link.Length > 0)
            Online.Send("follow a letter", services => services.Mail.Follow(link));
        OnClose();
    }

    public override void OnClose() => Close();
}
