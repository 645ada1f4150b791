using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Chooses a level in any of its forms, and plays or edits it. Stays open over a running level.</summary>
public sealed class LevelSelector : Component
{
    private const string EventLevels = "events", IntroLevel = "50000";

    private static readonly string[] Variants = ["", "_SPL", "_SP", "_MP", "_1", "_H", "_M", EventLevels];

    public InputField? LevelInput { get; set; }

    public DropDown? FormDropDown { get; set; }

    public DropDown? VersionDropDown { get; set; }

    public SceneObject? EventFields { get; set; }

    public Toggle? FiveLevelsToggle { get; set; }

    public Toggle? TenLevelsToggle { get; set; }

    public InputField? EventSetInput { get; set; }

    public InputField? EventTierInput { get; set; }

    public int MaxLevel { get; set; } = 10000;

    /// <summary>Shut for a moment after each press that can start a level.</summary>
    private bool takesPresses = true;

    private static bool IsOnMap => ScreenStack.Instance.PeekScreenName() == ScreenNames.Map;

    protected override void OnEnable()
    {
        if (Array.IndexOf(Variants, UserProfile.EditorLevelType) is >= 0 and var variant) FormDropDown!.Value = variant;
        ShowEvents();
        LevelInput!.Text = UserProfile.LevelName.Length > 0 ? UserProfile.LevelName : Text(UserProfile.CurrentLevel);
    }

    private void ShowEvents()
    {
        // "Play" stores what stands in them, for other levels, too.
        EventFields!.SetActive(UserProfile.EditorLevelType == EventLevels);
        (FiveLevelsToggle!.IsOn, TenLevelsToggle!.IsOn) = (UserProfile.EventType == "5", UserProfile.EventType != "5");
        (EventSetInput!.Text, EventTierInput!.Text) = (UserProfile.EventSet, UserProfile.EventTier);
        VersionDropDown!.Value = UserProfile.EventVersion;
    }

    public void OnDropDownValueChanged(int id)
    {
        UserProfile.EditorLevelType = Variants[Math.Clamp(id, 0, Variants.Length - 1)];
        ShowEvents();
    }

    public void OnVersionDropDownValueChanged(int id) => UserProfile.EventVersion = id;

    /// <summary>One of the two.</summary>
    public void OnEventTypeChanged(Toggle toggle) => (toggle == FiveLevelsToggle ? TenLevelsToggle : FiveLevelsToggle)!.IsOn = !toggle.IsOn;

    public void OnInputValueChanged()
    {
        if (int.TryParse(LevelInput!.Text.Trim().Split('_')[0], CultureInfo.InvariantCulture, out var level)) UserProfile.SetCurrentLevel(level);
    }

    public void OnPreviousButtonPressed() => GoTo(-1);

    public void OnNextButtonPressed() => GoTo(1);

    private void GoTo(int step)
    {
        if (IsOnMap) Step(step);
        else if (TakeTurn()) ReplaceRunningLevel(step);
    }

    /// <summary>To the neighbour; a form that the name had is left.</summary>
    private void Step(int step)
    {
        var now = (UserProfile.LevelName.Length > 0 ? UserProfile.LevelName : LevelInput!.Text).Split('_')[0].ToIntOrDefault(0);
        var next = Math.Clamp(now + step, 1, MaxLevel);
        UserProfile.SetCurrentLevel(next);
        LevelInput!.Text = UserProfile.LevelName = Text(next);
    }

    private bool TakeTurn()
    {
        if (!takesPresses) return false;
        takesPresses = false;
        CallLater(nameof(TakePressesAgain), 0.5f);
        return true;
    }

    private void TakePressesAgain() => takesPresses = true;

    private void ReplaceRunningLevel(int step)
    {
        // A lesson is to be seen to its end.
        if (!CanBeginAnew || LevelScreen.Instance!.IsHelpOpen) return;
        if (step != 0) Step(step);
        BeginAnew();
    }

    private static bool CanBeginAnew => InputController.IsInputEnabled && LevelScreen.Instance != null && !LevelScreen.Instance.IsGamePaused;

    /// <summary>Takes the running level down and starts the chosen one in its place. Its screen is there already and tells the goals once more.</summary>
    internal static void BeginAnew()
    {
        if (!CanBeginAnew) return;
        var screen = LevelScreen.Instance!;
        screen.HidePowerPanel();
        screen.ResetObjectiveBar();
        BoostScreen.BeginLevel([], []);
        screen.CallLater(nameof(LevelScreen.AnnounceObjectives), 1);
        screen.Object.Require<HardLevelHeader>().CallLater(nameof(HardLevelHeader.ApplyPictures), 1);
    }

    public void OnPlayButtonPressed()
    {
        UserProfile.EventType = FiveLevelsToggle!.IsOn ? "5" : "10";
        Constants.IntroductionLevel = IntroLevel;
        (UserProfile.EventSet, UserProfile.EventTier, UserProfile.EventVersion) = (EventSetInput!.Text, EventTierInput!.Text, VersionDropDown!.Value);
        if (!TakeTurn()) return;
        GameEditor.SetName(LevelInput!.Text);
        if (IsOnMap)
        {
            ScreenStack.Instance.HideMap();
            BoostScreen.OpenLevel([], []);
            Destroy(Object);
        }
        else if (ScreenStack.Instance.PeekScreenName() == ScreenNames.Level)
        {
            ReplaceRunningLevel(0);
        }

        if (LevelScreen.IsRecorded && GameUIController.Instance.UICanvas!.Find("CreatorUI") is { } panel) panel.SetActive(false);
    }

    public void OnEditButtonPressed()
    {
        UserProfile.LevelName = LevelInput!.Text;
        if (UserProfile.EditorLevelType == EventLevels)
            UserProfile.LevelName += $"_{(FiveLevelsToggle!.IsOn ? "5" : "10")}-p{EventSetInput!.Text}-s{EventTierInput!.Text}{VersionDropDown!.Value switch { 1 => "-upper", 2 => "-alt", _ => "" }}";
        else UserProfile.LevelName += UserProfile.LevelName.Contains('_') ? "" : UserProfile.EditorLevelType;
        Scenes.Load("GameEditor");
    }

    public void OnCloseButtonPressed() => Destroy(Object);

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
