using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lights up the arrows that show where ingredients leave the board: every two seconds any of them, but none twice in a
/// row. So a single arrow lights up only once.
/// </summary>
public sealed class ExitArrows : Component
{
    /// <summary>The arrow that has lit up last.</summary>
    private SceneObject? last;

    /// <summary>The arrows of this level. Whoever makes one adds it.</summary>
    public List<SceneObject> Arrows { get; } = [];

    public void LightRandomArrow()
    {
        const float pause = 2,
            pauseBeforeNewChoice = 0.05f;

        // Drawn from all of them, and if need be again: levels get other sweets if fewer random numbers are drawn here.
        var arrow = Arrows.GetRandom();
        if (arrow == null)
            return;
        if (arrow == last)
        {
            CallLater(nameof(LightRandomArrow), pauseBeforeNewChoice);
            return;
        }

        last = arrow;
        // The light of an arrow is its first part, which hides itself again (Fish_Trempoline.tpl).
        if (arrow.Children.Count > 0)
            arrow.Children[0].SetActive(true);
        CallLater(nameof(LightRandomArrow), pause);
    }

    protected override void OnDisable() => CancelCalls(nameof(LightRandomArrow));
}
