using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.EditorControls;

namespace Pelloria.Game;

/// <summary>
/// A list in a window of the level editor: what something may bring, such as a mystery. Rows that are on have a
/// percentage, and some also a count.
/// </summary>
/// <param name="chances">The chance of each surprise, by the ids of the rows.</param>
internal sealed class SurpriseList(
    EditorLevel level,
    SurpriseRow[] rows,
    IReadOnlyList<ChanceSettings> chances,
    GuiArea view
)
{
    private const float ListWidth = 286;

    /// <summary>How far it is scrolled.</summary>
    private Vector2 offset;

    internal void Draw() => Scroll(view, new Vector2(ListWidth, rows.Length * RowHeight), ref offset, () =>
        {
            foreach (var (i, row) in rows.Index())
                DrawRow(i * RowHeight, row, chances[row.Id]);
        });

    private void DrawRow(float y, SurpriseRow row, ChanceSettings chance)
    {
        const float pictureLeft = 110,
            percentageLeft = 133;
        if (row.Picture.Length > 0)
            PictureStack(pictureLeft, y, row.Picture);
        if (!Toggle(0, y, row.Text, ref chance.IsOn, width: pictureLeft - 2))
            return;
        LabelledField(percentageLeft, y, "Prob", labelWidth: 29, ref chance.Percentage, width: 28, maxLength: 3);
        if (row.CountElement.Length > 0)
            CountField(y, row.CountElement);
    }

    /// <param name="element">The element of the level's file that has the count.</param>
    private void CountField(float y, string element)
    {
        const float left = 200,
            labelWidth = 40;
        var count = level.SurpriseCount(element) ?? EditorLevel.NotSet;
        Label(left, y, "Count", labelWidth);
        if (Field(left + labelWidth, y, ref count, width: 28, maxLength: 3))
            level.SurpriseCounts[element] = count;
    }
}
