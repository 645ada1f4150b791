using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Base of the windows for accounts by e-mail, such as the login and the sign-up. Their button can be pressed once the
/// fields may be right. Then the window sends one request, the player waits, and the answer or a timeout ends that.
/// </summary>
public abstract class MailAccountScreen : Component
{
    protected const float TapDelay = 0.5f,
        SendDelay = 0.4f;

    /// <summary>No text tells players: with more, TalSignupScreen.tpl and TalResetPasswordScreen.tpl need one.</summary>
    private const int MinNewPasswordLength = 4;

    /// <summary>
    /// The least length that has ever been asked for: players who have such a password still log in with it.
    /// </summary>
    private static readonly int ShortestPassword = Math.Min(4, MinNewPasswordLength);

    /// <summary>Tells the player what is wrong.</summary>
    public TextView? ResultText;

    /// <summary>Holds the fields.</summary>
    public SceneObject? MainContent;

    /// <summary>Takes their place once all is done.</summary>
    public SceneObject? SuccessContent;

    protected static ScreenStack Stack => ScreenStack.Instance;

    /// <summary>
    /// Whether an answer still counts that comes after the player was told that there is no connection.
    /// </summary>
    protected virtual bool TakesLateAnswers => true;

    private MailRequestWait RequestWait => Object.GetOrAdd<MailRequestWait>();

    // ---- Buttons ----

    public void OnClosePressed(Button button) => this.Tap(button, nameof(OnClose), TapDelay);

    public void OnOkPressed(Button button) => this.Tap(button, nameof(OnClose), TapDelay);

    public void OnClose() => Stack.Close(Object);

    // ---- Fields ----

    protected static string Typed(InputField? field) => field!.Text.Trim();

    protected static bool IsLongEnoughAsNew(InputField? password) => Typed(password).Length >= MinNewPasswordLength;

    /// <summary>Whether the text may be the password of an account that a player has.</summary>
    protected static bool MayBePassword(InputField? password) => Typed(password).Length >= ShortestPassword;

    /// <param name="id">Of a text; empty for none.</param>
    protected void ShowText(string id)
    {
        if (ResultText == null)
            return;
        if (id.Length == 0)
            ResultText.Text = "";
        else
            ResultText.SetTextById(id);
    }

    /// <summary>
    /// Says what is wrong, and puts the caret into the field that is to be typed again. A wrong password is cleared:
    /// behind its dots nobody could mend it.
    /// </summary>
    protected void ShowError(string id, InputField? field)
    {
        // Before the words: a field that changes takes them away.
        if (field != null && field.IsPassword)
            field.Text = "";
        ShowText(id);
        if (field != null)
            field.Focus();
    }

    // ---- Requests ----

    /// <summary>Sends a request, and lets the player wait for the answer.</summary>
    protected void Send(Action request)
    {
        if (!Internet.IsReachable)
        {
            InputController.Instance.EnableInput();
            ShowNoConnection();
            return;
        }

        RequestWait.Begin(OnTimeout, TakesLateAnswers);
        ShowText("");
        request();
    }

    protected virtual void OnTimeout() => ShowNoConnection();

    /// <summary>To be called when an answer has come.</summary>
    /// <returns>Whether the answer counts.</returns>
    protected bool TryEndRequest() => RequestWait.TryTakeAnswer();

    /// <summary>Shows the player how the request has ended.</summary>
    protected void OnAnswer(MailAccountResult response)
    {
        // Asked first, as the next line ends the wait. Who was told that there is no connection may be typing something
        // else by now: a late answer must not clear or choose a field.
        var mayTouchFields = RequestWait.IsWaiting;
        if (!TryEndRequest())
            return;

        switch (response)
        {
            case MailAccountResult.Success:
                OnDone();
                break;
            case MailAccountResult.UserUnknown:
                ShowError("txt_usernotexists", FieldToMend(isSecret: false));
                break;
            case MailAccountResult.UserExists:
                ShowError("txt_userexists", FieldToMend(isSecret: false));
                break;
            case MailAccountResult.WrongPassword:
                ShowError("txt_wrongpassword", FieldToMend(isSecret: true));
                break;
            case MailAccountResult.NotVerified:
                OnNotConfirmed();
                break;
            default:
                InputController.Instance.EnableInput();
                ShowNoConnection();
                break;
        }

        InputField? FieldToMend(bool isSecret) =>
            mayTouchFields ? Object.GetAllInChildren<InputField>().Find(field => field.IsPassword == isSecret) : null;
    }

    /// <summary>All has gone well.</summary>
    protected virtual void OnDone()
    {
        ShowText("");
        MainContent!.SetActive(false);
        SuccessContent!.SetActive(true);
        // "OK" now stands where the player has just pressed: a double-click must not press it.
        InputController.Instance.IgnoreStrayTaps();
    }

    /// <summary>The player has not followed the link in the letter that confirms their address.</summary>
    protected virtual void OnNotConfirmed() { }

    protected static void ShowNoConnection() => Stack.ShowMessage("txt_error", "msg_internet");
}
