using static Pelloria.Game.EditorControls;

namespace Pelloria.Game;

/// <summary>
/// The right half of the editor's windows for attacks: sweets that hurt the boss, and what rockets take from him.
/// </summary>
internal static class BossDamageRows
{
    /// <summary>Where the rows begin in the window, and where their damage stands.</summary>
    private const float Left = 310,
        DamageX = 400;

    /// <summary>What each of them takes from the boss.</summary>
    private static readonly string DamageOfSweet = TypedText.Text(BossSweets.HitsPerSweet),
        DamageOfSmallRocket = TypedText.Text(Bears.DamageOfSmall),
        DamageOfLargeRocket = TypedText.Text(Bears.Damage);

    /// <param name="hasColours">Whether sweets hurt this boss.</param>
    /// <param name="colours">One for any colour, which is not shown, then one for each.</param>
    internal static void Draw(EditorLevel level, ref bool hasColours, List<DamagingColour> colours)
    {
        if (Toggle(Left, 0, "Boss Health Reduce Count", ref hasColours, width: 165))
            for (var i = 1; i < colours.Count; i++)
            {
                var colour = colours[i];
                DrawRow(5 + i * RowHeight, ColourNames.Of(i), ref colour.IsOn, ref colour.Damage, DamageOfSweet);
            }

        // Designers know small and large rockets by their sizes in cells.
        DrawRow(210, "2 x 2", ref level.HasSmallRocketDamage, ref level.SmallRocketDamage, DamageOfSmallRocket);
        DrawRow(235, "3 x 3", ref level.HasLargeRocketDamage, ref level.LargeRocketDamage, DamageOfLargeRocket);
    }

    /// <summary>
    /// The damage can't be typed: a row that is switched on gets the usual number. The game reads only which sweets are
    /// on.
    /// </summary>
    private static void DrawRow(float y, string text, ref bool isOn, ref string damage, string defaultDamage)
    {
        var wasOn = isOn;
        if (!Toggle(Left, y, text, ref isOn, width: 85))
            return;
        if (!wasOn)
            damage = defaultDamage;
        Label(DamageX, y, damage, width: 30);
    }
}
