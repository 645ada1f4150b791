namespace Pelloria.Desktop;

/// <summary>
/// The sizes in which pictures and letters are drawn, so that few drawings serve all. There are eight between one size
/// and twice that: a scale of 1 is step 0, one of 2 is step 8, and one of 0.5 is step -8.
/// </summary>
internal static class SizeSteps
{
    /// <summary>A drawing in the next larger step is shrunk by less than a tenth.</summary>
    internal const int PerDoubling = 8;

    /// <summary>
    /// A part of a step. What is larger than a step by less than this is drawn in that size all the same: one more
    /// drawing would look no better.
    /// </summary>
    private const float Tolerance = 0.05f;

    /// <summary>The smallest step that is large enough for a scale.</summary>
    internal static int StepOf(float scale) => (int)MathF.Ceiling(MathF.Log2(scale) * PerDoubling - Tolerance);

    internal static float ScaleOf(int step) => MathF.Pow(2, step / (float)PerDoubling);
}
