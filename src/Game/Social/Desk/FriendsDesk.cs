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

    public Task<Person?> LogIn()
    {
        if (Me is { } known) return Task.FromResult<Person?>(known);
        // Known long before anybody has written a name.
        var player = services.Identity.Get();
        if (switches.LogsInAs is { } preset) return Task.FromResult<Person?>(Enter(preset, player));
        var end = new TaskCompletionSource<Person?>();
        LogInWindow.Open(world.People.Known(People.Nobody), chosen =>
        {
            try
            {
                end.SetResult(chosen is null ? null : Enter(chosen, player));
            }
            catch (Exception e) when (e is NotDoneException or IOException or UnauthorizedAccessException)
            {
                end.SetException(e);
            }
        });
        return end.Task;
    }

    /// <summary>Somebody who has played here keeps their number; all others get one.</summary>
    private Person Enter(Person chosen, Task<string> player)
    {
        me = chosen.Id.Length > 0 ? chosen : world.People.Add(chosen.Name, chosen.Picture, player.IsCompletedSuccessfully ? player.Result : "");
        if (FilePath is { } path) PrivateFiles.Write(path, JsonSerializer.Serialize(me));
        return me;
    }

    public void LogOut()
    {
        (me, isRead) = (null, true);
        if (FilePath is { } path) File.Delete(path);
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
