using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What was handed to events that cannot be played yet. The developer panel shows it.</summary>
public sealed class EventsToCome : StageService
{
    private const int Kept = 20;

    private readonly Queue<string> handed = new();

    public static IReadOnlyCollection<string> Handed => Stage.Current.Service<EventsToCome>().handed;

    public static void Note(string what)
    {
        var all = Stage.Current.Service<EventsToCome>().handed;
        if (all.Count == Kept) all.Dequeue();
        all.Enqueue(what);
    }
}
