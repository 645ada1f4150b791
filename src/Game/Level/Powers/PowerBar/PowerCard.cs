using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The card that explains a power while the player chooses a cell for it. It has a layout for each shape of the window.
/// </summary>
public sealed class PowerCard : Component
{
    public SceneObject? PortraitContainer,
        LandscapeContainer;

    private int powerId;

    private SceneObject? Shown => OrientationDetector.IsLandscape ? LandscapeContainer : PortraitContainer;

    /// <summary>
    /// The text of a lesson in which the power does something else than later; null if there is none.
    /// </summary>
    private string? TaughtText
    {
        get
        {
            var board = Board.Instance;
            if (board == null || board.LessonCourse.TaughtPower != powerId)
                return null;
            var step = board.LessonCourse.Lesson?.Steps.Find(step => step.Power == powerId);
            return step is { CardTextId.Length: > 0 } ? step.CardTextId : null;
        }
    }

    protected override void OnEnable()
    {
        OrientationDetector.OnOrientationChanged += OnOrientationChanged;
        ShowCard();
    }

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= OnOrientationChanged;

    private void OnOrientationChanged(Orientation orientation) => ShowCard();

    /// <summary>
    /// Slides the card in with the text of this power. If it is on the screen already, it slides in anew.
    /// </summary>
    internal void Explain(int power)
    {
        powerId = power;
        // OnEnable fills the card, and slides it in.
        Object.SetActive(false);
        Object.SetActive(true);
    }

    public void SlideOut()
    {
        if (Shown != null)
            Tween.RestartAll(Shown, "TriggerOut");
    }

    private void ShowCard()
    {
        if (PortraitContainer == null || LandscapeContainer == null || Shown is not { } card)
            return;
        PortraitContainer.SetActive(card == PortraitContainer);
        LandscapeContainer.SetActive(card == LandscapeContainer);
        var id = powerId.ToString(CultureInfo.InvariantCulture);
        foreach (var picture in card.Require("MainContent/PowerContainer").Children)
            picture.SetActive(picture.Name == "Power-" + id);
        card.Require("MainContent/PowerName").Require<TextView>().SetTextById($"txt_pwrPurchseTitle{id}");
        card.Require("MainContent/PowerDescreption")
            .Require<TextView>()
            .SetTextById(TaughtText ?? $"txt_pwrPurchse{id}");
        Tween.RestartAll(card, "TriggerIn");
    }
}
