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
    public DropDown? dropdown;
    public TextView? txtDropdownPlaceholder;

    /// <summary>Stand beside what is wrong.</summary>
    public SceneObject? EmailFailed, DropDownFailed, ContentFailed;

    public List<string> dropdownOptions = [];

    /// <summary>The first option only asks for a choice.</summary>
    public int dropdownIndex;

    private string Email => EmailText!.Text.Trim();

    private string Message => MessageText!.Text;

    protected override void OnEnable()
    {
        dropdownOptions = [.. Enumerable.Range(1, Kinds).Select(kind => LocalizationExtention.GetTextFromID($"txt_support_type{kind}"))];
        dropdown!.Options = dropdownOptions;
        ColourCaption();
        SendButton!.SetUsable(false);
        EmailText!.Focus();
    }

    protected override void OnStart() => Analytics.Instance.LogScreenName("support_screen");

    // ---- While the player types ----

    public void Dropdown_ChangedIndex(int index)
    {
        dropdownIndex = index;
        ColourCaption();
        SendButton!.SetUsable(TalScreen.IsEmail(Email) && Message.Length > 0 && index != 0);
    }

    /// <summary>With a kind chosen the button may be pressed: pressing it says what is still wrong.</summary>
    public void OnValueChange(string text)
    {
        if (TalScreen.IsEmail(Email)) EmailFailed!.SetActive(false);
        if (Message.Length > 0) ContentFailed!.SetActive(false);
        if (dropdownIndex != 0) DropDownFailed!.SetActive(false);
        SendButton!.SetUsable(dropdownIndex != 0);
    }

    private void ColourCaption() => txtDropdownPlaceholder!.Color = dropdownIndex == 0 ? Unchosen : Chosen;

    // ---- Sending ----

    public void OnSendPressed(Button button) => this.Tap(button, GameUIController.ButtonTypes.Green_button_type_1, nameof(OnSend), TapDelay);

    public void OnClosePressed(Button button) => this.Tap(button, GameUIController.ButtonTypes.close_button, nameof(OnClose), TapDelay);

    public void OnClose() => StackManager.instance.Close(Object);

    public void OnSend()
    {
        if (!Internet.IsReachable)
        {
            InputController.instance.EnableInput();
            StackManager.instance.ShowMessage("txt_error", "msg_internet", true);
            return;
        }

        var (email, message) = (Email, Message);
        EmailFailed!.SetActive(!TalScreen.IsEmail(email));
        ContentFailed!.SetActive(message.Length == 0);
        DropDownFailed!.SetActive(dropdownIndex == 0);
        if (EmailFailed.ActiveSelf || ContentFailed.ActiveSelf || DropDownFailed.ActiveSelf) return;
        DataBaseManager.instance.EnableCommonSync(nameof(SupportScreen), true, Timeout);
        UserProfile.instance.SubmitUserQuery(email, dropdownOptions[dropdownIndex], message, OnAnswer);
    }

    /// <summary>What was not sent stays in the form.</summary>
    private void OnAnswer(DataBaseManager.RequestStatus status)
    {
        DataBaseManager.instance.DisableCommonSync(nameof(SupportScreen), false);
        if (this == null) return;
        if (status != DataBaseManager.RequestStatus.Success)
        {
            StackManager.instance.ShowMessage("txt_error", "msg_notSent", true);
            return;
        }

        OnClose();
        if (StackManager.instance.PeekScreen() is not { } below || below.Find("CustomToast") != null || Templates.Load("CustomToastSupport") is not { } template) return;
        var toast = template.Spawn(below);
        toast.Name = "CustomToast";
        toast.Require<CustomToast>().messageContent = "support";
    }
}
