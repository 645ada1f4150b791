using System.Text.Json;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Stands in for a social network that this machine does not have: the friends are neighbours in the made-up world on
/// it. Who the player is among them is kept in the player's own folder.
/// </summary>
public sealed class FriendsDesk(World world, Services services, string? folder, OnlineSwitches switches) : IFriends
{
    internal const string FileName = "social.json";

    private Person? me;

    /// <summary>The file has been read, or written: <see cref="me"/> holds.</summary>
    private bool isKnown;

    private string? FilePath => folder is null ? null : Path.Combine(folder, FileName);

    public Person? Me
    {
        get
        {
            if (isKnown)
                return me;
            isKnown = true;
            return me = Read();
        }
    }

    /// <summary>Lets the player say who they are. Whoever is logged in already is not asked.</summary>
    /// <returns>Ends with null if the player changes their mind.</returns>
    public Task<Person?> ChooseAccount()
    {
        if (Me is { } me)
            return Task.FromResult<Person?>(me);
        // Not always the id of this device: whoever has returned to it plays with their own.
        var player = UserProfile.PlayerId is { Length: > 0 } known ? Task.FromResult(known) : services.Identity.Get();
        var end = new TaskCompletionSource<Person?>();
        if (switches.LogsInAs is { } preset)
            Finish(preset, player, end);
        else
            AskPlayer(player, end);
        return end.Task;
    }

    /// <summary>The world is read beside the game: another program may hold its file for seconds.</summary>
    private void AskPlayer(Task<string> player, TaskCompletionSource<Person?> end) =>
        Online.Ask(
            "look who has played here",
            _ => Task.FromResult(world.People.Known(People.Nobody)),
            answer =>
            {
                if (answer.Value is { } all)
                    LogInWindow.Open(all, chosen => Finish(chosen, player, end));
                else
                    end.SetException(new NotDoneException(answer.Outcome, "nobody can say who has played here"));
            }
        );

    /// <summary>Ends the choice. A new person is written down first, and gets an id by that.</summary>
    /// <param name="player">Gives the id of whoever plays here in the cloud.</param>
    private void Finish(Person? chosen, Task<string> player, TaskCompletionSource<Person?> end)
    {
        var isNew = chosen is { Id.Length: 0 };
        if (!isNew)
        {
            end.SetResult(chosen);
            return;
        }

        // Who begins anew has no row in the cloud yet: the one here belongs to whoever leaves.
        var goesOn = NextPlayers.IsGuest || !CloudGateway.IsSomebodyElse;
        var row = goesOn && player.IsCompletedSuccessfully ? player.Result : "";
        CloudGateway.Instance.WaitForLogin();
        Online.Ask(
            "write down a new name",
            _ => Task.FromResult(world.People.Add(chosen!.Name, chosen.Picture, row)),
            answer =>
            {
                if (answer.Value is { } added)
                    end.SetResult(added);
                else
                    end.SetException(new NotDoneException(answer.Outcome, "the name could not be written down"));
            }
        );
    }

    public void LogIn(Person person) => Keep(person);

    public void LogOut() => Keep(null);

    /// <summary>
    /// Saves who is logged in, together with all else that changes in this frame: on disk, too, the device changes
    /// hands wholly or not at all.
    /// </summary>
    private void Keep(Person? person)
    {
        (me, isKnown) = (person, true);
        PlayerFiles.Current.Save(FileName, () => file => JsonSerializer.Serialize(file, person));
    }

    public Task<IReadOnlyList<Person>> Friends() =>
        Task.FromResult(Me is { } known ? world.People.FriendsOf(known.Id) : []);

    public Task<string?> Picture(string person) =>
        Task.FromResult(Me is { } known && known.Id == person ? known.Picture : world.People.PictureOf(person));

    public Task<IReadOnlyList<FriendRequest>> Requests() =>
        Task.FromResult(Me is { } known ? world.People.RequestsTo(known.Id) : []);

    public Task<IReadOnlyList<string>> Send(string data, string message, IReadOnlyList<string> to) =>
        Task.FromResult(
            Me is { } known
                ? world.People.Send(known.Id, data, message, to)
                : throw new NotDoneException(Outcome.Refused, "nobody is logged in")
        );

    public Task Delete(string request)
    {
        world.People.Delete(request);
        return Task.CompletedTask;
    }

    public Task<bool> Share(ShareCard card) =>
        switches.Shares is { } preset ? Task.FromResult(preset) : ShareWindow.Ask(card, folder);

    private Person? Read()
    {
        if (FilePath is not { } path || !File.Exists(path))
            return null;
        try
        {
            return
                JsonSerializer.Deserialize<Person>(File.ReadAllText(path))
                    is { Id.Length: > 0, Name.Length: > 0 } stored
                ? stored
                : null;
        }
        catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Warn($"{FileName} cannot be read: {e.Message}");
            return null;
        }
    }
}
