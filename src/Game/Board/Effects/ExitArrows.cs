using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Moves the arrows that show where ingredients leave the board: every two seconds any of them, but none twice in a
/// row.
/// </summary>
public sealed class ExitArrows : Component
{
    private SceneObject? last;

    /// <summary>The arrows of this level. Whoever makes one adds it.</summary>
    public List<SceneObject> Arrows { get; } = [];

    public void MoveRandomArrow()
    {
        const float pause = 2,
            pauseBeforeNewChoice = 0.05f;

        var arrow = Arrows.GetRandom();
        if (arrow == null)
            return;
        if (arrow == last)
        {
            CallLater(nameof(MoveRandomArrow), pauseBeforeNewChoice);
            return;
        }

        last = arrow;
        if (arrow.Children.Count > 0)
            arrow.Children[0].SetActive(true);
        CallLater(nameof(MoveRandomArrow), pause);
    }

    protected override void OnDisable() => CancelCalls(nameof(MoveRandomArrow));
}
