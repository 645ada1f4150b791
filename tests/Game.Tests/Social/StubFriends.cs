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
    public List<Person> PlayersFriends { get; } = [];

    /// <summary>Requests that friends have sent to the player.</summary>
    public List<FriendRequest> ReceivedRequests { get; } = [];

    /// <summary>Ids of requests that the game has deleted.</summary>
    public List<string> DeletedRequests { get; } = [];

    /// <summary>Ids of those whose pictures the game has asked for.</summary>
    public List<string> AskedPictures { get; } = [];

    /// <summary>The network forgets what was deleted, so that requests come again.</summary>
    public bool LosesDeletions { get; set; }

    /// <summary>Called with the ids of those to whom the game sends a request.</summary>
    public Action<IReadOnlyList<string>>? OnRequestSent { get; set; }

    /// <summary>What the game has shared, or tried to.</summary>
    public List<ShareCard> SharedCards { get; } = [];

    /// <summary>Whether the player really shares the card that the game offers them to share.</summary>
    public bool PlayerShares { get; set; } = true;

    public Task<Person?> ChooseAccount() => Task.FromResult(Me);

    public void LogIn(Person person) => Me = person;

    public void LogOut() => Me = null;

    public Task<IReadOnlyList<Person>> GetFriends() => Task.FromResult<IReadOnlyList<Person>>([.. PlayersFriends]);

    public Task<string?> GetPicture(string person)
    {
        AskedPictures.Add(person);
        var owner = Me?.Id == person ? Me : PlayersFriends.Find(one => one.Id == person);
        return Task.FromResult(owner?.Picture);
    }

    public Task<IReadOnlyList<FriendRequest>> GetRequests() =>
        Task.FromResult<IReadOnlyList<FriendRequest>>([.. ReceivedRequests]);

    public Task<IReadOnlyList<string>> Send(string kind, string message, IReadOnlyList<string> to)
    {
        OnRequestSent?.Invoke(to);
        return Task.FromResult(to);
    }

    public Task Delete(string request)
    {
        DeletedRequests.Add(request);
        if (!LosesDeletions)
            ReceivedRequests.RemoveAll(one => one.Id == request);
        return Task.CompletedTask;
    }

    public Task<bool> Share(ShareCard card)
    {
        SharedCards.Add(card);
        return Task.FromResult(PlayerShares);
    }
}
