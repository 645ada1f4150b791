using System.Runtime.CompilerServices;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// How a sweet becomes a thing: each file of this room has the makers of its thing, which level reader, refill, surprises
/// and board cases call.
/// </summary>
public partial class GamePlay
{
    /// <summary>Given for a count that the level's lists decide.</summary>
    public const string CountFromLevel = "-1";

    /// <summary>Until a maker is written the sweet stays what it is, and the log says so.</summary>
    private static void NotMadeYet([CallerMemberName] string maker = "") =>
        Log.WarnOnce($"Some things are plain sweets: the board has no {maker} yet");
}
