using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Asks the player once who they are, for a login to the friends' network. The network is a made-up world on this
/// machine, which knows everybody who has logged in here.
/// </summary>
/// <param name="playerId">Gives the id in the cloud of whoever plays here; empty as long as it is not known.</param>
internal sealed class AccountChoice(World world, Func<string> playerId)
{
    private readonly TaskCompletionSource<Person?> result = new();

    /// <summary>Ends with null if the player changes their mind.</summary>
    internal Task<Person?> Result => result.Task;

    internal void AskPlayer() =>
        AskWorld(
            "look who has played here",
            () => world.People.Known(People.Nobody),
            known => LogInWindow.Open(known, HandleAnswer),
            failure: "nobody can say who has played here"
        );

    private void HandleAnswer(Person? chosen, LoginClaim claim)
    {
        FacebookManager.Instance.LatestLogin.Claim = claim;
        Choose(chosen);
    }

    /// <param name="chosen">Somebody new has no id yet. Null if the player has changed their mind.</param>
    internal void Choose(Person? chosen)
    {
        if (chosen is { Id: "" })
            WriteDown(chosen);
        else
            result.SetResult(chosen);
    }

    /// <summary>Writes down a new person, who gets an id by that.</summary>
    private void WriteDown(Person newPerson)
    {
        // Their level is read from the row of whoever plays here. Somebody else begins anew, and has no row yet.
        var isPresentPlayer = NextPlayerChoice.IsGuest || SocialLogin.CanCurrentPlayerAddAccount;
        var rowId = isPresentPlayer ? playerId() : "";
        // The player has said who they are, and can't play on until the login is through.
        CurrentLogin.ShowWait();
        AskWorld(
            "write down a new name",
            () => world.People.Add(newPerson.Name, newPerson.Picture, rowId),
            result.SetResult,
            failure: "the name could not be written down"
        );
    }

    /// <summary>Asks the world beside the game: another program may hold its file for seconds.</summary>
    private void AskWorld<T>(string what, Func<T> question, Action<T> take, string failure)
        where T : class =>
        Online.Send(
            what,
            _ => Task.FromResult(question()),
            answer =>
            {
                if (answer.Value is { } value)
                    take(value);
                else
                    result.SetException(new RequestFailedException(answer.Outcome, failure));
            }
        );
}
