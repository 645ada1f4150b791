namespace Pelloria.Desktop;

/// <summary>
/// The size in which the letters of a text are drawn. It follows the size in which they are seen, but not every moment
/// of a movement: each size costs drawings of its own.
/// </summary>
internal sealed class LetterSize
{
    /// <summary>So many frames in a row have to need another size.</summary>
    private const int PatienceFrames = 8;

    /// <summary>One of the <see cref="SizeSteps"/>; none before the first drawing.</summary>
    private int? step;

    /// <summary>Another one that has been needed lately, and for how many frames in a row.</summary>
    private int otherStep;
    private int frames;

    /// <summary>Called in each frame.</summary>
    /// <param name="pixels">The font size in which the letters are seen.</param>
    /// <returns>The step in which to draw them.</returns>
    internal int Follow(float pixels)
    {
        var needed = GlyphStore.StepOf(pixels);
        if (needed == step)
        {
            frames = 0;
            return needed;
        }

        frames = needed == otherStep ? frames + 1 : 1;
        otherStep = needed;
        var isFarTooSmall = needed - step >= SizeSteps.PerDoubling;
        if (step is null || isFarTooSmall || frames >= PatienceFrames)
            step = needed;
        return step.Value;
    }
}
