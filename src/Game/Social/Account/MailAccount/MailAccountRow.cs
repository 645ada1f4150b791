using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>A row of the cloud's table of accounts by e-mail.</summary>
public sealed class MailAccountRow
{
    [Column("Email_Id")]
    public string Address = "";

    /// <summary>The hash by which a typed password is tested.</summary>
    [Column("Password")]
    public string PasswordHash = "";

    /// <summary>The player to whose progress the account leads; empty if it is for somebody new.</summary>
    [Column("Unique_Id")]
    public string PlayerId = "";

    /// <summary>The player has followed the link in the letter that confirms the address.</summary>
    [Column("Verified")]
    public bool IsConfirmed;
}
