using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The lists of chances that many windows have: what something may bring, and which specials are in it. Those that are
/// on have a percentage.
/// </summary>
public sealed partial class GameEditor
{
    /// <summary>Pictures of the specials that gifts and generators have, in the order of their lists.</summary>
    private static readonly string[] SpecialPictures =
    [
        "Candy_6_Stripe_Up",
        "Candy_6_Stripe_Side",
        "Candy_6_Wrapper",
        "butterflyMain",
        "Candy_6_SqM",
    ];

    /// <summary>How far the lists at the left and at the right of the open window are scrolled.</summary>
    private Vector2 leftScroll,
        rightScroll;

    /// <summary>Shows a row for each surprise. Some also have a count.</summary>
    private void SurpriseList(GuiArea view, SurpriseRow[] rows, ChanceList list, ref Vector2 offset) =>
        Scroll(view, new Vector2(286, rows.Length * RowHeight), ref offset, () =>
        {
            foreach (var (i, row) in rows.Index())
                ShowSurprise(i * RowHeight, row, list.ChancesOf(this)[row.Id]);
        });

    private void ShowSurprise(float y, SurpriseRow row, ChanceSettings chance)
    {
        const float picture = 110,
            percentage = 133,
            count = 200;
        if (row.Picture.Length > 0)
            Pictures(picture, y, row.Picture);
        if (!Toggle(0, y, row.Text, ref chance.IsOn, width: picture - 2))
            return;
        LabelledField(percentage, y, "Prob", labelWidth: 29, ref chance.Percentage, width: 28, most: 3);
        if (row.Count.Length == 0)
            return;
        Label(count, y, "Count", width: 40);
        var text = SurpriseCount(row.Count) ?? NotSet;
        if (Field(count + 40, y, ref text, width: 28, most: 3))
            SurpriseCounts[row.Count] = text;
    }

    /// <summary>Shows a picture for each special, and the percentages of those that are on.</summary>
    private void SpecialToggles(float x, float y, ChanceList list)
    {
        const float step = 85,
            toggleWidth = 40;
        foreach (var (chance, picture) in list.ChancesOf(this).Zip(SpecialPictures))
        {
            if (Toggle(x, y, "", ref chance.IsOn, toggleWidth, picture))
                Field(x + toggleWidth + 4, y, ref chance.Percentage, width: 32);
            x += step;
        }
    }
}
