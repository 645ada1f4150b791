namespace Pelloria.Game;

/// <summary>A row of the cloud's table of accounts by e-mail. The names are those of its columns.</summary>
public sealed class MailAccountRow
{
    public string Email_Id = "";

    /// <summary>The hash by which a typed password is tested.</summary>
    public string Password = "";

    /// <summary>The player whose progress the account leads to; empty for one that begins anew.</summary>
    public string Unique_Id = "";

    /// <summary>1 once the player has followed the link in the letter that confirms the address.</summary>
    public int Verified;

    public MailAccountRow() { }

    public MailAccountRow(string address, string passwordHash, string player, int isVerified) =>
        (Email_Id, Password, Unique_Id, Verified) = (address, passwordHash, player, isVerified);
}
