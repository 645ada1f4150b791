using Pelloria.Platform;

namespace Pelloria.Game.Tests.Social;

/// <summary>A social network that says what a test wants.</summary>
internal sealed class StubFriends : IFriends
{
    public Person? Me { get; set; } = new("100", "Ann Example", "neighbour-1");

    public List<Person> All { get; } = [];

    public List<FriendRequest> Sent { get; } = [];

    public List<string> Deleted { get; } = [];

    public List<string> Pictures { get; } = [];

    /// <summary>Nothing is really deleted.</summary>
    public bool LosesDeletions { get; set; }

    /// <summary>Hears to whom something is sent.</summary>
    public Action<IReadOnlyList<string>>? Asked { get; set; }

    /// <summary>What was to be shared.</summary>
    public List<ShareCard> Cards { get; } = [];

    public bool Shares { get; set; } = true;

    public Task<Person?> ChooseAccount() => Task.FromResult(Me);

    public void LogIn(Person person) => Me = person;

    public void LogOut() => Me = null;

    public Task<IReadOnlyList<Person>> Friends() => Task.FromResult<IReadOnlyList<Person>>([.. All]);

    public Task<string?> Picture(string person)
    {
        Pictures.Add(person);
        return Task.FromResult((Me?.Id == person ? Me : All.Find(one => one.Id == person))?.Picture);
    }

    public Task<IReadOnlyList<FriendRequest>> Requests() => Task.FromResult<IReadOnlyList<FriendRequest>>([.. Sent]);

    public Task<IReadOnlyList<string>> Send(string data, string message, IReadOnlyList<string> to)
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
