using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A form in which players write to the makers: an address for the answer, the kind of their question, and the text.
/// </summary>
public sealed class SupportScreen : Component
{
    private const float TapDelay = 0.5f,
        Timeout = 30;

    /// <summary>
    /// Kinds of questions, with the texts "txt_support_type1" to "txt_support_type4". The first one only asks for a
    /// choice.
    /// </summary>
    private const int Kinds = 4;

    private static readonly Color Unchosen = new(0.76f, 0.76f, 0.76f),
        Chosen = new(0.51f, 0.22f, 0.08f);

    public InputField? EmailText,
        MessageText;
    public Button? SendButton;
    public DropDown? DropDown;
    public TextView? DropDownText;

    /// <summary>
    /// Marks beside the fields. An attempt to send shows those of wrong fields, until these are right.
    /// </summary>
    public SceneObject? EmailFailed,
        DropDownFailed,
        ContentFailed;

    /// <summary>In the player's language.</summary>
    private List<string> kindNames = [];

    /// <summary>The kind of question; 0 until the player has chosen one.</summary>
    private int chosenKind;

    private string Email => EmailText!.Text.Trim();

    private string Message => MessageText!.Text;

    private bool IsEmailValid => EmailAddress.IsValid(Email);

    private bool HasMessage => Message.Length > 0;

    private bool HasKind => chosenKind != 0;

    private bool IsComplete => IsEmailValid && HasMessage && HasKind;

    protected override void OnEnable()
    {
        kindNames = [.. Enumerable.Range(1, Kinds).Select(kind => LocaleExtensions.GetText($"txt_support_type{kind}"))];
        DropDown!.Options = kindNames;
        ColourCaption();
        SendButton!.SetUsable(false);
        EmailText!.Focus();
    }

    protected override void OnStart() => Analytics.Instance.LogScreen("support_screen");

    // ---- While the player types ----

    /// <summary>
    /// A player who chooses the kind last can send at once, if all else is right. If not, they go on typing, and
    /// <see cref="OnValueChange"/> opens the button.
    /// </summary>
    public void OnDropDownChanged(int index)
    {
        chosenKind = index;
        ColourCaption();
        SendButton!.SetUsable(IsComplete);
    }

    /// <summary>
    /// Takes away the marks of fields that are right now. A player who has chosen the kind can press the button from
    /// here on, also if something is wrong: then it marks that.
    /// </summary>
    public void OnValueChange(string text)
    {
        if (IsEmailValid)
            EmailFailed!.SetActive(false);
        if (HasMessage)
            ContentFailed!.SetActive(false);
        if (HasKind)
            DropDownFailed!.SetActive(false);
        SendButton!.SetUsable(HasKind);
    }

    private void ColourCaption() => DropDownText!.Color = HasKind ? Chosen : Unchosen;

    // ---- Sending ----

    public void OnSendPressed(Button button) => this.Tap(button, nameof(CheckAndSend), TapDelay);

    public void OnClosePressed(Button button) => this.Tap(button, nameof(OnClose), TapDelay);

    public void OnClose() => ScreenStack.Instance.Close(Object);

    public void CheckAndSend()
    {
        if (!Internet.IsReachable)
        {
            InputController.Instance.EnableInput();
            ScreenStack.Instance.ShowMessage("txt_error", "msg_internet");
            return;
        }

        EmailFailed!.SetActive(!IsEmailValid);
        ContentFailed!.SetActive(!HasMessage);
        DropDownFailed!.SetActive(!HasKind);
        if (!IsComplete)
            return;
        CloudWait.Instance.Begin(nameof(SupportScreen), Timeout);
        SupportMessages.Send(Email, Message, kindNames[chosenKind], OnAnswer);
    }

    /// <summary>Closes the form if the message has arrived. Otherwise the text stays, and can be sent again.</summary>
    private void OnAnswer(RequestStatus status)
    {
        CloudWait.Instance.End(nameof(SupportScreen));
        if (this == null)
            return;
        if (status != RequestStatus.Success)
        {
            ScreenStack.Instance.ShowMessage("txt_error", "msg_notSent");
            return;
        }

        OnClose();
        ShowThanks();
    }

    /// <summary>On the screen below, for this one is closing.</summary>
    private static void ShowThanks()
    {
        if (ScreenStack.Instance.PeekScreen() is { } below)
            CustomToast.Show(below, template: "CustomToastSupport", CustomToast.Note.MessageSent);
    }
}
