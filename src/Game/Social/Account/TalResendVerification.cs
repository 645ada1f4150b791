/*
 * Requests another confirmation letter for the address given through SetAddress. The request goes
 * out through Ask, and its result comes back as DataBaseManager.OnEmailSent, heard only while the
 * window is enabled.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Sends the letter that confirms an address once more.</summary>
public sealed class TalResendVerification : TalScreen
{
    public TextView? txt_email;

    /// <summary>Set by the window that opens this one.</summary>
    [Names(NameOf.Nothing)]
    public string emailId = "";

    internal void SetAddress(string address)
    {
        emailId = address;
        if (txt_email != null) Faces.WriteLine(txt_email, address);
    }

    protected override void OnEnable() => DataBaseManager.OnEmailSent += OnSent;

    protected override void OnDisable()
    {
        DataBaseManager.OnEmailSent -= OnSent;
        base.OnDisable();
    }

    public void OnResendPressed(Button button) => Send(button, nameof(OnResendClick));

    public void OnResendClick() => Ask(() => Cloud.SendVerificationLinkEmail(emailId, true));

    /// <summary>
    /// When TakeAnswer returns false the result is dropped: the window neither finishes nor tells
    /// of a missing connection.
    /// </summary>
    private void OnSent(bool isSent)
    {
        if (!TakeAnswer()) return;
        if (isSent) OnDone();
        else TellNoConnection();
    }
}
