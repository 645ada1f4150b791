using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Prepares the window that asks players once more because the terms have changed: its text, its place, and the
/// question about their data. Only the developer panel opens it.
/// </summary>
public sealed class ChangedTermsPanel : Component
{
    /// <summary>The part with the two answers. The template spells it so.</summary>
    private const string Answers = "Persionlize";

    private static readonly Vector2 PanelPlace = new(0, -47.5f);
    private static readonly Vector2 TextBoxSize = new(520, 508);

    public TextView? DescriptionText;

    protected override void OnEnable()
    {
        var panel = Object.Require("MainContent/Panel");
        panel.AnchoredPosition = PanelPlace;
        panel.ShowPart(Answers, true);
        if (DescriptionText == null)
            return;
        DescriptionText.Object.Parent!.GetOrAddRect().SizeDelta = TextBoxSize;
        DescriptionText.Text = LocaleExtensions.GetText("txtGDPRUpdateDesc");
    }
}
