using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Lets the arrows at the exits of the ingredients move, one after the other.</summary>
public sealed class IngAnim : Component
{
    public List<SceneObject> ArrowList = [];
    public SceneObject? Arrow, PreArrow;

    public void CallRandomAnim()
    {
        Arrow = ArrowList.GetRandom();
        if (Arrow == null) return;
        if (Arrow == PreArrow)
        {
            CallLater(nameof(CallRandomAnim), 0.05f);
            return;
        }

        PreArrow = Arrow;
        if (Arrow!.Children.Count > 0) Arrow.Children[0].SetActive(true);
        CallLater(nameof(CallRandomAnim), 2);
    }

    protected override void OnDisable() => CancelCalls(nameof(CallRandomAnim));
}
