using System.Globalization;

namespace Pelloria.Game;

/// <summary>What a level says of the <see cref="Doughnuts"/> of one colour.</summary>
/// <param name="Percent">How likely one comes out of a box.</param>
/// <param name="Worth">How many sweets it counts for.</param>
public sealed record DoughnutColour(int Colour, float Percent, int Worth)
{
    /// <summary>Boards that tests write as text have them as "2:50:5".</summary>
    public static DoughnutColour Parse(string text)
    {
        var parts = text.Split(':');
        return new DoughnutColour(
            Colour: int.Parse(parts[0], CultureInfo.InvariantCulture),
            Percent: float.Parse(parts[1], CultureInfo.InvariantCulture),
            Worth: int.Parse(parts[2], CultureInfo.InvariantCulture)
        );
    }

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{Colour}:{Percent}:{Worth}");
}
