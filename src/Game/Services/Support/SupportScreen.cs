using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Sends a message to the makers: an address for the answer, what it is about, and the text.</summary>
public sealed class SupportScreen : Component
{
    private const float TapDelay = 0.5f, Timeout = 30;
    private const int Kinds = 4;

    private static readonly Color Unchosen = new(0.76f, 0.76f, 0.76f), Chosen = new(0.51f, 0.22f, 0.08f);

    public InputField? EmailText, MessageText;
    public Button? SendButton;
    public DropDown? DropDown;
    public TextView? DropDownText;

    /// <summary>Stand beside what is wrong.</summary>
    public SceneObject? EmailFailed, DropDownFailed, ContentFailed;

    private List<string> dropDownOptions = [];

    /// <summary>The first option only asks for a choice.</summary>
    private int dropDownIndex;

    private string Email => EmailText!.Text.Trim();

    private string Message => MessageText!.Text;

    protected override void OnEnable()
    {
        dropDownOptions = [.. Enumerable.Range(1, Kinds).Select(kind => LocaleExtensions.GetText($"txt_support_type{kind}"))];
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
        SendButton!.SetUsable(MailAccountScreen.IsEmail(Email) && Message.Length > 0 && index != 0);
    }

    /// <summary>With a kind chosen the button may be pressed: pressing it says what is still wrong.</summary>
    public void OnValueChange(string text)
    {
        if (MailAccountScreen.IsEmail(Email)) EmailFailed!.SetActive(false);
        if (Message.Length > 0) ContentFailed!.SetActive(false);
        if (dropDownIndex != 0) DropDownFailed!.SetActive(false);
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
        EmailFailed!.SetActive(!MailAccountScreen.IsEmail(email));
        ContentFailed!.SetActive(message.Length == 0);
        DropDownFailed!.SetActive(dropDownIndex == 0);
        if (EmailFailed.ActiveSelf || ContentFailed.ActiveSelf || DropDownFailed.ActiveSelf) return;
        CloudGateway.Instance.BeginWait(nameof(SupportScreen), true, Timeout);
        UserProfile.Instance.SubmitUserQuery(email, dropDownOptions[dropDownIndex], message, OnAnswer);
    }

    /// <summary>What was not sent stays in the form.</summary>
    private void OnAnswer(CloudGateway.RequestStatus status)
    {
        CloudGateway.Instance.EndWait(nameof(SupportScreen), false);
        if (this == null) return;
        if (status != CloudGateway.RequestStatus.Success)
        {
            ScreenStack.Instance.ShowMessage("txt_error", "msg_notSent", true);
            return;
        }

        OnClose();
        if (ScreenStack.Instance.PeekScreen() is not { } below || below.Find("CustomToast") != null || Templates.Load("CustomToastSupport") is not { } template) return;
        var toast = template.Spawn(below);
        toast.Name = "CustomToast";
        toast.Require<CustomToast>().Topic = "support";
    }
}
