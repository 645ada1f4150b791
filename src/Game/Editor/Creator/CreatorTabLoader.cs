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
        var panel = ScreenStack.Instance.SpawnTemplate("Prefabs/CreatorUI", false);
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

/// <summary>
/// A tab at the edge of the screen, for makers of levels. It opens the level selector and the download of levels.
/// </summary>
public sealed class CreatorTab : Component
{
    public SceneObject? OptionsButton { get; set; }

    public SceneObject? DownloadButton { get; set; }

    public SceneObject? SelectLevelButton { get; set; }

    public bool IsOpen { get; private set; }

    protected override void OnEnable()
    {
        LevelDownloadScreen.AllowSelection();
        if (!LevelDownloadScreen.CanSelectLevel)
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
