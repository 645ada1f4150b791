using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Reads and changes accounts by e-mail in the cloud, which has a row for each address.</summary>
internal static class MailAccountTable
{
    internal const string Name = "PL_Useremaildata";

    /// <summary>Columns of that table, as <see cref="MailAccountRow"/> reads them.</summary>
    private const string AddressColumn = "Email_Id",
        HashColumn = "Password",
        ConfirmedColumn = "Verified";

    internal static Row KeyOf(string address) => new() { [AddressColumn] = address };

    internal static async Task<MailAccountRow?> Load(Services services, string address) =>
        await services.Tables.Load(Name, KeyOf(address)).ConfigureAwait(false) is { } row
            ? RowMapper.FromRow<MailAccountRow>(row)
            : null;

    /// <summary>
    /// As long as nobody has confirmed an address, it belongs to whoever signs up last: who came before may have
    /// mistyped theirs. A confirmed account is never touched: then this fails with
    /// <see cref="Outcome.ConditionFailed"/>.
    /// </summary>
    internal static async Task SaveUnlessConfirmed(ITables tables, MailAccountRow account)
    {
        try
        {
            await tables.Save(Name, RowMapper.ToRow(account), Must.BeNew).ConfigureAwait(false);
        }
        catch (RequestFailedException e) when (e.Outcome == Outcome.ConditionFailed)
        {
            Change[] newOwner =
            [
                Change.Set(HashColumn, account.PasswordHash),
                Change.Set(CloudRow.IdColumn, account.PlayerId),
            ];
            var isUnconfirmed = new Test(ConfirmedColumn, Comparison.Is, 0);
            await tables.Update(Name, KeyOf(account.Address), newOwner, isUnconfirmed).ConfigureAwait(false);
        }
    }

    /// <returns>False if the password was changed elsewhere since the account was loaded.</returns>
    internal static async Task<bool> TryReplaceHash(ITables tables, MailAccountRow account, string newHash)
    {
        var isUnchanged = new Test(HashColumn, Comparison.Is, account.PasswordHash);
        try
        {
            await tables
                .Update(Name, KeyOf(account.Address), [Change.Set(HashColumn, newHash)], isUnchanged)
                .ConfigureAwait(false);
            return true;
        }
        catch (RequestFailedException e) when (e.Outcome == Outcome.ConditionFailed)
        {
            return false;
        }
    }
}
