namespace Pelloria.Platform;

/// <summary>
/// Does for e-mail accounts what the makers' own server would: writes letters whose link confirms an address, and
/// letters with a new password.
/// </summary>
public sealed class PostOffice(World world)
{
    /// <summary>Stands in the letter's text where the new password belongs.</summary>
    private const string PasswordPlace = "###";

    /// <summary>After that time a letter with a password is deleted. The text "letter_password" says so.</summary>
    internal static readonly TimeSpan PasswordLifetime = TimeSpan.FromDays(1);

    private readonly ConfirmationLinks links = new(world);

    /// <summary>Asks the owner of an address whether it is theirs.</summary>
    /// <returns>False if there is no account with this address.</returns>
    public bool SendConfirmation(string address)
    {
        if (!HasAccount(address))
            return false;
        var link = WorldMail.LinkPrefix + links.Make(address);
        world.Letters.Write(address, Words("letter_addressTitle"), Words("letter_address"), link);
        return true;
    }

    /// <summary>Confirms the address to which a link was sent.</summary>
    /// <param name="token">The end of the link.</param>
    /// <returns>Whether the link was still good.</returns>
    public bool Follow(string token) => links.Follow(token);

    /// <summary>Writes a letter with a new password. The old one works, too, until the new one is used.</summary>
    /// <returns>False if there is no account with this address.</returns>
    public bool SendNewPassword(string address)
    {
        if (!HasAccount(address))
            return false;
        var password = Passwords.Generate();
        var hash = Passwords.MakeHash(password);
        // The letter comes first: if it can't be written, the account stays as it is.
        WritePasswordLetter(address, password);
        return world.Write(MailAccounts.Table, file =>
        {
            if (MailAccounts.Find(file, address) is not { } account)
                return false;
            account[MailAccounts.PasswordColumn] = Passwords.WithNew(account.Text(MailAccounts.PasswordColumn), hash);
            MailAccounts.Save(file, account);
            return true;
        });
    }

    private void WritePasswordLetter(string address, string password)
    {
        var text = Words("letter_password");
        // The texts of another language may just be on their way: then the password alone is sent.
        if (!text.Contains(PasswordPlace, StringComparison.Ordinal))
            text = PasswordPlace;
        world.Letters.Write(
            address,
            Words("letter_passwordTitle"),
            text.Replace(PasswordPlace, password, StringComparison.Ordinal),
            link: "",
            PasswordLifetime
        );
    }

    private bool HasAccount(string address) =>
        address.Length > 0 && world.Read(MailAccounts.Table, file => MailAccounts.Find(file, address) is not null);

    /// <param name="id">Of a text in the player's language.</param>
    private string Words(string id) => world.Options.GetText(id);
}
