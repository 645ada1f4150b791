namespace Pelloria.Game;

/// <summary>
/// Percentages with which chance chooses among things. A level may leave some of them open: these share equally what
/// the others leave of 100.
/// </summary>
public static class Shares
{
    /// <summary>Stands in a list for a percentage that is open.</summary>
    public const float Open = -1;

    /// <summary>Puts a number in place of each <see cref="Open"/>.</summary>
    internal static void Complete(List<float> shares)
    {
        var given = shares.Where(share => share != Open).Sum();
        var openCount = shares.Count(share => share == Open);
        for (var i = 0; i < shares.Count; i++)
            if (shares[i] == Open)
                shares[i] = (100 - given) / openCount;
    }
}
