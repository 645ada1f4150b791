using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Makes accounts by e-mail, for players who want to find their progress on another device. The cloud has a row for
/// each address.
/// </summary>
public sealed partial class CloudGateway
{
    /// <summary>Settings key: the address of the account that is logged in.</summary>
    internal const string MailKey = "UserEmailId";

    private const string MailTable = "PL_Useremaildata";

    /// <summary>Columns of that table, as <see cref="MailAccountRow"/> reads them.</summary>
    private const string AddressColumn = "Email_Id",
        PasswordColumn = "Password",
        ConfirmedColumn = "Verified";

    private static Row KeyOf(string address) => new() { [AddressColumn] = address };

    private static async Task<MailAccountRow?> LoadMailAccount(Services services, string address) =>
        await services.Tables.Load(MailTable, KeyOf(address)).ConfigureAwait(false) is { } row
            ? RowMapper.FromRow<MailAccountRow>(row)
            : null;

    /// <summary>Makes an account, unless somebody has confirmed one with this address.</summary>
    /// <param name="password">As typed. It is hashed beside the game, and stored nowhere.</param>
    /// <param name="isSomebodyElse">The account is not for whoever plays here: its first login begins anew.</param>
    public void SignUpByMail(string address, string password, bool isSomebodyElse = false)
    {
        if (!IsCloudAvailable)
            return;
        FetchPlayerId(status =>
        {
            if (status == RequestStatus.Success)
                MakeAccountUnlessTaken(address, password, isSomebodyElse);
            else
                TellSignUp(MailAccountResult.ConnectionError);
        });
    }

    private void MakeAccountUnlessTaken(string address, string password, bool isSomebodyElse) =>
        Online.Ask(
            "look for an account",
            services => HashUnlessTaken(services, address, password),
            answer =>
            {
                if (this == null)
                    return;
                if (!answer.IsDone)
                {
                    TellSignUp(MailAccountResult.ConnectionError);
                    return;
                }

                if (answer.Value is not { } passwordHash)
                {
                    TellSignUp(MailAccountResult.UserExists);
                    return;
                }

                InsertMailAccount(
                    new MailAccountRow
                    {
                        Address = address,
                        PasswordHash = passwordHash,
                        PlayerId = isSomebodyElse ? "" : UserProfile.PlayerId,
                    }
                );
            }
        );

    /// <returns>The hash of the password; null if somebody has confirmed an account with this address.</returns>
    private static async Task<string?> HashUnlessTaken(Services services, string address, string password)
    {
        var isTaken = await LoadMailAccount(services, address).ConfigureAwait(false) is { IsConfirmed: true };
        return isTaken ? null : Passwords.MakeHash(password);
    }

    /// <summary>Writes the account into the cloud, and has a letter sent that asks to confirm the address.</summary>
    public void InsertMailAccount(MailAccountRow account)
    {
        if (!Internet.IsReachable)
            return;
        Online.Ask(
            "make an account",
            services => SaveUnlessConfirmed(services.Tables, account),
            answer =>
            {
                if (this == null)
                    return;
                if (answer.IsDone)
                    SendFirstConfirmationLetter(account.Address);
                else if (answer.Outcome == Outcome.ConditionFailed)
                    TellSignUp(MailAccountResult.UserExists);
                else
                    TellSignUp(MailAccountResult.ConnectionError);
            }
        );
    }

    /// <summary>
    /// As long as nobody has confirmed an address, it belongs to whoever signs up last: who came before may have
    /// mistyped theirs. A confirmed account is never touched: then this fails with
    /// <see cref="Outcome.ConditionFailed"/>.
    /// </summary>
    private static async Task SaveUnlessConfirmed(ITables tables, MailAccountRow account)
    {
        try
        {
            await tables.Save(MailTable, RowMapper.ToRow(account), Must.BeNew).ConfigureAwait(false);
        }
        catch (NotDoneException e) when (e.Outcome == Outcome.ConditionFailed)
        {
            Change[] newOwner =
            [
                Change.Set(PasswordColumn, account.PasswordHash),
                Change.Set(IdColumn, account.PlayerId),
            ];
            var isUnconfirmed = new Test(ConfirmedColumn, Comparison.Is, 0);
            await tables.Update(MailTable, KeyOf(account.Address), newOwner, isUnconfirmed).ConfigureAwait(false);
        }
    }
}
