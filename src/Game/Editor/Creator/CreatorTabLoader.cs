using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Puts the <see cref="CreatorTab"/> on the screen of the game, if the program was started to make levels.
/// </summary>
public sealed class CreatorTabLoader : Component
{
    protected override void OnStart() => StartRoutine(PlacePanel());

    private IEnumerator<Wait> PlacePanel()
    {
        if (!GameEditor.IsMakingLevels)
        {
            Destroy(this);
            yield break;
        }

        while (ScreenStack.Instance == null || GameUIController.Instance == null)
            yield return Wait.Frame;
        var panel = TemplateParts.SpawnOnce("Prefabs/CreatorUI");
        if (panel == null)
            yield break;
        panel.SetParent(GameUIController.Instance.UICanvas, keepWorldTransform: false);
        panel.LocalScale = Vector3.One;
        panel.AnchoredPosition = Vector2.Zero;
        // Over what stands on a board, below the windows.
        panel.GetOrAdd<SortingGroup>().Plane = 1;
        panel.SetActive(true);
    }
}
