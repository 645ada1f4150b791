using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The lists of choices with percentages that many windows have: what something may bring, and which specials are in
/// it.
/// </summary>
public sealed partial class GameEditor
{
    /// <summary>Pictures of the specials that gifts and generators have, in the order of their lists.</summary>
    private static readonly string[] FiveSpecials =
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

    /// <summary>Shows a row for each surprise. Those that are on have a percentage, and some a count.</summary>
    private void SurpriseList(GuiArea view, SurpriseRow[] rows, ChanceList list, ref Vector2 offset) =>
        Scroll(view, new Vector2(286, rows.Length * RowHeight), ref offset, () =>
        {
            foreach (var (row, surprise) in rows.Index())
                ShowSurprise(row * RowHeight, surprise, list);
        });

    private void ShowSurprise(float y, SurpriseRow surprise, ChanceList list)
    {
        if (surprise.Picture.Length > 0)
            Pictures(110, y, surprise.Picture);
        if (!Toggle(0, y, 108, list.On(this), surprise.Id, surprise.Text))
            return;
        Label(133, y, 30, "Prob");
        Field(162, y, 28, list.Weights(this), surprise.Id, 3);
        if (surprise.Count.Length == 0)
            return;
        Label(200, y, 40, "Count");
        var count = SurpriseCount(surprise.Count) ?? NotSet;
        if (Field(240, y, 28, ref count, 3))
            SurpriseCounts[surprise.Count] = count;
    }

    /// <summary>Shows a picture for each special, and the percentages of those that are on.</summary>
    private void SpecialToggles(float x, float y, string[] pictures, ChanceList list)
    {
        for (var i = 0; i < pictures.Length; i++)
            if (Toggle(x + i * 85, y, 40, list.On(this), i, "", pictures[i]))
                Field(x + i * 85 + 44, y, 32, list.Weights(this), i, 100);
    }
}
