using System.Text.Json;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>The social network of the world. Who a player is there is kept in their own folder.</summary>
public sealed class FriendsDesk(World world, Services services, string? folder, OnlineSwitches switches) : IFriends
{
    internal const string FileName = "social.json";

    private Person? me;
    private bool isRead;

    private string? FilePath => folder is null ? null : Path.Combine(folder, FileName);

    public Person? Me
    {
        get
        {
            if (isRead) return me;
            isRead = true;
            return me = Read();
        }
    }

    /// <summary>The world is asked beside the game: another program may hold its file for seconds.</summary>
    public Task<Person?> ChooseAccount()
    {
        if (Me is { } me) return Task.FromResult<Person?>(me);
        // Known long before anybody has written a name. Whoever has returned to this device plays with another id than its own.
        var player = UserProfile.PlayerId is { Length: > 0 } known ? Task.FromResult(known) : services.Identity.Get();
        var end = new TaskCompletionSource<Person?>();
        if (switches.LogsInAs is { } preset) Number(preset, player, end);
        else Online.Ask("look who has played here", _ => Task.FromResult(world.People.Known(People.Nobody)), answer =>
        {
            if (answer.Value is { } all) LogInWindow.Open(all, chosen => Number(chosen, player, end));
            else end.SetException(new NotDoneException(answer.Outcome, "nobody can say who has played here"));
        });
        return end.Task;
    }

    /// <summary>Somebody who has played here keeps their number; all others get one.</summary>
    private void Number(Person? chosen, Task<string> player, TaskCompletionSource<Person?> end)
    {
        if (chosen is null or { Id.Length: > 0 }) end.SetResult(chosen);
        else
        {
            // Who begins anew has no row yet: the one here belongs to whoever leaves.
            var goesOn = NextPlayers.IsGuest || !CloudGateway.IsSomebodyElse;
            var row = goesOn && player.IsCompletedSuccessfully ? player.Result : "";
            CloudGateway.Instance.WaitForLogin();
            Online.Ask("write down a new name", _ => Task.FromResult(world.People.Add(chosen.Name, chosen.Picture, row)), answer =>
            {
                if (answer.Value is { } added) end.SetResult(added);
                else end.SetException(new NotDoneException(answer.Outcome, "the name could not be written down"));
            });
        }
    }

    public void LogIn(Person person) => Keep(person);

    public void LogOut() => Keep(null);

    /// <summary>Saved together with all else that changes in this frame: on disk, too, players change hands wholly or not at all.</summary>
    private void Keep(Person? person)
    {
        (me, isRead) = (person, true);
        PlayerFiles.Current.Save(FileName, () => file => JsonSerializer.Serialize(file, person));
    }

    public Task<IReadOnlyList<Person>> Friends() => Task.FromResult(Me is { } known ? world.People.FriendsOf(known.Id) : []);

    public Task<string?> Picture(string person) => Task.FromResult(Me is { } known && known.Id == person ? known.Picture : world.People.PictureOf(person));

    public Task<IReadOnlyList<FriendRequest>> Requests() => Task.FromResult(Me is { } known ? world.People.RequestsTo(known.Id) : []);

    public Task<IReadOnlyList<string>> Send(string data, string message, IReadOnlyList<string> to) =>
        Task.FromResult(Me is { } known ? world.People.Send(known.Id, data, message, to) : throw new NotDoneException(Outcome.Refused, "nobody is logged in"));

    public Task Delete(string request)
    {
        world.People.Delete(request);
        return Task.CompletedTask;
    }

    public Task<bool> Share(ShareCard card) => switches.Shares is { } preset ? Task.FromResult(preset) : ShareWindow.Ask(card, folder);

    private Person? Read()
    {
        if (FilePath is not { } path || !File.Exists(path)) return null;
        try
        {
            return JsonSerializer.Deserialize<Person>(File.ReadAllText(path)) is { Id.Length: > 0, Name.Length: > 0 } stored ? stored : null;
        }
        catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Warn($"{FileName} cannot be read: {e.Message}");
            return null;
        }
    }
}
