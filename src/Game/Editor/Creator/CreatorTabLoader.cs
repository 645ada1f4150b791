using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Puts the <see cref="CreatorTab"/> on the screen of the game, if the program was started to make levels.
/// </summary>
public sealed class CreatorTabLoader : Component
{
    protected override void OnStart() => StartRoutine(PlaceTab());

    private IEnumerator<Wait> PlaceTab()
    {
        if (!GameEditor.IsMakingLevels)
        {
            Destroy(this);
            yield break;
        }

        while (ScreenStack.Instance == null || GameUIController.Instance == null)
            yield return Wait.Frame;
        var tab = TemplateParts.SpawnIfMissing("Prefabs/CreatorUI");
        if (tab == null)
            yield break;
        tab.SetParent(GameUIController.Instance.UICanvas, keepWorldTransform: false);
        tab.LocalScale = Vector3.One;
        tab.AnchoredPosition = Vector2.Zero;
        // Over what stands on a board, below the windows.
        tab.GetOrAdd<SortingGroup>().Plane = 1;
        tab.SetActive(true);
    }
}
