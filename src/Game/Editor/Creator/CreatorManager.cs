using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Brings the tab of level makers onto the map, if the program was started for them.</summary>
public sealed class CreatorManager : Component
{
    protected override void OnStart() => StartRoutine(PlacePanel());

    private IEnumerator<Wait> PlacePanel()
    {
        if (!GameEditor.withCreator)
        {
            Destroy(this);
            yield break;
        }

        while (StackManager.instance == null || GameUIController.instance == null) yield return Wait.Frame;
        var panel = StackManager.instance.SpawnPrefabFromResources("Prefabs/CreatorUI", false);
        if (panel == null) yield break;
        panel.SetParent(GameUIController.instance.UICanvas, keepWorldTransform: false);
        panel.LocalScale = Vector3.One;
        panel.AnchoredPosition = Vector2.Zero;
        // Over what stands on a board, below the windows.
        panel.GetOrAdd<SortingGroup>().Plane = 1;
        panel.SetActive(true);
    }
}

/// <summary>A tab with the doors to the level selector and to the download of levels.</summary>
public sealed class CreatorUI : Component
{
    public SceneObject? btnOpenOptions { get; set; }

    public SceneObject? btnReplaceLevel { get; set; }

    public SceneObject? btnSelectLevel { get; set; }

    public bool isTabOpened { get; private set; }

    protected override void OnEnable()
    {
        if (GameEditor.withCreator) GameEditor.enableSortFlow = true;
        if (!GameEditor.enableSortFlow) btnSelectLevel!.SetActive(false);
        StartRoutine(nameof(setCreatorBTN));
    }

    private IEnumerator<Wait> setCreatorBTN()
    {
        yield return Wait.Seconds(1);
        Object.AnchoredPosition = Vector2.Zero;
    }

    public void OnButtonOptionPressed()
    {
        if (EpisodeScreen.IsLoaded) SetTab(!isTabOpened);
    }

    private void SetTab(bool isOpen)
    {
        isTabOpened = isOpen;
        btnOpenOptions!.Children[0].LocalScale = new Vector3(isOpen ? -1 : 1, 1, 1);
        btnReplaceLevel!.SetActive(isOpen);
        btnSelectLevel!.SetActive(isOpen && GameEditor.withCreator);
    }

    public void OnBtnOpenEditorPressed()
    {
        StackManager.instance.SpawnUIScreen("LevelManager");
        SetTab(!isTabOpened);
    }

    public void OnBtnLevelSelectorPressed()
    {
        var selector = Templates.Load("Prefabs/UIScreeens/LevelSelector")?.Spawn(GameUIController.instance.UICanvas, active: false);
        if (selector != null)
        {
            selector.Name = "LevelSelector";
            // A running level has planes of its own.
            StackManager.DrawAbove(selector, 0);
            selector.SetActive(true);
            selector.OnWindowSpawned();
        }

        SetTab(!isTabOpened);
    }
}

/// <summary>Which part and slot of an event's levels are played; only for those who make the game.</summary>
public sealed class LevelEventLoader : Component
{
    public InputField? eventPart { get; set; }

    public InputField? eventSlot { get; set; }

    /// <summary>Whoever makes levels has other ways to choose.</summary>
    internal static bool IsWanted => DeveloperPanel.IsForDevelopers && Settings.GetText("isWithCreator", "false") != "true";

    protected override void OnCreate()
    {
        if (!IsWanted) Destroy(Object);
    }

    protected override void OnEnable()
    {
        (eventPart!.Text, eventSlot!.Text) = (UserProfile.eventPart, UserProfile.eventSlot);
        OnValueChanged();
    }

    public void OnValueChanged()
    {
        var events = LevelTournamentManager.Instance;
        (events.currentPartId, events.currentSlotId) = (eventPart!.Text.TryParseInt(0), eventSlot!.Text.TryParseInt(0));
    }
}
