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

    /// <summary>Who is logged in. Holds once <see cref="isLoaded"/> is true.</summary>
    private Person? me;

    /// <summary>The file has been read, or written.</summary>
    private bool isLoaded;

    private string? FilePath => folder is null ? null : Path.Combine(folder, FileName);

    public Person? Me
    {
        get
        {
            if (!isLoaded)
                (me, isLoaded) = (Read(), true);
            return me;
        }
    }

    // ---- Logging in ----

    /// <summary>Lets the player say who they are. Whoever is logged in already is not asked.</summary>
    /// <returns>Ends with null if the player changes their mind.</returns>
    public Task<Person?> ChooseAccount()
    {
        if (Me is not null)
            return Task.FromResult<Person?>(Me);

        // Not always the id of this device: whoever has returned to it plays with their own.
        var playerId = UserProfile.PlayerId is { Length: > 0 } known ? Task.FromResult(known) : services.Identity.Get();
        var choice = new TaskCompletionSource<Person?>();
        if (switches.LogsInAs is { } preset)
            EndChoice(choice, preset, playerId);
        else
            AskPlayer(choice, playerId);
        return choice.Task;
    }

    /// <summary>The world is read beside the game: another program may hold its file for seconds.</summary>
    private void AskPlayer(TaskCompletionSource<Person?> choice, Task<string> playerId) =>
        Online.Ask(
            "look who has played here",
            _ => Task.FromResult(world.People.Known(People.Nobody)),
            answer =>
            {
                if (answer.Value is { } all)
                    LogInWindow.Open(all, chosen => EndChoice(choice, chosen, playerId));
                else
                    choice.SetException(new NotDoneException(answer.Outcome, "nobody can say who has played here"));
            }
        );

    /// <param name="chosen">Null if the player has changed their mind.</param>
    /// <param name="playerId">Gives the id in the cloud of whoever plays here.</param>
    private void EndChoice(TaskCompletionSource<Person?> choice, Person? chosen, Task<string> playerId)
    {
        if (chosen is { Id.Length: 0 } newPerson)
            WriteDown(newPerson, choice, playerId);
        else
            choice.SetResult(chosen);
    }

    /// <summary>Writes down a new person, who gets an id by that, and ends the choice with them.</summary>
    private void WriteDown(Person newPerson, TaskCompletionSource<Person?> choice, Task<string> playerId)
    {
        // Who begins anew has no row in the cloud yet: the one here belongs to whoever leaves.
        var isPresentPlayer = NextPlayers.IsGuest || !SocialLogin.IsLoginOfAnother;
        var rowId = isPresentPlayer && playerId.IsCompletedSuccessfully ? playerId.Result : "";
        CurrentLogin.Wait();
        Online.Ask(
            "write down a new name",
            _ => Task.FromResult(world.People.Add(newPerson.Name, newPerson.Picture, rowId)),
            answer =>
            {
                if (answer.Value is { } added)
                    choice.SetResult(added);
                else
                    choice.SetException(new NotDoneException(answer.Outcome, "the name could not be written down"));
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
        (me, isLoaded) = (person, true);
        PlayerFiles.Current.Save(FileName, () => file => JsonSerializer.Serialize(file, person));
    }

    /// <returns>Null if nobody is logged in, or if the file says nothing of use.</returns>
    private Person? Read()
    {
        if (FilePath is not { } path || !File.Exists(path))
            return null;
        try
        {
            var stored = JsonSerializer.Deserialize<Person>(File.ReadAllText(path));
            return stored is { Id.Length: > 0, Name.Length: > 0 } ? stored : null;
        }
        catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Warn($"{FileName} cannot be read: {e.Message}");
            return null;
        }
    }

    // ---- Friends, and what they send ----

    public Task<IReadOnlyList<Person>> Friends() =>
        Task.FromResult(Me is { } known ? world.People.FriendsOf(known.Id) : []);

    public Task<string?> Picture(string person) =>
        Task.FromResult(Me is { } known && known.Id == person ? known.Picture : world.People.PictureOf(person));

    public Task<IReadOnlyList<FriendRequest>> Requests() =>
        Task.FromResult(Me is { } known ? world.Requests.To(known.Id) : []);

    public Task<IReadOnlyList<string>> Send(string kind, string message, IReadOnlyList<string> to) =>
        Task.FromResult(
            Me is { } known
                ? world.Requests.Send(known.Id, kind, message, to)
                : throw new NotDoneException(Outcome.Refused, "nobody is logged in")
        );

    public Task Delete(string request)
    {
        world.Requests.Delete(request);
        return Task.CompletedTask;
    }

    public Task<bool> Share(ShareCard card) =>
        switches.Shares is { } preset ? Task.FromResult(preset) : ShareWindow.Ask(card, folder);
}
