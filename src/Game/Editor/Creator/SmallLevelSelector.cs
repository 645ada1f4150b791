using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A small window over the game, for makers of levels, with which they go to any level, play it or open it in the
/// editor.
/// </summary>
public sealed class SmallLevelSelector : Component
{
    private const int MostDigits = 6;
    private static readonly GuiArea Place = new(10, 30, 155, 80);

    /// <summary>Whether the window is open; otherwise there is only its button. Kept from scene to scene.</summary>
    private static bool isOpen;

    /// <summary>
    /// What stands in the field of the level while somebody types in it; it may be no number yet. null while nobody
    /// does.
    /// </summary>
    private string? typed;

    private readonly DoubleClickGuard clicks = new();

    protected override void OnCreate()
    {
        if (GameEditor.IsMakingLevels)
            Object.GetOrAdd<GuiLayer>().ScreenSize = new Vector2(320, 480);
        else
            Destroy(this);
    }

    public void OnGui()
    {
        if (isOpen)
            Gui.Window(0, Place, "Level Selector", DrawWindow);
        else if (Gui.Button(new GuiArea(10, 50, 20, 20), ""))
            SetOpen(true);
        clicks.Protect(Place);
    }

    private void SetOpen(bool open)
    {
        isOpen = open;
        // After a double-click the second click would press what is in the button's place now: "Pre" in the open
        // window, or a level of the map behind the closed one.
        clicks.Begin();
    }

    private void DrawWindow()
    {
        if (Gui.Button(new GuiArea(130, 5, 20, 20), "X"))
            SetOpen(false);
        var level = UserProfile.CurrentLevel;
        if (Gui.Button(new GuiArea(5, 30, 50, 20), "Pre"))
            Choose(Math.Max(level - 1, 1));
        LevelField(level);
        if (Gui.Button(new GuiArea(100, 30, 50, 20), "Next"))
            Choose(level + 1);
        if (Gui.Button(new GuiArea(5, 55, 70, 20), "Edit"))
            OpenEditor();
        if (Gui.Button(new GuiArea(80, 55, 70, 20), "Play"))
            StartGame();
    }

    /// <summary>A field for the number of the level, which is chosen while it is typed.</summary>
    private void LevelField(int level)
    {
        var isTyping = Object.GetAllBelow<InputField>().Exists(field => field.IsFocused);
        if (!isTyping)
            typed = null;

        var shown = typed ?? level.ToString(CultureInfo.InvariantCulture);
        var now = Gui.TextField(new GuiArea(60, 30, 35, 20), shown, MostDigits);
        if (now == shown)
            return;
        typed = now;
        if (int.TryParse(now, NumberStyles.None, CultureInfo.InvariantCulture, out var number) && number > 0)
            UserProfile.SetCurrentLevel(number);
    }

    private void Choose(int level)
    {
        typed = null;
        UserProfile.SetCurrentLevel(level);
    }

    private static void OpenEditor()
    {
        EditedLevel.FollowNumber();
        // The form that is being played, too.
        EditedLevel.TakeFormIntoName();
        Scenes.Load("GameEditor");
    }

    /// <summary>Plays the chosen level, also in place of one that is running.</summary>
    internal static void StartGame()
    {
        EditedLevel.FollowNumber();
        if (ScreenStack.Instance.PeekScreenName() == ScreenNames.Level)
        {
            LevelRestart.Begin();
            return;
        }

        ScreenStack.Instance.HideMap();
        BoostScreen.OpenLevel([], []);
    }
}
