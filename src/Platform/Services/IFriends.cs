namespace Pelloria.Platform;

/// <summary>Somebody in the social network.</summary>
/// <param name="Id">Digits; "11111111" means nobody.</param>
/// <param name="Name">As they call themselves.</param>
/// <param name="Picture">Name of a picture of the game.</param>
public sealed record Person(string Id, string Name, string Picture);

/// <summary>What a friend has sent: a life, the wish for one, or an invitation.</summary>
/// <param name="Kind">"send_life", "ask_life" or "invite".</param>
public sealed record FriendRequest(string Id, Person From, string Kind);

/// <summary>What a player may show to others, such as a level that was won.</summary>
public sealed record ShareCard(string Title, string Text, string Picture, string Link)
{
    /// <summary>Title of the window in which the player agrees to share; empty for the usual one.</summary>
    public string Window { get; init; } = "";
}

/// <summary>
/// The social network in which players find their friends. Requests wait there until they are deleted; the world on
/// this machine deletes old ones itself.
/// </summary>
public interface IFriends
{
    /// <summary>Who is logged in on this device; null for nobody. Asks no server.</summary>
    Person? Me { get; }

    /// <summary>Lets the player choose one of their accounts, without logging in.</summary>
    /// <returns>Null if they changed their mind.</returns>
    Task<Person?> ChooseAccount();

    void LogIn(Person person);

    void LogOut();

    Task<IReadOnlyList<Person>> GetFriends();

    /// <returns>Name of a picture of the game; null for somebody who is not known.</returns>
    Task<string?> GetPicture(string person);

    Task<IReadOnlyList<FriendRequest>> GetRequests();

    /// <returns>Ids of those whom the request has reached.</returns>
    Task<IReadOnlyList<string>> Send(string kind, string message, IReadOnlyList<string> to);

    Task Delete(string request);

    Task<bool> Share(ShareCard card);
}
