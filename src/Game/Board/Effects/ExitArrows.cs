using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Lets the arrows at the exits of the ingredients move, one after the other.</summary>
public sealed class ExitArrows : Component
{
    public List<SceneObject> Arrows = [];
    public SceneObject? Arrow, LastArrow;

    public void MoveRandomArrow()
    {
        Arrow = Arrows.GetRandom();
        if (Arrow == null) return;
        if (Arrow == LastArrow)
        {
            CallLater(nameof(MoveRandomArrow), 0.05f);
            return;
        }

        LastArrow = Arrow;
        if (Arrow!.Children.Count > 0) Arrow.Children[0].SetActive(true);
        CallLater(nameof(MoveRandomArrow), 2);
    }

    protected override void OnDisable() => CancelCalls(nameof(MoveRandomArrow));
}
