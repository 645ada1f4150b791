using System.Security.Cryptography;
using System.Text;

namespace Pelloria.Platform;

/// <summary>
/// Does for e-mail accounts what the makers' own server would: writes letters whose link confirms an address, and
/// letters with a new password.
/// </summary>
public sealed class PostOffice(World world)
{
    /// <summary>The table of e-mail accounts.</summary>
    private const string Accounts = "PL_Useremaildata";

    /// <summary>Stands in the letter's text where the new password belongs.</summary>
    private const string PasswordPlace = "###";

    /// <summary>
    /// The stored purpose of a link is this, a blank, and a digest of the account's password. Links from older versions
    /// have only this.
    /// </summary>
    private const string Confirm = "confirm";

    private static readonly TimeSpan LinkLifetime = TimeSpan.FromDays(7),
        PasswordLifetime = TimeSpan.FromDays(1);

    /// <summary>Asks the owner of an address whether it is theirs.</summary>
    /// <returns>Whether a letter was written.</returns>
    public bool AskToConfirm(string address)
    {
        if (!HasAccount(address))
            return false;
        var token = Convert.ToHexString(RandomNumberGenerator.GetBytes(16));
        world.Write(Accounts, file =>
        {
            DeleteOldLinks(file, address);
            return AddLink(file, address, token);
        });
        world.Letters.Write(address, Words("letter_addressTitle"), Words("letter_address"), WorldMail.OwnLink + token);
        return true;
    }

    private void DeleteOldLinks(WorldFile file, string address) =>
        file.Execute(
            "DELETE FROM links WHERE made < @0 OR (address = @1 AND purpose = @2)",
            WorldTime.Write(world.Options.Clock() - LinkLifetime),
            address,
            Confirm
        );

    private int AddLink(WorldFile file, string address, string token)
    {
        var account = WorldTables.Find(file, CloudTables.Find(Accounts), KeyOf(address));
        return file.Execute(
            "INSERT INTO links (token, purpose, address, made) VALUES (@0, @1, @2, @3)",
            Fingerprint(token),
            PurposeFor(account),
            address,
            WorldTime.Write(world.Options.Clock())
        );
    }

    /// <summary>Writes a letter with a new password. The old one works, too, until the new one is used.</summary>
    /// <returns>False if there is no account with this address.</returns>
    public bool SendNewPassword(string address)
    {
        if (!HasAccount(address))
            return false;
        var password = Passwords.Generate();
        var hash = Passwords.MakeHash(password);
        // Without a text for letters, the password alone is sent.
        var text = Words("letter_password");
        if (!text.Contains(PasswordPlace, StringComparison.Ordinal))
            text = PasswordPlace;
        world.Letters.Write(
            address,
            Words("letter_passwordTitle"),
            text.Replace(PasswordPlace, password, StringComparison.Ordinal),
            "",
            PasswordLifetime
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
    /// Confirms the address to which a link was sent. Each link works once, and only while the account has the same
    /// password: somebody else may have signed up with the address since.
    /// </summary>
    /// <param name="token">The end of the link.</param>
    /// <returns>Whether the link was still good.</returns>
    public bool Follow(string token)
    {
        return world.Write(Accounts, ConfirmAddress);

        bool ConfirmAddress(WorldFile file)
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
            var isForThisPassword = link.Purpose == Confirm || link.Purpose == PurposeFor(account);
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

    private static string PurposeFor(Row? account) => $"{Confirm} {Fingerprint(account?.Text("Password") ?? "")}";

    private static Row KeyOf(string address) => new() { ["Email_Id"] = address };

    /// <summary>
    /// Stored in place of a token or a password: whoever reads the world's file can neither follow a link nor log in.
    /// </summary>
    private static string Fingerprint(string token) =>
        Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(token)));
}
