namespace Pelloria.Engine;

/// <summary>
/// Draws and shuffles. All that decides something in play comes from one source, so that a test can repeat a board.
/// </summary>
public static class Chance
{
    /// <summary>From <paramref name="from"/> up to, but without, <paramref name="to"/>.</summary>
    public static int Range(int from, int to) => to <= from ? from : Stage.Current.Random.Next(from, to);

    /// <summary>The same for what is only seen: play goes on equally with it and without.</summary>
    public static int CosmeticRange(int from, int to) => Stage.Current.CosmeticRandom.Next(from, to);

    /// <summary>Any decimal between the two.</summary>
    public static float Range(float from, float to) => from + (to - from) * Value;

    /// <summary>0 to 1.</summary>
    public static float Value => Stage.Current.Random.NextSingle();

    public static T Pick<T>(IReadOnlyList<T> list) => list[Range(0, list.Count)];

    public static void Shuffle<T>(IList<T> list)
    {
        for (var i = list.Count - 1; i > 0; i--)
        {
            var j = Range(0, i + 1);
            (list[i], list[j]) = (list[j], list[i]);
        }
    }
}
