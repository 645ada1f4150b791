using System.Globalization;

namespace Pelloria.Game;

/// <summary>What a cone of ice cream looks like.</summary>
/// <param name="Shape">1 to 4, which says how the cone is built.</param>
/// <param name="Variation">Its flavour, from 1 on.</param>
public sealed record ConeLook(int Shape, int Variation)
{
    private const int Shapes = 4,
        Variations = 2;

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

    /// <summary>The two wider shapes come in twice as many flavours.</summary>
    public static int VariationsOf(int shape) => shape is 2 or 3 ? 2 * Variations : Variations;
}
