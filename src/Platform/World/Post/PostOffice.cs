using System.Security.Cryptography;
using System.Text;

namespace Pelloria.Platform;

/// <summary>
/// Confirms e-mail addresses and makes new passwords, as the makers' own server would: both by letter.
/// </summary>
public sealed class PostOffice(World world)
{
    private const string Accounts = "PL_Useremaildata",
        Confirming = "confirm",
        PasswordPlace = "###";

    private static readonly TimeSpan LinksLast = TimeSpan.FromDays(7),
        PasswordsLast = TimeSpan.FromDays(1);

    /// <summary>Asks the owner of an address whether it is theirs.</summary>
    /// <returns>Whether a letter was written.</returns>
    public bool AskToConfirm(string address)
    {
        if (!HasAccount(address))
            return false;
        var token = Convert.ToHexString(RandomNumberGenerator.GetBytes(16));
        world.Write(Accounts, file =>
        {
            // Links without the password's mark are from before there was one.
            file.Execute(
                "DELETE FROM links WHERE made < @0 OR (address = @1 AND purpose = @2)",
                WorldTime.Write(world.Options.Clock() - LinksLast),
                address,
                Confirming
            );
            return file.Execute(
                "INSERT INTO links (token, purpose, address, made) VALUES (@0, @1, @2, @3)",
                Fingerprint(token),
                PurposeFor(WorldTables.Find(file, CloudTables.Find(Accounts), KeyOf(address))),
                address,
                WorldTime.Write(world.Options.Clock())
            );
        });
        world.Letters.Write(address, Words("letter_addressTitle"), Words("letter_address"), WorldMail.OwnLink + token);
        return true;
    }

    public bool SendNewPassword(string address)
    {
        if (!HasAccount(address))
            return false;
        var password = Passwords.Generate();
        var hash = Passwords.MakeHash(password);
        // It has to arrive, whatever the words are.
        var text = Words("letter_password");
        if (!text.Contains(PasswordPlace, StringComparison.Ordinal))
            text = PasswordPlace;
        world.Letters.Write(
            address,
            Words("letter_passwordTitle"),
            text.Replace(PasswordPlace, password, StringComparison.Ordinal),
            "",
            PasswordsLast
        );
        return world.Write(Accounts, file =>
        {
            var table = CloudTables.Find(Accounts);
            if (WorldTables.Find(file, table, KeyOf(address)) is not { } row)
                return false;
            row["Password"] = Passwords.WithNew(row.Text("Password"), hash);
            WorldTables.Write(file, table, row);
            return true;
        });
    }

    /// <summary>
    /// Each link works once, and only for the password that its letter was about: somebody else may have signed up with
    /// the address since.
    /// </summary>
    public bool Follow(string token)
    {
        return world.Write(Accounts, Confirm);

        bool Confirm(WorldFile file)
        {
            var mark = Fingerprint(token);
            var links = file.Query(
                "SELECT address, purpose FROM links WHERE token = @0",
                reader => (Address: reader.GetString(0), Purpose: reader.GetString(1)),
                mark
            );
            if (links is not [var link])
                return false;
            file.Execute("DELETE FROM links WHERE token = @0", mark);

            var table = CloudTables.Find(Accounts);
            var account = WorldTables.Find(file, table, KeyOf(link.Address));
            if (account is null)
                return false;
            // Links of older versions name no password.
            var isForThisPassword = link.Purpose == Confirming || link.Purpose == PurposeFor(account);
            if (!isForThisPassword)
                return false;
            account["Verified"] = 1;
            WorldTables.Write(file, table, account);
            return true;
        }
    }

    private string Words(string id) => world.Options.Words(id);

    private bool HasAccount(string address) =>
        address.Length > 0
        && world.Read(Accounts, file => WorldTables.Find(file, CloudTables.Find(Accounts), KeyOf(address)) is not null);

    private static string PurposeFor(Row? account) => $"{Confirming} {Fingerprint(account?.Text("Password") ?? "")}";

    private static Row KeyOf(string address) => new() { ["Email_Id"] = address };

    /// <summary>The world keeps no link that could be followed.</summary>
    private static string Fingerprint(string token) =>
        Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(token)));
}
