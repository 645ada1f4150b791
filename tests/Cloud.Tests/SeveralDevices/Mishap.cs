using Pelloria.Platform;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>One write of the game that the cloud refuses.</summary>
internal sealed class Mishap
{
    /// <summary>How many writes are still to come, with the one that is refused.</summary>
    private int left;

    internal bool HasCome => left <= 0;

    /// <summary>From now on this stands between the game and the tables, until a test puts those back.</summary>
    /// <param name="write">1 for the very next write, 2 for the one after it, and so on.</param>
    internal static Mishap At(int write)
    {
        var mishap = new Mishap { left = write };
        InterceptedTables.Begin(request =>
        {
            if (request.IsWrite && Interlocked.Decrement(ref mishap.left) == 0)
                throw new RequestFailedException(Outcome.Refused, "a mishap");
            return request.PassOn();
        });
        return mishap;
    }
}
