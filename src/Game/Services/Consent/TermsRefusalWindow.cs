namespace Pelloria.Game;

/// <summary>
/// Opens over <see cref="TermsWindow"/> when a player forbids the use of their data there, and asks whether they are
/// sure. Only a yes forbids it.
/// </summary>
public sealed class TermsRefusalWindow : ConsentWindow
{
    private const string Window = "GDPR_TermsPrivacyConformation";

    private TermsWindow? terms;

    internal static bool IsOpen => ScreenStack.Instance.IsScreenOpen(Window);

    internal static void Ask(TermsWindow terms)
    {
        if (ScreenStack.Instance.OpenScreen(Window) is { } window)
            window.Require<TermsRefusalWindow>().terms = terms;
    }

    public void OnYesButtonPressed() => Press(nameof(Refuse));

    public void OnNoButtonPressed() => Press(nameof(OnClose));

    public void Refuse()
    {
        ConsentController.Consent.SetPersonalDataAnswer(isAllowed: false, isFinal: true);
        OnClose();
        if (terms != null)
            ScreenStack.Instance.Close(terms.Object);
    }

    protected override void OnDisable()
    {
        // This window is not open any more, so the answer is shown that counts.
        if (terms != null)
            terms.ShowAnswer();
    }
}
