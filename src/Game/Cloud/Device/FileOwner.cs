using System.Xml.Linq;

namespace Pelloria.Game;

/// <summary>
/// Writes into the player's file whose it is. Usually the settings say so; if they are lost, the owner is logged in
/// again from what stands here.
/// </summary>
internal static class FileOwner
{
    /// <summary>
    /// Attributes that say who the player is. Players' files have them, so these names cannot change.
    /// </summary>
    private const string IdAttribute = "Player",
        SocialIdAttribute = "Face",
        SocialNameAttribute = "Name",
        MailAttribute = "Mail";

    /// <summary>The rows that still wait to be merged with the player's, with blanks between them.</summary>
    private const string ToMergeAttribute = "Joining";

    /// <summary>
    /// Whoever plays here. <see cref="CoinSyncState"/> writes this into its own element, which is written anew whenever
    /// coins are counted.
    /// </summary>
    internal static XAttribute[] Attributes =>
        [
            new(IdAttribute, UserProfile.PlayerId),
            new(SocialIdAttribute, FacebookManager.Instance.MyId),
            new(SocialNameAttribute, SocialAccount.Name),
            new(MailAttribute, MailAccount.LastAddress),
            new(ToMergeAttribute, string.Join(' ', KnownRows.Current.ToMerge)),
        ];

    /// <summary>Logs the owner in again. Does nothing if the file names none.</summary>
    /// <param name="file">The root of the player's file.</param>
    internal static void RestoreLogin(XElement file)
    {
        var id = TextOf(IdAttribute);
        if (id.Length == 0)
            return;
        UserProfile.SetPlayerId(id);
        SocialAccount.Restore(TextOf(SocialIdAttribute), TextOf(SocialNameAttribute));
        MailAccount.LastAddress = TextOf(MailAttribute);
        KnownRowStore.SetRowsToMerge(TextOf(ToMergeAttribute).Split(' ', StringSplitOptions.RemoveEmptyEntries));

        string TextOf(string name) => file.Element(CoinSyncState.Element)?.Attribute(name)?.Value ?? "";
    }
}
