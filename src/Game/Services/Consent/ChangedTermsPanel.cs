using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>For the panel that asks once more because the terms have changed: gives it its text, and shows the question about the player's data.</summary>
public sealed class ChangedTermsPanel : Component
{
    private static readonly Vector2 Place = new(0, -47.5f), TextSize = new(520, 508);

    public TextView? DescriptionText;

    protected override void OnEnable()
    {
        var panel = Object.Require("MainContent/Panel");
        panel.AnchoredPosition = Place;
        panel.ShowPart("Persionlize", true);
        if (DescriptionText == null) return;
        DescriptionText.Object.Parent!.AddRect().SizeDelta = TextSize;
        DescriptionText.Text = LocaleExtensions.GetText("txtGDPRUpdateDesc");
    }
}
