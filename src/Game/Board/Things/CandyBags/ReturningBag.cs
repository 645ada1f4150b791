using System.Globalization;

namespace Pelloria.Game;

/// <summary>A candy bag that has left the board and comes back, see <see cref="ReturningCandyBags"/>.</summary>
/// <param name="Id">Its id among what enters from the top, which tells its colour.</param>
/// <param name="Health">Hits that it still takes.</param>
public sealed record ReturningBag(int Id, int Health)
{
    /// <summary>Written boards have such bags as "72:2": the id, and the health.</summary>
    public static ReturningBag Parse(string text)
    {
        var parts = text.Split(':');
        return new ReturningBag(
            Id: int.Parse(parts[0], CultureInfo.InvariantCulture),
            Health: int.Parse(parts[1], CultureInfo.InvariantCulture)
        );
    }

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{Id}:{Health}");
}
