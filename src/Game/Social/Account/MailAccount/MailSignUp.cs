using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Makes accounts by e-mail, for players who want to find their progress on another device.</summary>
internal static class MailSignUp
{
    internal static event Action<MailAccountResult>? OnCompleted;

    internal static void NotifyCompleted(MailAccountResult result) => Listeners.Call(OnCompleted, result);

    /// <summary>Makes an account, unless somebody has confirmed one with this address.</summary>
    /// <param name="password">As typed. It is hashed beside the game, and stored nowhere.</param>
    /// <param name="isSomebodyElse">The account is not for whoever plays here: it leads to no progress yet.</param>
    internal static void SignUp(string address, string password, bool isSomebodyElse = false)
    {
        // MailAccountScreen has made sure that there is a network. If the cloud is switched off, the window waits until
        // its timeout.
        if (!CloudAccess.IsAvailable)
            return;
        PlayerIdentity.Fetch(status =>
        {
            if (status == RequestStatus.Success)
                MakeAccountUnlessTaken(address, password, isSomebodyElse);
            else
                NotifyCompleted(MailAccountResult.ConnectionError);
        });
    }

    private static void MakeAccountUnlessTaken(string address, string password, bool isSomebodyElse)
    {
        // Noted before the cloud is asked: when it answers, another player may have taken over the device, and the
        // account would lead to their progress.
        var player = isSomebodyElse ? "" : UserProfile.PlayerId;
        Online.Send(
            "look for an account",
            services => HashUnlessTaken(services, address, password),
            answer =>
            {
                if (!answer.IsDone)
                {
                    NotifyCompleted(MailAccountResult.ConnectionError);
                    return;
                }

                if (answer.Value is not { } passwordHash)
                {
                    NotifyCompleted(MailAccountResult.UserExists);
                    return;
                }

                Insert(
                    new MailAccountRow
                    {
                        Address = address,
                        PasswordHash = passwordHash,
                        PlayerId = player,
                    }
                );
            }
        );
    }

    /// <returns>The hash of the password; null if somebody has confirmed an account with this address.</returns>
    private static async Task<string?> HashUnlessTaken(Services services, string address, string password)
    {
        var isTaken = await MailAccountTable.Load(services, address).ConfigureAwait(false) is { IsConfirmed: true };
        return isTaken ? null : Passwords.MakeHash(password);
    }

    /// <summary>Writes the account into the cloud, and has a letter sent that asks to confirm the address.</summary>
    internal static void Insert(MailAccountRow account)
    {
        // The network has gone since the last request: the window's own timeout tells that.
        if (!Internet.IsReachable)
            return;
        Online.Send(
            "make an account",
            services => MailAccountTable.SaveUnlessConfirmed(services.Tables, account),
            answer =>
            {
                if (answer.IsDone)
                    MailLetters.SendFirstConfirmation(account.Address);
                else if (answer.Outcome == Outcome.ConditionFailed)
                    NotifyCompleted(MailAccountResult.UserExists);
                else
                    NotifyCompleted(MailAccountResult.ConnectionError);
            }
        );
    }
}
