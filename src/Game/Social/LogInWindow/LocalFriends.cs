using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Stands in for a social network that this machine does not have: the friends are others who have logged in here, and
/// neighbours in the made-up world on it.
/// </summary>
public sealed class LocalFriends(World world, Services services, string? folder, OnlineSwitches switches) : IFriends
{
    private readonly SocialIdentity identity = new(folder);

    public Person? Me => identity.Person;

    // ---- Logging in ----

    /// <summary>Lets the player say who they are. Whoever is logged in already is not asked.</summary>
    /// <returns>Ends with null if the player changes their mind.</returns>
    public Task<Person?> ChooseAccount()
    {
        if (Me is not null)
            return Task.FromResult<Person?>(Me);

        // Not always the id of this device: whoever has returned to it plays with their own.
        var fetchedId = UserProfile.PlayerId is { Length: > 0 } known
            ? Task.FromResult(known)
            : services.Identity.Get();
        // The player takes a while to choose. If the id has not come by then, they are written down without it.
        var choice = new AccountChoice(world, () => fetchedId.IsCompletedSuccessfully ? fetchedId.Result : "");
        if (switches.ForcedLogin is { } preset)
            choice.Choose(preset);
        else
            choice.AskPlayer();
        return choice.Result;
    }

    public void LogIn(Person person) => identity.Save(person);

    public void LogOut() => identity.Save(newPerson: null);

    // ---- Friends, and what they send ----

    public Task<IReadOnlyList<Person>> GetFriends() =>
        Task.FromResult(Me is { } known ? world.People.FriendsOf(known.Id) : []);

    public Task<string?> GetPicture(string person) =>
        Task.FromResult(Me is { } known && known.Id == person ? known.Picture : world.People.PictureOf(person));

    public Task<IReadOnlyList<FriendRequest>> GetRequests() =>
        Task.FromResult(Me is { } known ? world.Requests.DeliverTo(known.Id) : []);

    public Task<IReadOnlyList<string>> Send(string kind, string message, IReadOnlyList<string> to) =>
        Task.FromResult(
            Me is { } known
                ? world.Requests.Send(known.Id, kind, message, to)
                : throw new RequestFailedException(Outcome.Refused, "nobody is logged in")
        );

    public Task Delete(string request)
    {
        world.Requests.Delete(request);
        return Task.CompletedTask;
    }

    public Task<bool> Share(ShareCard card) =>
        switches.SharingSucceeds is { } preset ? Task.FromResult(preset) : ShareWindow.Ask(card, folder);
}
