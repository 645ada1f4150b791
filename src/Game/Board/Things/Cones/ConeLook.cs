using System.Globalization;

namespace Pelloria.Game;

/// <summary>What a cone of ice cream looks like.</summary>
/// <param name="Shape">The number of its scoops, 1 to 4.</param>
/// <param name="Variation">What holds the scoops: 1 a wafer, 2 a glass, 3 and 4 a paper cup.</param>
public sealed record ConeLook(int Shape, int Variation)
{
    internal const int Shapes = 4;

    private const int Variations = 2;

    /// <summary>The ending of its pictures, such as "2_1". Numbers that no picture has begin anew.</summary>
    public string PictureEnding
    {
        get
        {
            var shape = Wrap(Shape, Shapes);
            var variation = Wrap(Variation, VariationsOf(shape));
            return string.Create(CultureInfo.InvariantCulture, $"{shape}_{variation}");
        }
    }

    /// <summary>Its picture among the goals of a level.</summary>
    public string Icon => "Delicious" + PictureEnding;

    /// <summary>Of 4, the number 5 is 1, and 6 is 2.</summary>
    private static int Wrap(int number, int count) => (Math.Max(number, 1) - 1) % count + 1;

    /// <summary>Only cones with two or three scoops come in paper cups.</summary>
    public static int VariationsOf(int shape) => shape is 2 or 3 ? 2 * Variations : Variations;
}
