namespace Pelloria.Game;

/// <summary>An account by e-mail: whose progress it leads to, and by what its password is tested.</summary>
public sealed class MailAccountRow
{
    public string Email_Id = "";
    public string Password = "";
    public string Unique_Id = "";
    public int Verified;

    public MailAccountRow()
    {
    }

    public MailAccountRow(string address, string passwordHash, string player, int isVerified) =>
        (Email_Id, Password, Unique_Id, Verified) = (address, passwordHash, player, isVerified);
}
