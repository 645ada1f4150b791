using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Asks the player once who they are in the made-up world on this machine.</summary>
/// <param name="playerId">Gives the id in the cloud of whoever plays here.</param>
internal sealed class AccountChoice(World world, Task<string> playerId)
{
    private readonly TaskCompletionSource<Person?> result = new();

    /// <summary>Ends with null if the player changes their mind.</summary>
    internal Task<Person?> Result => result.Task;

    /// <summary>The world is read beside the game: another program may hold its file for seconds.</summary>
    internal void AskPlayer() =>
        Online.Ask(
            "look who has played here",
            _ => Task.FromResult(world.People.Known(People.Nobody)),
            answer =>
            {
                if (answer.Value is { } known)
                    LogInWindow.Open(known, Choose);
                else
                    result.SetException(new NotDoneException(answer.Outcome, "nobody can say who has played here"));
            }
        );

    /// <param name="chosen">Null if the player has changed their mind.</param>
    internal void Choose(Person? chosen)
    {
        if (chosen is { Id.Length: 0 } newPerson)
            WriteDown(newPerson);
        else
            result.SetResult(chosen);
    }

    /// <summary>Writes down a new person, who gets an id by that.</summary>
    private void WriteDown(Person newPerson)
    {
        // Who begins anew has no row in the cloud yet: the one here belongs to whoever leaves.
        var isPresentPlayer = NextPlayers.IsGuest || !SocialLogin.IsNewAccountOfSomebodyElse;
        var rowId = isPresentPlayer && playerId.IsCompletedSuccessfully ? playerId.Result : "";
        CurrentLogin.Wait();
        Online.Ask(
            "write down a new name",
            _ => Task.FromResult(world.People.Add(newPerson.Name, newPerson.Picture, rowId)),
            answer =>
            {
                if (answer.Value is { } added)
                    result.SetResult(added);
                else
                    result.SetException(new NotDoneException(answer.Outcome, "the name could not be written down"));
            }
        );
    }
}
