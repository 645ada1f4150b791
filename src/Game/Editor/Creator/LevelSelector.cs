using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Chooses a level in any of its forms, and plays or edits it. Stays open over a running level.</summary>
public sealed class LevelSelector : Component
{
    private const string EventLevels = "events", IntroLevel = "50000";

    private static readonly string[] Variants = ["", "_SPL", "_SP", "_MP", "_1", "_H", "_M", EventLevels];

    public InputField? inputLevelNo { get; set; }

    public DropDown? dropDown { get; set; }

    public DropDown? versionDropDown { get; set; }

    public SceneObject? events { get; set; }

    public Toggle? eventType5 { get; set; }

    public Toggle? eventType10 { get; set; }

    public InputField? eventPart { get; set; }

    public InputField? eventSlot { get; set; }

    public int maxLevelLimit { get; set; } = 10000;

    /// <summary>Shut for a moment after each press that can start a level.</summary>
    private bool levelSelectorTouch = true;

    private static bool IsOnMap => StackManager.instance.PeekScreenName() == ScreenNames.EpisodeScreen;

    protected override void OnEnable()
    {
        if (Array.IndexOf(Variants, UserProfile.editorLevelType) is >= 0 and var variant) dropDown!.Value = variant;
        ShowEvents();
        inputLevelNo!.Text = UserProfile.LevelName.Length > 0 ? UserProfile.LevelName : Text(UserProfile.CurrentLevel);
    }

    private void ShowEvents()
    {
        // "Play" stores what stands in them, for other levels, too.
        events!.SetActive(UserProfile.editorLevelType == EventLevels);
        (eventType5!.IsOn, eventType10!.IsOn) = (UserProfile.eventType == "5", UserProfile.eventType != "5");
        (eventPart!.Text, eventSlot!.Text) = (UserProfile.eventPart, UserProfile.eventSlot);
        versionDropDown!.Value = UserProfile.eventVersion;
    }

    public void OnDropDownValueChanged(int id)
    {
        UserProfile.editorLevelType = Variants[Math.Clamp(id, 0, Variants.Length - 1)];
        ShowEvents();
    }

    public void OnVersionDropDownValueChanged(int id) => UserProfile.eventVersion = id;

    /// <summary>One of the two.</summary>
    public void OnEventTypeChanged(Toggle toggle) => (toggle == eventType5 ? eventType10 : eventType5)!.IsOn = !toggle.IsOn;

    public void OnInputValueChanged()
    {
        if (int.TryParse(inputLevelNo!.Text.Trim().Split('_')[0], CultureInfo.InvariantCulture, out var level)) UserProfile.SetCurrentLevel(level);
    }

    public void OnPreviousButtonPressed() => GoTo(-1);

    public void OnNextButtonPressed() => GoTo(1);

    private void GoTo(int step)
    {
        if (IsOnMap) Step(step);
        else if (TakeTurn()) startGamePlayCondition(step);
    }

    /// <summary>To the neighbour; a form that the name had is left.</summary>
    private void Step(int step)
    {
        var now = (UserProfile.LevelName.Length > 0 ? UserProfile.LevelName : inputLevelNo!.Text).Split('_')[0].TryParseInt(0);
        var next = Math.Clamp(now + step, 1, maxLevelLimit);
        UserProfile.SetCurrentLevel(next);
        inputLevelNo!.Text = UserProfile.LevelName = Text(next);
    }

    private bool TakeTurn()
    {
        if (!levelSelectorTouch) return false;
        levelSelectorTouch = false;
        CallLater(nameof(disableEnableTouchForGamePlay), 0.5f);
        return true;
    }

    private void disableEnableTouchForGamePlay() => levelSelectorTouch = true;

    private void startGamePlayCondition(int step)
    {
        // A lesson is to be seen to its end.
        if (!CanBeginAnew || GamePlayUI.instance!.isHelpOnScreen) return;
        if (step != 0) Step(step);
        BeginAnew();
    }

    private static bool CanBeginAnew => InputController.canInput && GamePlayUI.instance != null && !GamePlayUI.instance.isGamePaused;

    /// <summary>Takes the running level down and starts the chosen one in its place. Its screen is there already and tells the goals once more.</summary>
    internal static void BeginAnew()
    {
        if (!CanBeginAnew) return;
        var screen = GamePlayUI.instance!;
        screen.HidePowerPanel();
        screen.HideTopPanel();
        BoostScreen.BeginLevel([], []);
        screen.CallLater(nameof(GamePlayUI.ShowGameObjective), 1);
        screen.Object.Require<SetGamePlayUIHardLevel>().CallLater(nameof(SetGamePlayUIHardLevel.SetUI), 1);
    }

    public void OnPlayButtonPressed()
    {
        UserProfile.eventType = eventType5!.IsOn ? "5" : "10";
        Constants.introLevelNo = IntroLevel;
        (UserProfile.eventPart, UserProfile.eventSlot, UserProfile.eventVersion) = (eventPart!.Text, eventSlot!.Text, versionDropDown!.Value);
        if (!TakeTurn()) return;
        GameEditor.SetName(inputLevelNo!.Text);
        if (IsOnMap)
        {
            StackManager.instance.DisableEpisodeScreen();
            BoostScreen.OpenLevel([], []);
            Destroy(Object);
        }
        else if (StackManager.instance.PeekScreenName() == ScreenNames.GamePlay)
        {
            startGamePlayCondition(0);
        }

        if (GamePlayUI.IsRecorded && GameUIController.instance.UICanvas!.Find("CreatorUI") is { } panel) panel.SetActive(false);
    }

    public void OnEditButtonPressed()
    {
        UserProfile.LevelName = inputLevelNo!.Text;
        if (UserProfile.editorLevelType == EventLevels)
            UserProfile.LevelName += $"_{(eventType5!.IsOn ? "5" : "10")}-p{eventPart!.Text}-s{eventSlot!.Text}{versionDropDown!.Value switch { 1 => "-upper", 2 => "-alt", _ => "" }}";
        else UserProfile.LevelName += UserProfile.LevelName.Contains('_') ? "" : UserProfile.editorLevelType;
        Scenes.Load("GameEditor");
    }

    public void OnCloseButtonPressed() => Destroy(Object);

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
