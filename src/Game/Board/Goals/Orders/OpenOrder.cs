namespace Pelloria.Game;

/// <summary>Something that the player still has to collect or make.</summary>
/// <param name="id">From <see cref="OrderId"/>.</param>
public sealed class OpenOrder(int id, int wanted)
{
    public int Id { get; } = id;

    /// <summary>How many the level asks for. Some things can become more as it is played, and all have to go.</summary>
    public int Wanted { get; internal set; } = wanted;

    public Order Definition => Order.All[Id];

    /// <summary>How many are still to come: 0 or less if that is enough.</summary>
    internal int CountLeft(Board board) => Wanted - Definition.TallyOn(board).Count;
}
