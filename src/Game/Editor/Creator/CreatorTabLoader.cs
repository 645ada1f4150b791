using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Brings the tab of level makers onto the map, if the program was started for them.</summary>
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

        while (ScreenStack.Instance == null || GameUIController.Instance == null) yield return Wait.Frame;
        var panel = ScreenStack.Instance.SpawnTemplate("Prefabs/CreatorUI", false);
        if (panel == null) yield break;
        panel.SetParent(GameUIController.Instance.UICanvas, keepWorldTransform: false);
        panel.LocalScale = Vector3.One;
        panel.AnchoredPosition = Vector2.Zero;
        // Over what stands on a board, below the windows.
        panel.GetOrAdd<SortingGroup>().Plane = 1;
        panel.SetActive(true);
    }
}

/// <summary>A tab with the doors to the level selector and to the download of levels.</summary>
public sealed class CreatorTab : Component
{
    public SceneObject? OptionsButton { get; set; }

    public SceneObject? DownloadButton { get; set; }

    public SceneObject? SelectLevelButton { get; set; }

    public bool IsOpen { get; private set; }

    protected override void OnEnable()
    {
        if (GameEditor.IsMakingLevels) GameEditor.CanSelectLevel = true;
        if (!GameEditor.CanSelectLevel) SelectLevelButton!.SetActive(false);
        StartRoutine(nameof(MoveToEdge));
    }

    private IEnumerator<Wait> MoveToEdge()
    {
        yield return Wait.Seconds(1);
        Object.AnchoredPosition = Vector2.Zero;
    }

    public void OnOptionsButtonPressed()
    {
        if (MapScreen.IsLoaded) SetTab(!IsOpen);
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
        ScreenStack.Instance.OpenScreen("LevelManager");
        SetTab(!IsOpen);
    }

    public void OnSelectLevelButtonPressed()
    {
        var selector = Templates.Load("Prefabs/UIScreeens/LevelSelector")?.Spawn(GameUIController.Instance.UICanvas, active: false);
        if (selector != null)
        {
            selector.Name = "LevelSelector";
            // A running level has planes of its own.
            ScreenStack.DrawAbove(selector, 0);
            selector.SetActive(true);
            selector.PlayOpening();
        }

        SetTab(!IsOpen);
    }
}

/// <summary>Which set and tier of an event's levels are played; only for those who make the game.</summary>
public sealed class EventLevelInputs : Component
{
    public InputField? EventSetInput { get; set; }

    public InputField? EventTierInput { get; set; }

    /// <summary>Whoever makes levels has other ways to choose.</summary>
    internal static bool IsWanted => DeveloperPanel.IsForDevelopers && Settings.GetText("isWithCreator", "false") != "true";

    protected override void OnCreate()
    {
        if (!IsWanted) Destroy(Object);
    }

    protected override void OnEnable()
    {
        (EventSetInput!.Text, EventTierInput!.Text) = (EditedLevel.Event.Set, EditedLevel.Event.Tier);
        OnValueChanged();
    }

    public void OnValueChanged() =>
        LevelTournamentManager.Instance.PlayLevelsOf(tier: EventTierInput!.Text.ToIntOrDefault(0), set: EventSetInput!.Text.ToIntOrDefault(0));
}
