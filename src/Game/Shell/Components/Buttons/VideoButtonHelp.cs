using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Explains the video button of the boost window: the rest of the window goes dark, and the button is lifted out of
/// that until the player taps the dark ground.
/// </summary>
public sealed class VideoButtonHelp : Component
{
    public SceneObject? VideoButton,
        FlashParticle;

    /// <summary>The dark ground was tapped.</summary>
    public void OnBackgroundPressed()
    {
        if (InputController.IsInputEnabled)
            Object.SetActive(false);
    }

    protected override void OnEnable()
    {
        Lift(VideoButton, order: 1);
        Lift(FlashParticle, order: 2);
    }

    protected override void OnDisable()
    {
        Lower(VideoButton);
        Lower(FlashParticle);
        Object.SetActive(false);
    }

    private static void Lift(SceneObject? part, int order)
    {
        if (part != null)
            part.GetOrAdd<SortingGroup>().SortingOrder = order;
    }

    private static void Lower(SceneObject? part)
    {
        if (part != null && part.Get<SortingGroup>() is { } group)
            Destroy(group);
    }
}
