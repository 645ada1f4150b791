namespace Pelloria.Game;

/// <summary>What friends read and see when the player shares good news with them.</summary>
/// <param name="Picture">
/// The name of a picture of the game, or a card with two faces: see <see cref="PassedFriendCard"/>.
/// </param>
public sealed record SharedNews(string Title, string Message, string Picture)
{
    /// <param name="titleId">The text's name in the language files, as for the message.</param>
    internal static SharedNews FromTextIds(string titleId, string messageId, string picture)
    {
        var texts = LocaleManager.Instance;
        return new SharedNews(texts.GetText(titleId), texts.GetText(messageId), picture);
    }
}
