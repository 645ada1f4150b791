using Pelloria.Engine;
using Response = Pelloria.Game.CloudGateway.MailAccountResult;

namespace Pelloria.Game;

/// <summary>
/// Base of the windows for accounts by e-mail, such as the login and the sign-up. Their button can be pressed once the
/// fields may be right. Then the window sends one request, the player waits, and the answer or a timeout ends that.
/// </summary>
public abstract class MailAccountScreen : Component
{
    protected const float TapDelay = 0.5f,
        SendDelay = 0.4f;

    /// <summary>The window gives up so many seconds after the cloud should have.</summary>
    private const float ExtraTimeout = 5;

    /// <summary>Tells the player what is wrong.</summary>
    public TextView? ResultText;

    /// <summary>Holds the fields.</summary>
    public SceneObject? MainContent;

    /// <summary>Takes their place once all is done.</summary>
    public SceneObject? SuccessContent;

    /// <summary>The latest request is answered: what else comes for it is ignored.</summary>
    private bool isAnswered;

    /// <summary>The player waits for an answer, and can't use the game.</summary>
    private bool isWaiting;

    protected static ScreenStack Stack => ScreenStack.Instance;

    protected static CloudGateway Cloud => CloudGateway.Instance;

    /// <summary>
    /// Whether an answer still counts that comes after the player was told that there is no connection.
    /// </summary>
    protected virtual bool TakesLateAnswers => true;

    protected override void OnDisable()
    {
        // The wait belongs to this window: nobody else would end it.
        if (isWaiting)
            EndWait();
    }

    // ---- Buttons ----

    public void OnClosePressed(Button button) => this.Tap(button, nameof(OnClose), TapDelay);

    public void OnOkPressed(Button button) => this.Tap(button, nameof(OnClose), TapDelay);

    public void OnClose() => Stack.Close(Object);

    /// <param name="isOn">False makes the button pale, and it takes no taps.</param>
    protected static void Allow(Button? button, bool isOn)
    {
        if (button != null)
            button.SetUsable(isOn);
    }

    // ---- Fields ----

    protected static string Typed(InputField? field) => field!.Text.Trim();

    protected static bool IsLongEnough(InputField? password) =>
        Typed(password).Length >= UserProfile.UserPasswordMinLength;

    /// <param name="id">Of a text; empty to say nothing.</param>
    protected void Say(string id)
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
    protected void Refuse(string id, InputField? field)
    {
        // Before the words: a field that changes takes them away.
        if (field != null && field.Secret)
            field.Text = "";
        Say(id);
        if (field != null)
            field.Focus();
    }

    // ---- Asking ----

    /// <summary>Sends a request, and lets the player wait for the answer.</summary>
    protected void Ask(Action request)
    {
        if (!Internet.IsReachable)
        {
            InputController.Instance.EnableInput();
            TellNoConnection();
            return;
        }

        CancelCalls(nameof(OnTimeout));
        CallLater(nameof(OnTimeout), UserProfile.ConfirmationTimeout + ExtraTimeout);
        Cloud.BeginWait(nameof(MailAccountScreen), endsByItself: false, 0);
        Say("");
        isAnswered = false;
        isWaiting = true;
        request();
    }

    public virtual void OnTimeout()
    {
        EndWait();
        if (!TakesLateAnswers)
            isAnswered = true;
        TellNoConnection();
    }

    /// <summary>An answer has come: ends the wait.</summary>
    /// <returns>Whether the answer counts. Only the first one does.</returns>
    protected bool TakeAnswer()
    {
        if (isWaiting)
            EndWait();
        if (isAnswered)
            return false;
        isAnswered = true;
        return true;
    }

    /// <summary>Shows the player how the request has ended.</summary>
    protected void Answer(Response response)
    {
        // Who was told that there is no connection may be typing something else by now: a late answer must not clear or
        // choose a field.
        var fields = isWaiting ? Object.GetAllBelow<InputField>() : [];
        if (!TakeAnswer())
            return;
        switch (response)
        {
            case Response.Success:
                OnDone();
                break;
            case Response.UserUnknown:
                Refuse("txt_usernotexists", fields.Find(field => !field.Secret));
                break;
            case Response.UserExists:
                Refuse("txt_userexists", fields.Find(field => !field.Secret));
                break;
            case Response.WrongPassword:
                Refuse("txt_wrongpassword", fields.Find(field => field.Secret));
                break;
            case Response.NotVerified:
                OnUnconfirmed();
                break;
            default:
                InputController.Instance.EnableInput();
                TellNoConnection();
                break;
        }
    }

    /// <summary>All has gone well.</summary>
    protected virtual void OnDone()
    {
        Say("");
        MainContent!.SetActive(false);
        SuccessContent!.SetActive(true);
        // "OK" now stands where the player has just pressed: a double-click must not press it.
        InputController.Instance.IgnoreStrayTaps();
    }

    /// <summary>The player has not followed the link in the letter that confirms their address.</summary>
    protected virtual void OnUnconfirmed() { }

    /// <summary>Opens the window that sends one more letter to confirm an address.</summary>
    internal static void OfferLetter(string address)
    {
        if (Stack.OpenScreen("TalResendVerification") is { } window)
            window.Require<MailResendVerificationScreen>().SetAddress(address);
    }

    protected static void TellNoConnection() => Stack.ShowMessage("txt_error", "msg_internet", true);

    private void EndWait()
    {
        isWaiting = false;
        CancelCalls(nameof(OnTimeout));
        Cloud.EndWait(nameof(MailAccountScreen), false);
    }
}
