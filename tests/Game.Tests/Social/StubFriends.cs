using Pelloria.Platform;

namespace Pelloria.Game.Tests.Social;

/// <summary>
/// A social network in memory. Tests say who the player and their friends are and what it answers, and see what the
/// game has asked of it.
/// </summary>
internal sealed class StubFriends : IFriends
{
    public Person? Me { get; set; } = new("100", "Ann Example", "neighbour-1");

    /// <summary>The player's friends.</summary>
    public List<Person> All { get; } = [];

    /// <summary>Requests that friends have sent to the player.</summary>
    public List<FriendRequest> Sent { get; } = [];

    /// <summary>Ids of requests that the game has deleted.</summary>
    public List<string> Deleted { get; } = [];

    /// <summary>Ids of those whose pictures the game has asked for.</summary>
    public List<string> Pictures { get; } = [];

    /// <summary>The network forgets what was deleted, so that requests come again.</summary>
    public bool LosesDeletions { get; set; }

    /// <summary>Called with the ids of those to whom the game sends a request.</summary>
    public Action<IReadOnlyList<string>>? Asked { get; set; }

    /// <summary>What the game has shared, or tried to.</summary>
    public List<ShareCard> Cards { get; } = [];

    /// <summary>Whether the player really shares it.</summary>
    public bool Shares { get; set; } = true;

    public Task<Person?> ChooseAccount() => Task.FromResult(Me);

    public void LogIn(Person person) => Me = person;

    public void LogOut() => Me = null;

    public Task<IReadOnlyList<Person>> Friends() => Task.FromResult<IReadOnlyList<Person>>([.. All]);

    public Task<string?> Picture(string person)
    {
        Pictures.Add(person);
        var owner = Me?.Id == person ? Me : All.Find(one => one.Id == person);
        return Task.FromResult(owner?.Picture);
    }

    public Task<IReadOnlyList<FriendRequest>> Requests() => Task.FromResult<IReadOnlyList<FriendRequest>>([.. Sent]);

    public Task<IReadOnlyList<string>> Send(string kind, string message, IReadOnlyList<string> to)
    {
        Asked?.Invoke(to);
        return Task.FromResult(to);
    }

    public Task Delete(string request)
    {
        Deleted.Add(request);
        if (!LosesDeletions)
            Sent.RemoveAll(one => one.Id == request);
        return Task.CompletedTask;
    }

    public Task<bool> Share(ShareCard card)
    {
        Cards.Add(card);
        return Task.FromResult(Shares);
    }
}
