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

    /// <summary>
    /// Attributes for the three lists of <see cref="KnownRows"/>, with blanks between the ids. A paid order may still
    /// name any of them.
    /// </summary>
    private const string ToMergeAttribute = "Joining",
        ToInheritAttribute = "Inheriting",
        InheritedAttribute = "Inherited";

    /// <summary>
    /// Whoever plays here. <see cref="CoinSyncState"/> writes this into its own element, which is written anew whenever
    /// coins are counted.
    /// </summary>
    internal static XAttribute[] Attributes
    {
        get
        {
            var known = KnownRows.Current;
            return
            [
                new(IdAttribute, known.PlayerId),
                new(SocialIdAttribute, FacebookManager.Instance.MyId),
                new(SocialNameAttribute, SocialAccount.Name),
                new(MailAttribute, MailAccount.LastAddress),
                new(ToMergeAttribute, string.Join(' ', known.ToMerge)),
                new(ToInheritAttribute, string.Join(' ', known.ToInherit)),
                new(InheritedAttribute, string.Join(' ', known.Inherited)),
            ];
        }
    }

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
        KnownRowStore.Restore(
            toMerge: IdsOf(ToMergeAttribute),
            toInherit: IdsOf(ToInheritAttribute),
            inherited: IdsOf(InheritedAttribute)
        );

        string TextOf(string name) => file.Element(CoinSyncState.Element)?.Attribute(name)?.Value ?? "";

        string[] IdsOf(string name) => TextOf(name).Split(' ', StringSplitOptions.RemoveEmptyEntries);
    }
}
