using System.Security.Cryptography;
using System.Text;

namespace Pelloria.Platform;

/// <summary>
/// Makes the links by which players confirm the e-mail address of their account. Each works once, and only while the
/// account has the same password: somebody else may have signed up with the address since.
/// </summary>
internal sealed class ConfirmationLinks(World world)
{
    /// <summary>
    /// Begins the purpose of every link. Those of older versions have nothing behind it: they hold for any password,
    /// and go with the next letter.
    /// </summary>
    private const string Confirm = "confirm";

    /// <summary>Links that nobody has followed are deleted after that time, too, with the next letter.</summary>
    private static readonly TimeSpan KeptFor = TimeSpan.FromDays(7);

    /// <returns>The end of the link.</returns>
    internal string Make(string address)
    {
        var token = Convert.ToHexString(RandomNumberGenerator.GetBytes(16));
        var now = world.Options.Clock();
        world.Write(MailAccounts.Table, file =>
        {
            file.Execute(
                "DELETE FROM links WHERE made < @0 OR (address = @1 AND purpose = @2)",
                WorldTime.Write(now - KeptFor),
                address,
                Confirm
            );
            file.Execute(
                "INSERT INTO links (token, purpose, address, made) VALUES (@0, @1, @2, @3)",
                Digest(token),
                ConfirmWithPasswordOf(MailAccounts.Find(file, address)),
                address,
                WorldTime.Write(now)
            );
        });
        return token;
    }

    /// <summary>Confirms the address to which a link was sent.</summary>
    /// <param name="token">The end of the link.</param>
    /// <returns>Whether the link was still good.</returns>
    internal bool Follow(string token) => world.Write(MailAccounts.Table, file => Follow(file, Digest(token)));

    private static bool Follow(WorldFile file, string digest)
    {
        var links = file.Query(
            "SELECT address, purpose FROM links WHERE token = @0",
            reader => (Address: reader.GetString(0), Purpose: reader.GetString(1)),
            digest
        );
        if (links is not [var link])
            return false;
        file.Execute("DELETE FROM links WHERE token = @0", digest);

        if (MailAccounts.Find(file, link.Address) is not { } account)
            return false;
        var isOfOlderVersion = link.Purpose == Confirm;
        var hasSamePassword = link.Purpose == ConfirmWithPasswordOf(account);
        if (!isOfOlderVersion && !hasSamePassword)
            return false;
        account["Verified"] = 1;
        MailAccounts.Save(file, account);
        return true;
    }

    /// <summary>
    /// The purpose of a link: to confirm an address while its account has the present password, of which it holds a
    /// digest.
    /// </summary>
    private static string ConfirmWithPasswordOf(Row? account) =>
        $"{Confirm} {Digest(account?.Text(MailAccounts.PasswordColumn) ?? "")}";

    /// <summary>Stored in place of a token, so that whoever reads the world's file cannot follow a link.</summary>
    private static string Digest(string text) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(text)));
}
