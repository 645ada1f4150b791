using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The card that explains the armed power. It has a layout for each shape of the window.</summary>
public sealed class PowerCard : Component
{
    public SceneObject? PortraitContainer, LandscapeContainer;

    /// <summary>The power that it explains.</summary>
    public int powerId;

    private SceneObject? Shown => OrientationDetector.IsLandscape ? LandscapeContainer : PortraitContainer;

    /// <summary>A lesson may let the power do something else.</summary>
    private string? TaughtText => Board.Instance != null && Board.Instance!.TaughtPower == powerId
        && Board.Instance.CurrentLesson?._HelpContent.Find(step => step.Power == powerId) is { CardTextID.Length: > 0 } step ? step.CardTextID : null;

    protected override void OnEnable()
    {
        OrientationDetector.OnOrientationChanged += Lay;
        Lay(0);
    }

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= Lay;

    /// <summary>Slides in with the text of this power, even if it is there with another one.</summary>
    internal void Explain(int power)
    {
        powerId = power;
        Object.SetActive(false);
        Object.SetActive(true);
    }

    public void SlideOut()
    {
        if (Shown != null) Tween.RestartAll(Shown, "TriggerOut");
    }

    private void Lay(int orientation)
    {
        if (PortraitContainer == null || LandscapeContainer == null || Shown is not { } card) return;
        PortraitContainer.SetActive(card == PortraitContainer);
        LandscapeContainer.SetActive(card == LandscapeContainer);
        var id = powerId.ToString(CultureInfo.InvariantCulture);
        foreach (var picture in card.Require("MainContent/PowerContainer").Children) picture.SetActive(picture.Name == "Power-" + id);
        card.Require("MainContent/PowerName").Require<TextView>().SetTextById($"txt_pwrPurchseTitle{id}");
        card.Require("MainContent/PowerDescreption").Require<TextView>().SetTextById(TaughtText ?? $"txt_pwrPurchse{id}");
        Tween.RestartAll(card, "TriggerIn");
    }
}
