using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A tab at the left edge of the map and of running levels, for makers of levels. Its two buttons open the
/// <see cref="LevelSelector"/> and the <see cref="LevelDownloadScreen"/>.
/// </summary>
public sealed class CreatorTab : Component
{
    /// <summary>The tab's name on the canvas of the game.</summary>
    private const string Name = "CreatorUI";

    /// <summary>The template of the <see cref="LevelSelector"/>, in a folder that is spelt like this.</summary>
    private const string SelectorTemplate = "Prefabs/UIScreeens/LevelSelector";

    /// <summary>The template of the <see cref="LevelDownloadScreen"/>.</summary>
    private const string DownloadTemplate = "LevelManager";

    /// <summary>Shows and hides the other two buttons. It has an arrow.</summary>
    public SceneObject? OptionsButton { get; set; }

    public SceneObject? DownloadButton { get; set; }

    public SceneObject? SelectLevelButton { get; set; }

    /// <summary>Whether the two buttons are seen.</summary>
    public bool IsOpen { get; private set; }

    /// <summary>Takes the tab off the screen, if there is one.</summary>
    internal static void Hide() => GameUIController.Instance.UICanvas!.ShowPart(Name, false);

    /// <summary>Brings a hidden tab back.</summary>
    internal static void Show()
    {
        var canvas = GameUIController.Instance.UICanvas;
        if (canvas != null)
            canvas.ShowPart(Name, true);
    }

    protected override void OnEnable() => StartRoutine(nameof(MoveToEdge));

    /// <summary>A second after it was shown, the tab lies at the edge, wherever it was before.</summary>
    private IEnumerator<Wait> MoveToEdge()
    {
        yield return Wait.Seconds(1);
        Object.AnchoredPosition = Vector2.Zero;
    }

    public void OnOptionsButtonPressed()
    {
        if (MapScreen.IsLoaded)
            Toggle();
    }

    private void Toggle()
    {
        IsOpen = !IsOpen;
        var arrow = OptionsButton!.Require("arrow");
        arrow.LocalScale = new Vector3(IsOpen ? -1 : 1, 1, 1);
        DownloadButton!.SetActive(IsOpen);
        SelectLevelButton!.SetActive(IsOpen);
    }

    public void OnDownloadButtonPressed()
    {
        ScreenStack.Instance.OpenScreen(DownloadTemplate);
        Toggle();
    }

    public void OnSelectLevelButtonPressed()
    {
        var selector = Templates.Load(SelectorTemplate)?.Spawn(GameUIController.Instance.UICanvas, active: false);
        if (selector != null)
        {
            selector.Name = "LevelSelector";
            // It stays open over a running level, so it lies above common windows, also those that open later.
            WindowPlanes.LiftToOrder(selector, order: 0);
            selector.SetActive(true);
            selector.PlayOpening();
        }

        Toggle();
    }
}
