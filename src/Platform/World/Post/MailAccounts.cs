namespace Pelloria.Platform;

/// <summary>The table of accounts by e-mail in the world's file, which has a row for each address.</summary>
internal static class MailAccounts
{
    internal const string Table = "PL_Useremaildata",
        PasswordColumn = "Password";

    private const string AddressColumn = "Email_Id";

    internal static Row? Find(WorldFile file, string address) =>
        WorldRows.Find(file, Table, new Row { [AddressColumn] = address });

    internal static void Save(WorldFile file, Row account) => WorldRows.Write(file, Table, account);
}
