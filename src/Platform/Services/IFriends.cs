namespace Pelloria.Platform;

/// <summary>Somebody in the social network.</summary>
/// <param name="Id">Digits; "11111111" means nobody.</param>
/// <param name="Name">As they call themselves.</param>
/// <param name="Picture">Name of a picture of the game.</param>
public sealed record Person(string Id, string Name, string Picture);

/// <summary>Something a friend sent: "send_life", "ask_life", "invite".</summary>
public sealed record FriendRequest(string Id, Person From, string Kind);

/// <summary>What players may show to others.</summary>
public sealed record ShareCard(string Title, string Text, string Picture, string Link)
{
    /// <summary>What the window calls itself; empty for the usual words.</summary>
    public string Window { get; init; } = "";
}

/// <summary>The social network.</summary>
public interface IFriends
{
    /// <summary>Who is logged in; known without asking.</summary>
    Person? Me { get; }

    /// <summary>Only asks who it is; none if the player changed their mind.</summary>
    Task<Person?> ChooseAccount();

    /// <summary>They are logged in from now on.</summary>
    void LogIn(Person person);

    void LogOut();

    Task<IReadOnlyList<Person>> Friends();

    /// <summary>Name of a picture of the game; none for a stranger.</summary>
    Task<string?> Picture(string person);

    Task<IReadOnlyList<FriendRequest>> Requests();

    /// <summary>Who got it.</summary>
    Task<IReadOnlyList<string>> Send(string kind, string message, IReadOnlyList<string> to);

    Task Delete(string request);

    Task<bool> Share(ShareCard card);
}
