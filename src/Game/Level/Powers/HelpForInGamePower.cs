/*
 * Fills and animates one of two layouts of a card about a power. Enabling the component and each
 * later change of orientation lead to the same layout step, which picks the container, fills it
 * from powerId and replays its entry. powerId therefore has to be set before the component is
 * enabled.
 */
using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The card that explains the armed power. It has a layout for each shape of the window.</summary>
public sealed class HelpForInGamePower : Component
{
    public SceneObject? potraitContainer, LandscapeContainer;

    /// <summary>The power that it explains.</summary>
    public int powerId;

    private SceneObject? Shown => OrientationDetector.IsLandscape ? LandscapeContainer : potraitContainer;

    /// <summary>A lesson may let the power do something else.</summary>
    private string? TaughtText => GamePlay.instance != null && GamePlay.instance!.TaughtPower == powerId
        && GamePlay.instance.currentLevelHelpDetails?._HelpContent.Find(step => step.Power == powerId) is { CardTextID.Length: > 0 } step ? step.CardTextID : null;

    protected override void OnEnable()
    {
        OrientationDetector.OnOrientationChanged += Lay;
        Lay(0);
    }

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= Lay;

    /// <summary>
    /// Only starts the exit animation of the layout in use; nothing here deactivates the card
    /// afterwards.
    /// </summary>
    public void PanelTriggerOut()
    {
        if (Shown != null) Tween.RestartAll(Shown, "TriggerOut");
    }

    /// <summary>
    /// The argument is ignored, since Shown asks the detector itself; that is why OnEnable can pass
    /// 0.
    /// </summary>
    private void Lay(int orientation)
    {
        // Both containers are needed, even though one is filled.
        if (potraitContainer == null || LandscapeContainer == null || Shown is not { } card) return;
        potraitContainer.SetActive(card == potraitContainer);
        LandscapeContainer.SetActive(card == LandscapeContainer);
        var id = powerId.ToString(CultureInfo.InvariantCulture);
        // For power 3 only the child named "Power-3" stays active.
        foreach (var picture in card.Require("MainContent/PowerContainer").Children) picture.SetActive(picture.Name == "Power-" + id);
        card.Require("MainContent/PowerName").Require<TextView>().setTextWithID($"txt_pwrPurchseTitle{id}", true);
        card.Require("MainContent/PowerDescreption").Require<TextView>().setTextWithID(TaughtText ?? $"txt_pwrPurchse{id}", true);
        Tween.RestartAll(card, "TriggerIn");
    }
}
