using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows the decoration that belongs to the running sale of the calendar: its child "Spring_Content", for example.
/// </summary>
public sealed class SaleContainer : Component
{
    protected override void OnEnable()
    {
        var shown = SingleDaySaleController.Instance.RunningSale + "_Content";
        foreach (var child in Object.Children.ToList())
            child.SetActive(child.Name == shown);
    }
}
