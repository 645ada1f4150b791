using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Places the marks of the three stars on the bar that fills with the score.</summary>
internal static class StarMarks
{
    // The bar, as the template of the level's screen places it.
    private const float BarWidth = 177,
        BarLeft = -87,
        MarkHeight = -2.5f;

    /// <param name="percents">For each star, how much of the bar is filled when its mark is reached.</param>
    internal static void Place(SceneObject? starPanel, IReadOnlyList<float> percents)
    {
        foreach (var (star, percent) in percents.Index())
        {
            var mark = starPanel == null ? null : starPanel.Find($"star-panel-{star + 1}");
            if (mark != null)
                mark.AnchoredPosition = new Vector2(percent * BarWidth / 100 + BarLeft, MarkHeight);
        }
    }
}
