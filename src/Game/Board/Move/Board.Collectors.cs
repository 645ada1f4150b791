using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Jars and other collectors wait for sweets of their colour. Their need falls as soon as a sweet is cleared
/// (<see cref="CollectorShare"/>); the number that players see falls when a small copy of the sweet has landed.
/// </summary>
public partial class Board
{
    /// <summary>
    /// The hidden text below a collector with the number of sweets that it still needs. Written boards use this name.
    /// </summary>
    internal const string Need = "hide";

    /// <summary>The part that shows this number. It is taken away when the collector is full.</summary>
    internal const string Number = "main";

    /// <summary>Lets a small copy fly into a collector.</summary>
    internal static void SendInto(SceneObject copy, Vector3 place, float scale, float time, float delay, Action land)
    {
        copy.DoScale(scale, time).SetDelay(delay).SetEase(Ease.Linear);
        copy.DoMove(place, time).SetDelay(delay).SetEase(Ease.Linear).OnComplete(land);
    }
}
