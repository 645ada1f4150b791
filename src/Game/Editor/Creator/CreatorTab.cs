using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A tab at the edge of the screen, for makers of levels. It opens the level selector and the download of levels.
/// </summary>
public sealed class CreatorTab : Component
{
    public SceneObject? OptionsButton { get; set; }

    public SceneObject? DownloadButton { get; set; }

    public SceneObject? SelectLevelButton { get; set; }

    public bool IsOpen { get; private set; }

    /// <summary>
    /// Whether the tab has its button for the level selector. A box of the <see cref="LevelDownloadScreen"/> says so.
    /// </summary>
    internal static bool CanSelectLevel { get; set; } = true;

    /// <summary>Makers of levels always get the button back when the tab or the download is shown.</summary>
    internal static void AllowSelection() => CanSelectLevel |= GameEditor.IsMakingLevels;

    /// <summary>Takes the tab off the screen, if there is one.</summary>
    internal static void Hide()
    {
        if (GameUIController.Instance.UICanvas!.Find("CreatorUI") is { } tab)
            tab.SetActive(false);
    }

    protected override void OnEnable()
    {
        AllowSelection();
        if (!CanSelectLevel)
            SelectLevelButton!.SetActive(false);
        StartRoutine(nameof(MoveToEdge));
    }

    private IEnumerator<Wait> MoveToEdge()
    {
        yield return Wait.Seconds(1);
        Object.AnchoredPosition = Vector2.Zero;
    }

    public void OnOptionsButtonPressed()
    {
        if (MapScreen.IsLoaded)
            SetTab(!IsOpen);
    }

    private void SetTab(bool isOpen)
    {
        IsOpen = isOpen;
        OptionsButton!.Children[0].LocalScale = new Vector3(isOpen ? -1 : 1, 1, 1);
        DownloadButton!.SetActive(isOpen);
        SelectLevelButton!.SetActive(isOpen && GameEditor.IsMakingLevels);
    }

    public void OnDownloadButtonPressed()
    {
        // The template of LevelDownloadScreen.
        ScreenStack.Instance.OpenScreen("LevelManager");
        SetTab(!IsOpen);
    }

    public void OnSelectLevelButtonPressed()
    {
        var selector = Templates
            .Load("Prefabs/UIScreeens/LevelSelector")
            ?.Spawn(GameUIController.Instance.UICanvas, active: false);
        if (selector != null)
        {
            selector.Name = "LevelSelector";
            // A running level has planes of its own.
            WindowPlanes.LiftToOrder(selector, 0);
            selector.SetActive(true);
            selector.PlayOpening();
        }

        SetTab(!IsOpen);
    }
}
