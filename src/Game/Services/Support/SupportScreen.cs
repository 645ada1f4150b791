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

    /// <summary>Marks beside the fields. Each is shown while its field is wrong.</summary>
    public SceneObject? EmailFailed,
        DropDownFailed,
        ContentFailed;

    private List<string> dropDownOptions = [];

    /// <summary>The kind of question; 0 until the player has chosen one.</summary>
    private int dropDownIndex;

    private string Email => EmailText!.Text.Trim();

    private string Message => MessageText!.Text;

    protected override void OnEnable()
    {
        dropDownOptions =
        [
            .. Enumerable.Range(1, Kinds).Select(kind => LocaleExtensions.GetText($"txt_support_type{kind}")),
        ];
        DropDown!.Options = dropDownOptions;
        ColourCaption();
        SendButton!.SetUsable(false);
        EmailText!.Focus();
    }

    protected override void OnStart() => Analytics.Instance.LogScreen("support_screen");

    // ---- While the player types ----

    public void OnDropDownChanged(int index)
    {
        dropDownIndex = index;
        ColourCaption();
        SendButton!.SetUsable(EmailAddress.IsValid(Email) && Message.Length > 0 && index != 0);
    }

    /// <summary>
    /// Takes away the marks of fields that are right now. Once a kind is chosen the button can be pressed: then it
    /// marks what is still wrong.
    /// </summary>
    public void OnValueChange(string text)
    {
        if (EmailAddress.IsValid(Email))
            EmailFailed!.SetActive(false);
        if (Message.Length > 0)
            ContentFailed!.SetActive(false);
        if (dropDownIndex != 0)
            DropDownFailed!.SetActive(false);
        SendButton!.SetUsable(dropDownIndex != 0);
    }

    private void ColourCaption() => DropDownText!.Color = dropDownIndex == 0 ? Unchosen : Chosen;

    // ---- Sending ----

    public void OnSendPressed(Button button) => this.Tap(button, nameof(OnSend), TapDelay);

    public void OnClosePressed(Button button) => this.Tap(button, nameof(OnClose), TapDelay);

    public void OnClose() => ScreenStack.Instance.Close(Object);

    public void OnSend()
    {
        if (!Internet.IsReachable)
        {
            InputController.Instance.EnableInput();
            ScreenStack.Instance.ShowMessage("txt_error", "msg_internet", true);
            return;
        }

        var (email, message) = (Email, Message);
        EmailFailed!.SetActive(!EmailAddress.IsValid(email));
        ContentFailed!.SetActive(message.Length == 0);
        DropDownFailed!.SetActive(dropDownIndex == 0);
        if (EmailFailed.ActiveSelf || ContentFailed.ActiveSelf || DropDownFailed.ActiveSelf)
            return;
        CloudGateway.Instance.BeginWait(nameof(SupportScreen), true, Timeout);
        UserProfile.Instance.SubmitUserQuery(email, dropDownOptions[dropDownIndex], message, OnAnswer);
    }

    /// <summary>Closes the form if the message has arrived. Otherwise the text stays, and can be sent again.</summary>
    private void OnAnswer(CloudGateway.RequestStatus status)
    {
        CloudGateway.Instance.EndWait(nameof(SupportScreen), false);
        if (this == null)
            return;
        if (status != CloudGateway.RequestStatus.Success)
        {
            ScreenStack.Instance.ShowMessage("txt_error", "msg_notSent", true);
            return;
        }

        OnClose();
        ShowThanks();
    }

    /// <summary>On the screen below, for this one is closing.</summary>
    private static void ShowThanks()
    {
        if (ScreenStack.Instance.PeekScreen() is not { } below || below.Find("CustomToast") != null)
            return;
        if (Templates.Load("CustomToastSupport") is not { } template)
            return;
        var toast = template.Spawn(below);
        toast.Name = "CustomToast";
        toast.Require<CustomToast>().Shown = CustomToast.Note.MessageSent;
    }
}
